import { toCentavos } from '../../data/money.ts';
import type { AgendamentoItem } from '../agendamento-item-record.ts';

const METHOD_LABELS: Record<string, string | undefined> = {
  '': '-',
  pix: 'Pix',
  dinheiro: 'Dinheiro',
  debito: 'Cartao de debito',
  credito: 'Cartao de credito',
  prazo: 'Venda a prazo',
  pre_pago: 'Pre-pago',
};

export function paymentMethodLabel(code: string | null | undefined): string {
  const method = code ?? '';
  return METHOD_LABELS[method.toLowerCase()] ?? method.replaceAll('_', ' ');
}

/** Each method once: "Pix + Dinheiro". */
export function paymentMethodsText(payments: readonly { metodo: string | null }[] = []): string {
  return [...new Set(payments.map(({ metodo }) => paymentMethodLabel(metodo)))].join(' + ') || '-';
}

export function lineTotalCentavos({ valor_total, quantidade, valor_unitario }: AgendamentoItem): number {
  return toCentavos(valor_total ?? quantidade * valor_unitario);
}
