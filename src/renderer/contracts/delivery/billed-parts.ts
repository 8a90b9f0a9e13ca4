import { paymentLabel } from '../../sales/payment-label.ts';
import { contractRestCentavos } from '../amount-rules.ts';
import { type Contrato, contractInstallments, rentalPaymentCode, rentalPaymentName } from '../contrato-record.ts';

export interface BilledPart {
  label: 'Locação' | 'Caução';
  centavos: number;
  /** How it will be booked: "Pix", "A prazo em 3x". */
  method: string;
}

/** What no standing sale covers of a rental, and how it is booked when it is delivered or billed again. */
export function billedParts(contrato: Contrato): BilledPart[] {
  const { valor_caucao_centavos, caucao_venda_id, venda_id, configuracoes_json: terms } = contrato;
  const isDelivered = contrato.valor_a_faturar_centavos > 0;
  const deposit = isDelivered && !caucao_venda_id ? valor_caucao_centavos : 0;
  const rental = venda_id ? 0 : contractRestCentavos(contrato);
  const depositMethod = methodName(terms.forma_pagamento_caucao, terms.forma_pagamento_caucao_codigo);
  const parts: BilledPart[] = [
    { label: 'Locação', centavos: rental, method: rentalMethod(contrato) },
    { label: 'Caução', centavos: deposit, method: depositMethod },
  ];
  return parts.filter(({ centavos }) => centavos > 0);
}

/** Only a debt is divided into instalments. */
function rentalMethod({ configuracoes_json: terms }: Contrato): string {
  const code = rentalPaymentCode(terms);
  const name = methodName(rentalPaymentName(terms), code);
  const count = contractInstallments(terms);
  return code === 'prazo' && count > 1 ? `${name} em ${count}x` : name;
}

function methodName(name: string | null | undefined, code: string | null | undefined): string {
  return name || paymentLabel(code ?? null, []) || 'sem forma de pagamento';
}
