/*
 * Takes back a sale, either by cancelling it or by turning its total into store credit. Both ways
 * go through undoSale, which marks and books the payments, reopens what was billed and returns the
 * goods. The caller then moves the store credit and sets the sale's final status.
 */
import { moveCredit, returnSpentCredit } from '../customers/customer-credit.ts';
import { movimentosCredito } from '../customers/records/movimentos-credito.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { returnGoods } from '../stock/sold-goods.ts';
import { bookPayments } from './money-changes.ts';
import { type Venda, vendas } from './records/vendas.ts';
import { reopenBilled } from './reopen-billed.ts';
import { withStatus } from './sale-payments.ts';

/** The money is given back by hand, store credit comes back by itself. */
export function cancelSale(call: LoggedInCall, venda: Venda, motivo_cancelamento: string): void {
  const { company } = call;
  undoSale(call, venda, 'cancelado', motivo_cancelamento);
  // After an exchange, a part of it may have come back already.
  let left = venda.pagamentos.reduce(
    (sum, { metodo, valor_centavos }) => sum + (metodo === 'pre_pago' ? valor_centavos : 0),
    0,
  );
  for (const spent of company.list(movimentosCredito, { where: { venda_id: venda.id, tipo: 'gastou' } })) {
    // Gives back no more than the pre_pago payments still add up to: with 3000 left and movements
    // of 2000 and 1500, the first returns 2000 and the second 1000.
    const centavos = Math.min(left, spent.valor_centavos);
    left -= centavos;
    returnSpentCredit(company, spent, centavos);
  }
  company.update(vendas, venda.id, { status: 'cancelada', motivo_cancelamento });
}

/** The sale's total becomes store credit, so all of it must have come in. */
export function refundSale(call: LoggedInCall, venda: Venda, cliente_id: string): void {
  // Checked before anything is changed, because undoSale sets recebimento to null.
  if (venda.recebimento === 'pendente') throw new Refusal(409, 'VENDA_EM_ABERTO', 'Esta venda tem valor em aberto.');
  const do_caixa_centavos = undoSale(call, venda, 'estornado', 'Venda estornada em crédito.');
  const valor_centavos = venda.total_centavos;
  // A sale of zero moves no credit but is still undone and marked. The credit goes to the given
  // cliente_id, which needn't be the sale's own customer.
  if (valor_centavos > 0) {
    const descricao = `Estorno da venda #${venda.numero_venda}`;
    const refund = { tipo: 'recarga', valor_centavos, do_caixa_centavos, venda_id: venda.id, descricao } as const;
    moveCredit(call.company, call.caller, { ...refund, cliente_id, forma_pagamento: null });
  }
  call.company.update(vendas, venda.id, { status: 'estornada' });
}

/** Answers how much of this shift's money has become credit. */
function undoSale(call: LoggedInCall, venda: Venda, status: 'cancelado' | 'estornado', why: string): number {
  const toCredit = status === 'estornado';
  const reason = `${toCredit ? 'Estorno' : 'Cancelamento'} da venda #${venda.numero_venda}`;
  const undone = venda.pagamentos.map((pagamento) => withStatus(pagamento, status, call.now, why));
  const { pagamentos, creditCentavos } = bookPayments(call, venda, undone, { reason, toCredit });
  // What bookPayments returns is kept, not the list passed to it. The sale's status isn't set
  // here; that is left to the caller.
  call.company.update(vendas, venda.id, { pagamentos, recebimento: null, desfeita_em: call.now });
  reopenBilled(call, venda, status);
  returnGoods(call, reason, venda.itens);
  return creditCentavos;
}
