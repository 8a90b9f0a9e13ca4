import { lateCharges, type PaymentTerms } from './late-charges.ts';

/** What a debt payment leaves open up to here is forgiven. */
export const ABATIMENTO_TOLERANCE_CENTAVOS = 5;

export interface DebtPayment {
  /** How much of the amount paid interest and fine. */
  juros_centavos: number;
  multa_centavos: number;
  /** Interest and fine that were due, and the whole debt with them. */
  valor_juros_centavos: number;
  valor_multa_centavos: number;
  total_atualizado_centavos: number;
  /** What stays open, and becomes a new debt. */
  valor_restante: number;
}

/** Money that comes in on a debt pays the interest first, then the fine, then the debt itself. */
export function debtPayment(
  terms: PaymentTerms,
  openCentavos: number,
  paidCentavos: number,
  today: Date = new Date(),
): DebtPayment {
  const { jurosCentavos, multaCentavos, totalAtualizadoCentavos } = lateCharges(terms, openCentavos, today);
  const juros_centavos = Math.min(jurosCentavos, paidCentavos);
  const rest = totalAtualizadoCentavos - paidCentavos;
  return {
    juros_centavos,
    multa_centavos: Math.min(multaCentavos, paidCentavos - juros_centavos),
    valor_juros_centavos: jurosCentavos,
    valor_multa_centavos: multaCentavos,
    total_atualizado_centavos: totalAtualizadoCentavos,
    valor_restante: rest > ABATIMENTO_TOLERANCE_CENTAVOS ? rest : 0,
  };
}
