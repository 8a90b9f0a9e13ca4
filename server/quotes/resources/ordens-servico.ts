/*
 * Serves the routes that list, read, open, change and delete service orders. The handlers pass the
 * work to the functions of the order form and turn the resulting record into an answer with
 * serviceOrderReader, which adds details of the customer, the company, the staff member and the
 * payment method. Deleting also touches other records: it unlinks pedidos and hands the order to
 * reopenQuote.
 */
import { withoutDevicePassword } from '../../../src/renderer/quotes/aparelho-record.ts';
import { empresaEmitente } from '../../../src/renderer/quotes/orcamento-record.ts';
import { clientes } from '../../customers/records/clientes.ts';
import { once } from '../../frame/offline-changes.ts';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { clockTimeInBrazil } from '../../frame/sao-paulo-time.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { formasPagamento } from '../../settings/records/formas-pagamento.ts';
import { colaboradores } from '../../staff/records/colaboradores.ts';
import { unlinkPedidos } from '../pedido-form.ts';
import { reopenQuote } from '../quote-conversion.ts';
import { type OrdemServico, ordensServico } from '../records/ordens-servico.ts';
import { changeServiceOrder, getServiceOrder, openServiceOrder } from '../service-order-form.ts';

export const ordensServicoResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/ordens-servico', ({ company, query: { search, status, orcamento_id, page, limit } }) => {
    const selection = { where: { excluido: false, status, orcamento_id }, search, sort: '-criado_em' } as const;
    const { data, perPage, total } = company.page(ordensServico, selection, { page, perPage: limit });
    // No orders at all still make one page; 2 orders at 1 a page make 2.
    const totalPages = Math.max(1, Math.ceil(total / perPage));
    return {
      data: data.map(serviceOrderReader(company)).map(withoutDevicePassword),
      pagination: { total, totalPages },
    };
  });

  routes.get('/ordens-servico/:id', ({ company, params }) =>
    serviceOrderReader(company)(getServiceOrder(company, params.id)),
  );

  routes.withBody<Partial<OrdemServico>>().post('/ordens-servico', ({ caller, company, body }) => {
    caller.demandPermission('ordens_servico:criar');
    return serviceOrderReader(company)(openServiceOrder(company, body));
  });

  // An edit sent again with the same offline_id is not applied twice, so it isn't refused as stale
  // because of its own first run.
  routes
    .withBody<Partial<OrdemServico>>()
    .patch('/ordens-servico/:id', (call) =>
      once(call, call.body.offline_id, () =>
        serviceOrderReader(call.company)(changeServiceOrder(call.company, call.params.id, call.body)),
      ),
    );

  routes.delete('/ordens-servico/:id', ({ company, params }) => {
    const order = getServiceOrder(company, params.id);
    // The order is hidden by its excluido mark and its record is kept. The link to the quote and
    // the device password are therefore cleared explicitly.
    company.update(ordensServico, order.id, { excluido: true, orcamento_id: null, aparelho_senha: null });
    unlinkPedidos(company, 'os_id', order.id);
    reopenQuote(company, order);
  });

  /** Reads service orders as they are answered: with what they print of the customer and the company. */
  function serviceOrderReader(company: Records) {
    // Looked up once for each reader, outside the function that runs for each order, so a page of
    // 30 orders reads the company once.
    const emitente = empresaEmitente(everything.get(empresas, String(company.companyId)));
    return (order: OrdemServico) => {
      const cliente = order.cliente_id ? company.find(clientes, order.cliente_id) : undefined;
      // Empty parts are dropped before joining, so a customer without a bairro gives "Rua A, 10,
      // Santos" with no double comma. When nothing is left, the joined text is empty and the
      // answer holds null.
      const address = [cliente?.endereco, cliente?.numero_endereco, cliente?.bairro, cliente?.cidade].filter(Boolean);
      // The order of the spreads matters: a company field replaces an order field of the same
      // name, and the fields written out below replace both. That is how numero becomes a text and
      // criado_em a Brazilian clock time.
      return {
        ...order,
        ...emitente,
        numero: String(order.numero),
        criado_em: clockTimeInBrazil(order.criado_em),
        cliente_cpf_cnpj: cliente?.cpf ?? cliente?.cnpj ?? null,
        cliente_telefone: cliente?.telefone ?? null,
        cliente_email: cliente?.email ?? null,
        cliente_endereco: address.join(', ') || null,
        colaborador_nome: (order.colaborador_id && everything.find(colaboradores, order.colaborador_id)?.nome) || null,
        forma_pagamento_nome: formasPagamento.find(({ id }) => id === order.forma_pagamento_id)?.nome ?? null,
      };
    };
  }
};
