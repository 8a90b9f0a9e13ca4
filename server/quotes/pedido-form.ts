/*
 * Writes pedidos from forms and keeps them in step with their quote and service order. On create
 * and change, the asked status is resolved first, then the form's fields are laid over the
 * defaults or the stored record. Last come the values that are looked up and not taken from the
 * form: the customer's name and phone, and the service order of the quote. Converting a quote
 * calls startProduction, which sets the order's id and moves the pedidos; unlinkPedidos clears
 * either link again.
 */
import { clientes } from '../customers/records/clientes.ts';
import { formFields } from '../frame/form-fields.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { closedStatusIds, statusOfCode } from './pedido-status.ts';
import { getQuote } from './quote-status.ts';
import { ordensServico } from './records/ordens-servico.ts';
import { type Pedido, pedidos } from './records/pedidos.ts';
import { statusPedidos } from './records/status-pedidos.ts';

export type PedidoForm = Partial<Pedido> & {
  /** A code, where the form doesn't know the id. */
  status?: string;
};

export function createPedido(company: Records, form: PedidoForm): Pedido {
  // Without an asked status a new pedido starts at 'novo'. That lookup also makes the built-in
  // columns if the company has none yet.
  const status_id = askedStatus(company, form) ?? statusOfCode(company, 'novo').id;
  const fields = { ...blank, ...formFields(blank, form), status_id };
  const os_id = orderOfQuote(company, fields.orcamento_id);
  // The derived fields are spread after the form's, so the name and phone of the customer record
  // win over anything sent.
  return company.insert(pedidos, { ...fields, ...derivedFields(company, fields), os_id });
}

/** Fields that the form doesn't carry stay as they are. */
export function changePedido(company: Records, id: string, form: PedidoForm): Pedido {
  const before = company.get(pedidos, id);
  const isClosed = closedStatusIds(company).includes(before.status_id);
  // Sending the unchanged status_id back is accepted, so a closed pedido's other fields can still
  // be edited through a form that carries it.
  if (isClosed && form.status_id && form.status_id !== before.status_id) {
    throw new Refusal(409, 'PEDIDO_ENCERRADO', 'Um pedido finalizado ou cancelado não muda mais de status.');
  }
  // A closed pedido skips askedStatus and keeps its column.
  const status_id = (!isClosed && askedStatus(company, form)) || before.status_id;
  const fields = { ...before, ...formFields(blank, form), status_id };
  const isSameQuote = fields.orcamento_id === before.orcamento_id;
  // The service order follows the quote: a new quote brings its own order or null, and taking the
  // quote away clears os_id. With the same quote the stored link is kept without a lookup.
  const os_id = isSameQuote ? before.os_id : orderOfQuote(company, fields.orcamento_id);
  return company.update(pedidos, id, { ...fields, ...derivedFields(company, fields), os_id });
}

/** Its quote has become a service order. */
export function startProduction(company: Records, orcamento_id: string, os_id: string): void {
  const closed = closedStatusIds(company);
  const { id: production } = statusOfCode(company, 'producao');
  for (const { id, status_id } of company.list(pedidos, { where: { orcamento_id } })) {
    // Finished and cancelled pedidos get the link too, but stay in their column.
    company.update(pedidos, id, { os_id, status_id: closed.includes(status_id) ? status_id : production });
  }
}

/** For a quote or a service order that is deleted. */
export function unlinkPedidos(company: Records, link: 'orcamento_id' | 'os_id', id: string): void {
  for (const pedido of company.list(pedidos, { where: { [link]: id } })) {
    company.update(pedidos, pedido.id, { [link]: null });
  }
}

/**
 * The id wins where both are given. It is read back from the company's own status records before
 * it is used. Undefined means that the form asks for nothing, and each caller then picks its own
 * fallback.
 */
function askedStatus(company: Records, { status_id, status }: PedidoForm): string | undefined {
  if (status_id) return company.get(statusPedidos, status_id).id;
  return status ? statusOfCode(company, status).id : undefined;
}

/**
 * Runs on the merged fields, so a change that doesn't name the customer is checked against the
 * stored one. Name and phone are copied anew at each save, and an empty date is stored as null.
 */
function derivedFields(company: Records, form: Pick<Pedido, keyof typeof blank>) {
  if (!form.cliente_id) throw new Refusal(400, 'DADOS_INVALIDOS', 'Selecione um cliente.');
  const { nome, telefone } = company.get(clientes, form.cliente_id);
  return { cliente_nome: nome, cliente_telefone: telefone, data_prevista: form.data_prevista || null };
}

/**
 * getQuote refuses a quote that is unknown or deleted before its order is looked for. A quote that
 * hasn't been converted gives null.
 */
function orderOfQuote(company: Records, orcamento_id: string | null): string | null {
  if (!orcamento_id) return null;
  const quote = getQuote(company, orcamento_id);
  return company.first(ordensServico, { where: { orcamento_id: quote.id } })?.id ?? null;
}

/**
 * Serves as the defaults of a new pedido and as the pattern for formFields. Status, service order
 * and the customer's name and phone are left out because they are worked out separately.
 */
const blank = {
  cliente_id: '',
  colaborador_id: null,
  orcamento_id: null,
  origem: null,
  data_prevista: null,
  descricao: null,
  valor_previsto_centavos: null,
} satisfies Partial<Pedido>;
