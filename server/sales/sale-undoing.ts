import { receivedCentavos } from '../../src/renderer/data/debt-receipt.ts';
import type { StatusPagamento } from '../../src/renderer/sales/venda-record.ts';
import { moveCredit } from '../customers/customer-credit.ts';
import { clientes } from '../customers/records/clientes.ts';
import { movimentosCredito } from '../customers/records/movimentos-credito.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { moveStock } from '../products/stock.ts';
import { quantityByProduct } from '../products/stock-check.ts';
import { type ItemVenda, type Venda, vendas } from './records/vendas.ts';
import { withStatus } from './sale-payments.ts';

/** The money is given back by hand, store credit comes back by itself. */
export function cancelSale(call: LoggedInCall, venda: Venda, motivo_cancelamento: string): void {
  const { company } = call;
  undoSale(call, venda, 'cancelado', motivo_cancelamento);
  for (const spent of company.list(movimentosCredito, { where: { venda_id: venda.id, tipo: 'gastou' } })) {
    const { id, saldo_credito_centavos } = company.get(clientes, spent.cliente_id);
    company.update(clientes, id, { saldo_credito_centavos: saldo_credito_centavos + spent.valor_centavos });
    company.remove(movimentosCredito, spent.id);
  }
  company.update(vendas, venda.id, { status: 'cancelada', motivo_cancelamento });
}

/** All that was paid becomes store credit. */
export function refundSale(call: LoggedInCall, venda: Venda, cliente_id: string): void {
  undoSale(call, venda, 'estornado', 'Venda estornada em crédito.');
  const valor_centavos = venda.pagamentos.reduce((sum, pagamento) => sum + receivedCentavos(pagamento), 0);
  if (valor_centavos > 0) {
    const descricao = `Estorno da venda #${venda.numero_venda}`;
    const refund = { tipo: 'recarga', valor_centavos, venda_id: venda.id, descricao, forma_pagamento: null } as const;
    moveCredit(call.company, call.caller, { ...refund, cliente_id });
  }
  call.company.update(vendas, venda.id, { status: 'estornada' });
}

export function returnGoods(
  { caller, company }: LoggedInCall,
  { numero_venda }: Venda,
  itens: readonly ItemVenda[],
): void {
  for (const [produto_id, quantidade] of quantityByProduct(itens)) {
    const motivo = `Devolução da venda #${numero_venda}`;
    moveStock(company, caller, { produto_id, tipo: 'entrada', quantidade, motivo });
  }
}

function undoSale(call: LoggedInCall, venda: Venda, status: StatusPagamento, reason: string): void {
  const pagamentos = venda.pagamentos.map((pagamento) => withStatus(pagamento, status, call.now, reason));
  call.company.update(vendas, venda.id, { pagamentos, recebimento: null });
  returnGoods(call, venda, venda.itens);
}
