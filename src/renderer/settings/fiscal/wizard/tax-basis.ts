import type { AmbienteFiscal } from '../configuracao-fiscal-record.ts';
import type { FiscalSetup } from './fiscal-setup.ts';

/** What the first step of both wizards asks. */
export interface TaxBasis {
  regime_tributario: string;
  ambiente: AmbienteFiscal;
}

/** Before the first save the regime is the company's own: the default would be saved over it. */
export function taxBasisOf({ company, stored }: FiscalSetup): TaxBasis {
  return {
    regime_tributario: stored.regime_tributario || company.regime_tributario || 'simples_nacional',
    ambiente: stored.ambiente || 'homologacao',
  };
}
