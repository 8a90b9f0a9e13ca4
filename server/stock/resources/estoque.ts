import { toCentavos } from '../../../src/renderer/data/money.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { produtos } from '../../products/records/produtos.ts';
import { movimentosEstoque } from '../records/movimentos-estoque.ts';
import { movementReader, moveStock } from '../stock-moves.ts';

export const estoqueResource: Resource = ({ routes }) => {
  routes.get('/estoque/movimentos/:produtoId', ({ caller, company, params, query: { motivo } }) => {
    const where = { produto_id: params.produtoId, motivo: motivo || undefined };
    const moves = company.list(movimentosEstoque, { where, sort: '-criado_em' });
    return moves.map(movementReader(caller));
  });

  routes.withBody<StockMoveBody>().post('/estoque/movimentos', ({ caller, company, body }) => {
    const { productId, type, quantity, reason, custo_unitario, data_compra = null } = body;
    if (!(quantity > 0) || !['entrada', 'saida', 'prejuizo'].includes(type)) {
      throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o tipo e a quantidade do movimento.');
    }
    const { id: produto_id } = company.get(produtos, productId);
    const purchase = {
      data_compra,
      custo_unitario_centavos: custo_unitario == null ? null : toCentavos(custo_unitario),
    };
    moveStock(company, caller, { produto_id, tipo: type, quantidade: quantity, motivo: reason, ...purchase });
  });
};

interface StockMoveBody {
  productId: string;
  type: 'entrada' | 'saida' | 'prejuizo';
  quantity: number;
  reason: string;
  /** In reais; like the day of the purchase, only of an "entrada". */
  custo_unitario?: number;
  data_compra?: string;
}
