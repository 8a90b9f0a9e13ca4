import { formatCentavos } from '../../data/money.ts';
import { isOnCredit } from '../../data/payment-codes.ts';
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

/** How a customer's credit pays for what is billed: a contract books it by one method, which credit is not. Null where it can't. */
export function creditAdvice(contrato: Contrato, creditoCentavos: number): string | null {
  if (creditoCentavos <= 0 || !billedParts(contrato).some(({ label }) => label === 'Locação')) return null;
  const isOwed = isOnCredit(rentalPaymentCode(contrato.configuracoes_json));
  const first = isOwed ? '' : 'mude o contrato para "A prazo" e ';
  return `${contrato.cliente?.nome || 'O cliente'} tem ${formatCentavos(creditoCentavos)} de crédito. Para usá-lo, ${first}abata em Clientes, Pendentes.`;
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
