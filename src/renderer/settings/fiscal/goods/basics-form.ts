import { parseCommaDecimalText } from '../../../data/numbers.ts';
import { isSameValue } from '../../../shell/form/changed-fields.ts';
import { type ConfiguracaoFiscal, isValidCsc } from '../configuracao-fiscal-record.ts';
import type { FiscalSetup } from '../wizard/fiscal-setup.ts';
import { type TaxBasis, taxBasisOf } from '../wizard/tax-basis.ts';

/** The first step, as it is typed. */
export interface BasicsValues extends TaxBasis {
  inscricao_estadual: string;
  serie_nfce: string;
  serie_nfce_reserva: string;
  percentual_imposto_aproximado: string;
  informacoes_complementares: string;
}

export interface CscValues {
  csc_id: string;
  csc_codigo: string;
}

/** Without a stored state registration, the one that the public register or the company's record knows is offered. */
export function basicsValuesOf({ company, stored }: FiscalSetup, registeredIe?: string | null): BasicsValues {
  return {
    ...taxBasisOf({ company, stored }),
    inscricao_estadual: stored.inscricao_estadual || registeredIe || company.inscricao_estadual || '',
    serie_nfce: stored.serie_nfce || '1',
    serie_nfce_reserva: stored.serie_nfce_reserva ?? '',
    percentual_imposto_aproximado: String(stored.percentual_imposto_aproximado || ''),
    informacoes_complementares: stored.informacoes_complementares ?? '',
  };
}

/** An empty optional field is left out, unless it has to erase a stored value. */
export function basicsBody(values: BasicsValues, stored: ConfiguracaoFiscal): ConfiguracaoFiscal {
  const percentual = values.percentual_imposto_aproximado;
  return {
    inscricao_estadual: values.inscricao_estadual.trim(),
    regime_tributario: values.regime_tributario,
    ambiente: values.ambiente,
    serie_nfce: values.serie_nfce.trim() || '1',
    serie_nfce_reserva: values.serie_nfce_reserva.trim() || (stored.serie_nfce_reserva ? '' : undefined),
    percentual_imposto_aproximado: percentual
      ? parseCommaDecimalText(percentual)
      : stored.percentual_imposto_aproximado
        ? null
        : undefined,
    informacoes_complementares: values.informacoes_complementares.trim(),
  };
}

/** A state registration that was only offered counts as a change. */
export function differsFromStored(values: BasicsValues, setup: FiscalSetup): boolean {
  const { stored } = setup;
  const storedValues = { ...basicsValuesOf(setup), inscricao_estadual: stored.inscricao_estadual ?? '' };
  return !isSameValue(basicsBody(values, stored), basicsBody(storedValues, stored));
}

export const isHalfTypedCsc = (code: string) => code !== '' && !isValidCsc(code);

/** A half-typed code holds its id back too: a new id beside the old code would stop every NFC-e. */
export function cscBody({ csc_id, csc_codigo }: CscValues): ConfiguracaoFiscal {
  if (isHalfTypedCsc(csc_codigo)) return {};
  return { csc_id: csc_id || undefined, csc_codigo: csc_codigo || undefined };
}
