import { randomUUID } from 'node:crypto';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { anyOf } from '../../demo/any-of.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { bar } from '../../demo/empresas.ts';
import type { ServerContext } from '../../frame/resource.ts';
import { type Produto, produtos } from '../../products/records/produtos.ts';
import { gerente } from '../../staff/demo/colaboradores.ts';
import { orderItem } from '../comanda-order.ts';
import { tellComanda, tellOrder } from '../live-messages.ts';
import { prepareItems } from '../preparation.ts';
import { comandas } from '../records/comandas.ts';

/** One more dish or drink for someone who sits at the bar, if anyone does. */
export function orderAtTable({ store, channels }: Pick<ServerContext, 'store' | 'channels'>): void {
  const call = demoCall(store, bar, gerente, new Date());
  const { company } = call;
  const seated = company.list(comandas, { where: { status: 'aberta', travada_em: null } });
  if (seated.length === 0) return;
  const comanda = anyOf(seated);
  const {
    id: produto_id,
    nome,
    preco,
  }: Produto = anyOf(company.list(produtos, { where: { ativo: true, gera_preparo: true } }));
  const line = {
    produto_id,
    descricao: nome,
    quantidade: 1,
    valor_unitario_centavos: toCentavos(preco),
    brinde: false,
  };
  const item = orderItem(call, comanda, { ...line, lote_pedido_id: randomUUID() });
  tellOrder(channels, company, comanda, prepareItems(call, comanda, [item]));
  tellComanda(channels, company, comanda);
}
