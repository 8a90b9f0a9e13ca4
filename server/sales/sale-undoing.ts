import type { StatusPagamento } from '../../src/renderer/sales/venda-record.ts';
import { returnDeposit } from '../contracts/deposit-return.ts';
import { moveCredit, returnSpentCredit } from '../customers/customer-credit.ts';
import { movimentosCredito } from '../customers/records/movimentos-credito.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { returnGoods } from '../stock/sold-goods.ts';
import { type Venda, vendas } from './records/vendas.ts';
import { reopenBilled } from './reopen-billed.ts';
import { withStatus } from './sale-payments.ts';

/** The money is given back by hand, store credit comes back by itself. */
export function cancelSale(call: LoggedInCall, venda: Venda, motivo_cancelamento: string): void {
  const { company } = call;
  undoSale(call, venda, 'cancelado', motivo_cancelamento);
  for (const spent of company.list(movimentosCredito, { where: { venda_id: venda.id, tipo: 'gastou' } })) {
    returnSpentCredit(company, spent);
  }
  company.update(vendas, venda.id, { status: 'cancelada', motivo_cancelamento });
  reopenBilled(company, venda);
}

/** The sale's total becomes store credit, so all of it must have come in. */
export function refundSale(call: LoggedInCall, venda: Venda, cliente_id: string): void {
  if (venda.recebimento === 'pendente') throw new Refusal(409, 'VENDA_EM_ABERTO', 'Esta venda tem valor em aberto.');
  undoSale(call, venda, 'estornado', 'Venda estornada em crédito.');
  const valor_centavos = venda.total_centavos;
  if (valor_centavos > 0) {
    const descricao = `Estorno da venda #${venda.numero_venda}`;
    const refund = { tipo: 'recarga', valor_centavos, venda_id: venda.id, descricao, forma_pagamento: null } as const;
    moveCredit(call.company, call.caller, { ...refund, cliente_id });
  }
  call.company.update(vendas, venda.id, { status: 'estornada' });
}

function undoSale(call: LoggedInCall, venda: Venda, status: StatusPagamento, reason: string): void {
  const pagamentos = venda.pagamentos.map((pagamento) => withStatus(pagamento, status, call.now, reason));
  call.company.update(vendas, venda.id, { pagamentos, recebimento: null });
  returnDeposit(call.company, venda);
  const undoing = status === 'estornado' ? 'Estorno' : 'Cancelamento';
  returnGoods(call, `${undoing} da venda #${venda.numero_venda}`, venda.itens);
}
