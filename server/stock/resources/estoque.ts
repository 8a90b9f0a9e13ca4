import { saoPauloDay } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { isBoughtSince, isGift } from '../../../src/renderer/stock/purchase-rules.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { type Produto, produtos } from '../../products/records/produtos.ts';
import { movimentosEstoque } from '../records/movimentos-estoque.ts';
import { movementReader, moveStock } from '../stock-moves.ts';

export const estoqueResource: Resource = ({ routes }) => {
  routes.get('/estoque/movimentos/:produtoId', ({ caller, company, params, query: { motivo } }) => {
    const where = { produto_id: params.produtoId, motivo: motivo || undefined };
    const moves = company.list(movimentosEstoque, { where, sort: '-criado_em' });
    return moves.map(movementReader(caller));
  });

  routes.withBody<StockMoveBody>().post('/estoque/movimentos', ({ caller, company, now, body }) => {
    const { productId, type, quantity, reason, custo_unitario, data_compra = null } = body;
    if (!(quantity > 0) || !['entrada', 'saida', 'prejuizo'].includes(type)) {
      throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o tipo e a quantidade do movimento.');
    }
    const produto = company.get(produtos, productId);
    if (type === 'entrada' && custo_unitario != null) {
      takeCost(company, produto, custo_unitario, data_compra ?? saoPauloDay(now));
    }
    const purchase = {
      data_compra,
      custo_unitario_centavos: custo_unitario == null ? null : toCentavos(custo_unitario),
    };
    moveStock(company, caller, {
      produto_id: produto.id,
      tipo: type,
      quantidade: quantity,
      motivo: reason,
      ...purchase,
    });
  });
};

/** What was paid last is what the product costs. Its price stays, and so does the margin that it is meant to bring. */
function takeCost(company: Records, { id, custo: known }: Produto, custo: number, day: string): void {
  // The form shows the known cost in whole centavos.
  if (isGift(custo, known) || toCentavos(custo) === toCentavos(known)) return;
  const history = company.list(movimentosEstoque, { where: { produto_id: id } });
  if (!isBoughtSince(day, history)) company.update(produtos, id, { custo });
}

interface StockMoveBody {
  productId: string;
  type: 'entrada' | 'saida' | 'prejuizo';
  quantity: number;
  reason: string;
  /** In reais; like the day of the purchase, only of an "entrada". */
  custo_unitario?: number;
  data_compra?: string;
}
