import { parseReaisText } from '../../../data/money.ts';
import type { CheckedForm } from '../../../shell/form/use-form.ts';
import type { FaixaComissao } from '../../comissao-record.ts';
import { typedPercent } from './typed-percent.ts';

export interface CommissionRangeForm {
  percentual: string;
  semLimite: boolean;
  /** Reais, as they are typed. */
  limite: string;
}

export function commissionRangeFormOf(faixa: FaixaComissao | undefined): CommissionRangeForm {
  const limit = faixa?.valor_limite_centavos;
  return {
    percentual: faixa ? String(faixa.percentual) : '',
    semLimite: limit === null,
    limite: limit ? String(limit / 100) : '',
  };
}

export function checkCommissionRange(
  form: CommissionRangeForm,
): CheckedForm<CommissionRangeForm, Pick<FaixaComissao, 'valor_limite_centavos' | 'percentual'>> {
  const percentual = typedPercent(form.percentual);
  const limit = parseReaisText(form.limite);
  return {
    body: { valor_limite_centavos: form.semLimite ? null : limit, percentual: percentual ?? 0 },
    errors: {
      percentual: percentual === null ? 'Informe um percentual válido (0-100)' : null,
      limite: form.semLimite || limit > 0 ? null : "Informe um valor de limite válido, ou marque 'Sem limite'",
    },
  };
}
