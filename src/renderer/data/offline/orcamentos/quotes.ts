/*
 * Answers quote requests from the tables kept on the device: a page of the list, or one quote with
 * its detail. The list reads twice. The first pass takes a few columns of the quotes that fit user
 * and status, and filters, sorts and counts them; the second reads whole rows for the ids of the
 * wanted page, which are then turned into views. Deleted quotes are dropped in both handlers after
 * the read.
 */
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { withoutDevicePassword } from '../../../quotes/aparelho-record.ts';
import type { Orcamento, OrcamentoListaPaginada } from '../../../quotes/orcamento-record.ts';
import { finiteNumber } from '../../numbers.ts';
import { matchesSearch, searchKey } from '../../search-text.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { oldestFirst } from '../../time-order.ts';
import { idText, isDeleted, rowsById } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { readRow } from '../vendas/sales-rows.ts';
import { readQuoteDetail, readQuoteViews } from './quotes-view.ts';

/** Newest first, without their items. */
export const listarOrcamentosOffline: OfflineHandler<OfflineParams, OrcamentoListaPaginada> = async (
  bridge,
  companyId,
  params,
) => {
  // 'a,b' gives two statuses. An empty text splits into [''], which the filter drops, so no status
  // condition is set below.
  const statuses = idText(params.status).split(',').filter(Boolean);
  // Quotes that name nobody are everybody's.
  const ofUser = { usuario_id: ['', getSessionIdentity().usuarioId] };
  const where = statuses.length > 0 ? { ...ofUser, status: statuses } : ofUser;
  const text = searchKey(params.search);
  // The client's name isn't on the quote, so a search also needs cliente_id to look it up; without
  // a search, clientes isn't read.
  const columns = text ? [...sortedFields, ...searchedFields] : sortedFields;
  const [quotes, clientes] = await Promise.all([
    bridge.readOfflineTables({ table: 'orcamentos', companyId, where, columns }),
    text ? bridge.readOfflineTables({ table: 'clientes', companyId, columns: ['id', 'nome'] }) : [],
  ]);
  const clienteById = rowsById(clientes);
  const hasText = ({ numero, cliente_id }: OfflineRow) =>
    matchesSearch(text, numero, clienteById.get(idText(cliente_id))?.nome);
  // Filtering comes before the page is cut, so total and pages count what the search really found.
  const found = quotes.filter((quote) => !isDeleted(quote) && (!text || hasText(quote)));

  // Page 0 becomes 1 and 2.7 becomes 2; a limit of 500 is held at 200.
  const page = Math.max(1, Math.trunc(finiteNumber(params.page, 1)));
  const limit = Math.min(200, Math.max(1, Math.trunc(finiteNumber(params.limit, 100))));
  const id = newestFirst(found)
    .slice((page - 1) * limit, page * limit)
    .map((quote) => quote.id);
  // Sorted again, so that the page doesn't depend on the order in which the rows come back.
  const listed = newestFirst(await bridge.readOfflineTables({ table: 'orcamentos', companyId, where: { id } }));
  const viewOf = await readQuoteViews(bridge, companyId, listed);
  // 201 quotes at 100 a page make 3 pages; none found still makes 1.
  const pages = Math.max(1, Math.ceil(found.length / limit));
  const data = listed.map((quote) => withoutDevicePassword(viewOf(quote)));
  return { data, pagination: { page, limit, total: found.length, pages } };
};

/** Thousands of quotes cross the bridge with no more than this. Those of the one page are then read whole. */
const sortedFields = ['id', 'excluido', 'criado_em'];
/**
 * A field that hasText reads must be named here, or it is undefined in the first pass.
 */
const searchedFields = ['numero', 'cliente_id'];

function newestFirst(quotes: readonly OfflineRow[]): OfflineRow[] {
  return oldestFirst(quotes, ({ criado_em }) => criado_em).toReversed();
}

export const buscarOrcamentoOffline: OfflineHandler<OfflineParams, Orcamento | null> = async (
  bridge,
  companyId,
  _params,
  path,
) => {
  const quote = await readRow(bridge, 'orcamentos', pathId(path), companyId);
  return quote && !isDeleted(quote) ? readQuoteDetail(bridge, companyId, quote) : null;
};
