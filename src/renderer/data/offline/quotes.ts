/*
 * Answers the list of quotes and a single quote from the local tables. The list filters all rows
 * first, then sorts them and cuts one page, so that the totals cover everything found and only the
 * quotes of that page are turned into views.
 */
import type { OfflineRow } from '../../../ipc/sync-bridge.ts';
import type { Orcamento, OrcamentoListaPaginada } from '../../quotes/orcamento-record.ts';
import { finiteNumber } from '../numbers.ts';
import { searchKey } from '../search-text.ts';
import { getSessionIdentity } from '../session/session.ts';
import { oldestFirst } from '../time-order.ts';
import { findById, idText, isDeleted, readTableSafe, sameId } from './local-rows.ts';
import type { OfflineHandler, OfflineParams } from './offline-handler.ts';
import { pathId } from './path-id.ts';
import { readQuoteDetail, readQuoteViews } from './quotes-view.ts';

/** Newest first, without their items. */
export const listarOrcamentosOffline: OfflineHandler<OfflineParams, OrcamentoListaPaginada> = async (
  bridge,
  companyId,
  params,
) => {
  const [quotes, { viewOf, customerOf }] = await Promise.all([
    readTableSafe(bridge, 'orcamentos', companyId),
    readQuoteViews(bridge, companyId),
  ]);
  const { usuarioId } = getSessionIdentity();
  // Several statuses can come in one parameter, parted by commas. When none is left after the
  // split, quotes of every status pass.
  const statuses = idText(params.status).split(',').filter(Boolean);
  const text = searchKey(params.search);
  const hasText = (quote: OfflineRow) =>
    [quote.numero, customerOf(quote)?.nome].some((value) => searchKey(value).includes(text));
  const found = quotes.filter(
    (quote) =>
      !isDeleted(quote) &&
      (!quote.usuario_id || sameId(quote.usuario_id, usuarioId)) &&
      (statuses.length === 0 || statuses.includes(idText(quote.status))) &&
      (!text || hasText(quote)),
  );

  // Page and limit are whole numbers from 1 up, and a limit of 500 becomes 200. With 250 quotes
  // found, page 2 at limit 100 holds the 101st to the 200th, and `pages` is 3.
  const page = Math.max(1, Math.trunc(finiteNumber(params.page, 1)));
  const limit = Math.min(200, Math.max(1, Math.trunc(finiteNumber(params.limit, 100))));
  const listed = oldestFirst(found, ({ criado_em }) => criado_em)
    .toReversed()
    .slice((page - 1) * limit, page * limit);
  // An empty result still has one page.
  const pages = Math.max(1, Math.ceil(found.length / limit));
  return { data: listed.map(viewOf), pagination: { page, limit, total: found.length, pages } };
};

export const buscarOrcamentoOffline: OfflineHandler<OfflineParams, Orcamento | null> = async (
  bridge,
  companyId,
  _params,
  path,
) => {
  const quote = findById(await readTableSafe(bridge, 'orcamentos', companyId), pathId(path));
  return quote && !isDeleted(quote) ? readQuoteDetail(bridge, companyId, quote) : null;
};
