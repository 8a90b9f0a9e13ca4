import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { comandaItemsTotal } from '../../../comandas/comanda-items-total-rules.ts';
import type { Comanda, ComandaItem } from '../../../comandas/comanda-record.ts';
import { groupById } from '../../group-by-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { oldestFirst } from '../../time-order.ts';
import { idText, isSet, parseStoredJson, rowsById } from '../local-rows.ts';
import { readPeople, readRowsNaming } from '../vendas/sales-rows.ts';
import { readMesas } from './comandas-snapshot.ts';
import { runningBill } from './comandas-totals.ts';

/** Reads what hangs on these comandas in other tables, and answers the function that shows one of them. */
export async function readComandaViews(
  bridge: TolvarinBridge,
  companyId: string,
  comandas: readonly OfflineRow[],
  { withItems = false } = {},
): Promise<(comanda: OfflineRow) => Comanda> {
  const [mesaById, cartaoById, people, items] = await Promise.all([
    readMesas(bridge, companyId).then(rowsById),
    bridge.readOfflineTables({ table: 'cartoes_comanda', companyId }).then(rowsById),
    readPeople(bridge),
    bridge.readOfflineTables({
      table: 'itens_comanda',
      companyId,
      where: { comanda_id: comandas.map(({ id }) => id) },
      columns: withItems ? undefined : ['comanda_id', 'status', 'quantidade', 'total_centavos'],
    }),
  ]);
  const itemView = await readComandaItemViews(bridge, companyId, withItems ? items : []);
  const itensByComanda = groupById(items, ({ comanda_id }) => comanda_id);

  return (comanda) => {
    const mesa = mesaById.get(idText(comanda.mesa_id));
    const cartao = cartaoById.get(idText(comanda.cartao_comanda_id));
    const itens = itensByComanda.get(idText(comanda.id)) ?? [];
    const running = comandaItemsTotal(itens);
    const billed = runningBill(comanda, running.total_centavos);
    const view = {
      ...comanda,
      mesa_numero: mesa?.numero ?? null,
      mesa_nome: mesa?.nome ?? null,
      mesa_capacidade: mesa?.capacidade ?? null,
      responsavel_nome: people.get(idText(comanda.responsavel_comanda_id))?.nome ?? null,
      cartao_numero: comanda.cartao_numero ?? cartao?.numero ?? null,
      cartao_codigo_barras: comanda.cartao_codigo_barras ?? cartao?.codigo_barras ?? null,
      cartao_token_publico: comanda.cartao_token_publico ?? cartao?.token_publico ?? null,
      total_andamento_centavos: running.total_centavos,
      total_itens_andamento: running.total_itens,
      total_itens: running.total_itens,
      total_centavos: comanda.status === 'aberta' ? billed : finiteNumber(comanda.total_centavos, billed),
      ...(withItems && { itens: oldestFirst(itens, ({ criado_em }) => criado_em).map(itemView) }),
    };
    return view as unknown as Comanda;
  };
}

/** Reads the products of these items, and answers the function that shows one of them. */
export async function readComandaItemViews(
  bridge: TolvarinBridge,
  companyId: string,
  items: readonly OfflineRow[],
): Promise<(item: OfflineRow) => ComandaItem> {
  const ids = items.map(({ produto_id }) => produto_id);
  const produtoById = rowsById(await readRowsNaming(bridge, { table: 'produtos', companyId, column: 'id', ids }));
  return (item) => comandaItemView(item, produtoById.get(idText(item.produto_id)));
}

/** An item with what its product is called today. */
export function comandaItemView(item: OfflineRow, produto: OfflineRow | undefined): ComandaItem {
  const view = {
    ...item,
    quantidade: finiteNumber(item.quantidade),
    valor_unitario_centavos: finiteNumber(item.valor_unitario_centavos),
    total_centavos: finiteNumber(item.total_centavos),
    brinde: isSet(item.brinde),
    componentes: parseStoredJson(item.componentes) ?? [],
    produto_nome: produto?.nome ?? item.produto_nome ?? null,
    codigo_barras: produto?.codigo_barras ?? item.codigo_barras ?? null,
    produto_preco_centavos: produto?.preco_centavos ?? item.produto_preco_centavos ?? null,
    url_imagem: produto?.url_imagem ?? item.url_imagem ?? null,
  };
  return view as unknown as ComandaItem;
}
