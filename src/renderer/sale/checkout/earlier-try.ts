import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { formatDateBR } from '../../data/dates.ts';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import type { PagamentoGravado, VendaGravada, VendaPayload } from '../venda-payload-record.ts';

// When only the answer to an earlier try was lost, the server keeps the sale as it was then and answers the retry with it.

/** What the answer doesn't tell counts as unchanged. */
export function differsFromSent(venda: VendaGravada, sent: VendaPayload): boolean {
  if (finiteNumber(venda.total_centavos) !== toCentavos(sent.total)) return true;
  if (venda.cliente_id !== undefined && venda.cliente_id !== (sent.cliente_id ?? null)) return true;
  if (!venda.pagamentos) return false;

  const unmatched = [...venda.pagamentos];
  for (const payment of sent.pagamentos) {
    const place = unmatched.findIndex((kept) => isSamePayment(kept, payment));
    if (place < 0) return true;
    unmatched.splice(place, 1);
  }
  return unmatched.length > 0;
}

/** "A venda 12 foi gravada com R$ 27,90 para Rosa: A prazo R$ 27,90 (vence em 10/05/2025)." */
export function whatStands(venda: VendaGravada, methods: readonly Pick<FormaPagamento, 'codigo' | 'nome'>[]): string {
  const { numero_venda, total_centavos, cliente_nome, pagamentos = [] } = venda;
  const payments = pagamentos.map(({ metodo, valor_centavos, troco_centavos, prazo_pagamento }) =>
    [
      methods.find(({ codigo }) => codigo === metodo)?.nome ?? metodo,
      valor_centavos !== undefined && formatCentavos(valor_centavos),
      troco_centavos > 0 && `(troco de ${formatCentavos(troco_centavos)})`,
      prazo_pagamento && `(vence em ${formatDateBR(prazo_pagamento.slice(0, 10))})`,
    ]
      .filter(Boolean)
      .join(' '),
  );
  const customer = cliente_nome ? ` para ${cliente_nome}` : '';
  const paidBy = payments.length > 0 ? `: ${payments.join(', ')}` : '';
  return `A venda ${numero_venda} foi gravada com ${formatCentavos(total_centavos)}${customer}${paidBy}.`;
}

function isSamePayment(kept: PagamentoGravado, sent: PagamentoGravado): boolean {
  const { prazo_pagamento: keptDay } = kept;
  return (
    kept.metodo === sent.metodo &&
    (kept.valor_centavos === undefined || finiteNumber(kept.valor_centavos) === sent.valor_centavos) &&
    finiteNumber(kept.troco_centavos) === sent.troco_centavos &&
    (!keptDay || !sent.prazo_pagamento || keptDay.startsWith(sent.prazo_pagamento))
  );
}
