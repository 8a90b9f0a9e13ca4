/*
 * Serves the board's pedidos and the statuses that form its columns. Pedidos are read from the
 * company's records and pass through pedidoReader before they are answered, while changes to them
 * and to the statuses are left to the imported form and status functions. The list is the one
 * route with logic of its own, because it sorts open jobs ahead of closed ones before it cuts a
 * page.
 */
import { pageOf } from '../../frame/page.ts';
import type { Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { changePedido, createPedido, type PedidoForm } from '../pedido-form.ts';
import { pedidoReader } from '../pedido-reader.ts';
import {
  changeStatus,
  closedStatusIds,
  createStatus,
  orderStatuses,
  pedidoStatuses,
  removeStatus,
  type StatusForm,
  statusOfCode,
} from '../pedido-status.ts';
import { pedidos } from '../records/pedidos.ts';

/** The orders board: jobs and their statuses. */
export const pedidosResource: Resource = ({ routes, store: { everything } }) => {
  /** Open jobs come first, so that no page of a long board leaves one out. */
  routes.get('/pedidos', ({ company, query }) => {
    const { search, data_inicio, data_fim, status_codigo, colaborador_id, cliente_id, page, perPage = '50' } = query;
    // A status code takes precedence over status_id when the query has both.
    const status_id = status_codigo ? statusOfCode(company, status_codigo).id : query.status_id;
    const criado_em = daysInBrazil(data_inicio, data_fim);
    const where = { status_id, colaborador_id, cliente_id, criado_em };
    // The whole selection is read, not one page, because the sort below has to see all of it
    // before the page is cut.
    const found = company.list(pedidos, { where, search, sort: '-criado_em' });
    const closed = closedStatusIds(company);
    // Open jobs count as 0 and closed ones as 1. The sort is stable, so both groups stay newest
    // first: closed C, open B, open A becomes B, A, C.
    const openFirst = found.toSorted(
      (a, b) => Number(closed.includes(a.status_id)) - Number(closed.includes(b.status_id)),
    );
    const asked = pageOf(openFirst, { page, perPage });
    return { ...asked, data: asked.data.map(pedidoReader(everything, company)) };
  });

  routes.get('/pedidos/:id', ({ company, params }) =>
    pedidoReader(everything, company)(company.get(pedidos, params.id)),
  );

  routes
    .withBody<PedidoForm>()
    .post('/pedidos', ({ company, body }) => pedidoReader(everything, company)(createPedido(company, body)));

  routes
    .withBody<PedidoForm>()
    .patch('/pedidos/:id', ({ company, params, body }) =>
      pedidoReader(everything, company)(changePedido(company, params.id, body)),
    );

  routes.delete('/pedidos/:id', ({ caller, company, params }) => {
    // Checked before the removal, so a caller without the right gets the same refusal whether or
    // not the pedido exists.
    caller.demandPermission('pedidos:listar');
    company.remove(pedidos, params.id);
  });

  routes.get('/pedidos/status', ({ company }) => pedidoStatuses(company));

  routes.withBody<StatusForm>().post('/pedidos/status', ({ company, body }) => createStatus(company, body));

  routes
    .withBody<StatusForm>()
    .put('/pedidos/status/:id', ({ company, params, body }) => changeStatus(company, params.id, body));

  routes.delete('/pedidos/status/:id', ({ company, params }) => removeStatus(company, params.id));

  // Takes pairs of a status and its place, counted from 1 by the board's tests. The list may name
  // some of the columns and leave out the rest.
  routes
    .withBody<{ ordem: { status_id: string; ordem: number }[] }>()
    .put('/pedidos/status-ordem', ({ company, body }) => orderStatuses(company, body.ordem));
};
