/*
 * Opens, reads and changes service orders in a company's records, and refuses what their state
 * doesn't allow. A form is laid over defaults for a new order or over the stored record for a
 * change. Either way the result then goes through one derivation step, which rebuilds the lines,
 * the customer's name and the total, so the stored total comes from the lines and not from the
 * form. Billing is a change too: a form that names a sale also writes to that sale and to the
 * quote behind the order.
 */
import { randomUUID } from 'node:crypto';
import { tipoDoItem } from '../../src/renderer/quotes/orcamento-record.ts';
import type { ItemOrdemServicoSalvo } from '../../src/renderer/quotes/ordem-servico-record.ts';
import { lineTotalCentavos } from '../../src/renderer/quotes/pricing/saved-totals-rules.ts';
import { canChangeStatus, canEditServiceOrder } from '../../src/renderer/quotes/service-orders/ordem-servico-rules.ts';
import { clientes } from '../customers/records/clientes.ts';
import { formFields } from '../frame/form-fields.ts';
import { demandLatestState } from '../frame/latest-state.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { vendas } from '../sales/records/vendas.ts';
import { orcamentos } from './records/orcamentos.ts';
import { type OrdemServico, ordensServico } from './records/ordens-servico.ts';

/**
 * The number is set after the form's fields, so a form can't choose its own.
 */
export function openServiceOrder(company: Records, form: ServiceOrderForm): OrdemServico {
  if (!form.cliente_id) throw new Refusal(400, 'DADOS_INVALIDOS', 'Selecione um cliente.');
  const order = { ...emptyOrder, ...formFields(emptyOrder, form), numero: company.nextNumber(ordensServico, 'numero') };
  // These two come last for a reason: a new order starts open and unbilled, whatever status or
  // sale the form carries.
  return company.insert(ordensServico, {
    ...order,
    ...derivedFields(company, order),
    status: 'aberta',
    venda_id: null,
  });
}

/** The record of a deleted one only keeps its number. */
export function findServiceOrder(company: Records, id: string): OrdemServico | undefined {
  return company.first(ordensServico, { where: { id, excluido: false } });
}

export function getServiceOrder(company: Records, id: string): OrdemServico {
  const order = findServiceOrder(company, id);
  if (!order) throw new Refusal(404, 'NAO_ENCONTRADO', 'Ordem de serviço não encontrada.');
  return order;
}

/** Fields that the form doesn't carry stay as they are. */
export function changeServiceOrder(company: Records, id: string, form: ServiceOrderForm): OrdemServico {
  const before = getServiceOrder(company, id);
  // Only a form with lines meets this check, and an empty list counts as one. A change of status
  // or sale alone goes on to the rules below.
  if (form.itens && !canEditServiceOrder(before)) {
    throw new Refusal(409, 'OS_ENCERRADA', 'Esta OS já foi faturada ou cancelada.');
  }
  // This stands ahead of linkSale, which writes to other records: an outdated form has to fail
  // before that.
  demandLatestState(form.atualizado_em, before.atualizado_em);
  const { status = before.status, venda_id } = form;
  // Sending the current status again is no change and needs no permitted transition.
  if (status !== before.status && !canChangeStatus(before.status, status)) {
    throw new Refusal(409, 'STATUS_INVALIDO', 'A ordem de serviço não aceita mais esta mudança de status.');
  }
  if (venda_id) linkSale(company, before, venda_id);
  // An empty or null venda_id keeps the stored one, so a form can't detach an order from its sale.
  const order = { ...before, ...formFields(emptyOrder, form), status, venda_id: venda_id || before.venda_id };
  return company.update(ordensServico, id, { ...order, ...derivedFields(company, order) });
}

/** An order is billed once. The quote that it was made from names the sale too: whoever worked on it earns from that. */
function linkSale(company: Records, order: OrdemServico, venda_id: string): void {
  // Naming the same sale again passes. Only a different sale meets the refusal, and then nothing
  // has been written yet.
  if (order.venda_id !== venda_id) demandUnbilledOrder(order);
  company.update(vendas, venda_id, { ordem_servico_id: order.id });
  const quote = order.orcamento_id ? company.find(orcamentos, order.orcamento_id) : undefined;
  if (quote) company.update(orcamentos, quote.id, { venda_id });
}

export function demandUnbilledOrder({ venda_id }: OrdemServico): void {
  if (venda_id) throw new Refusal(409, 'OS_FATURADA', 'Esta ordem de serviço já foi faturada.');
}

type ServiceOrderForm = Partial<Omit<OrdemServico, 'itens'>> & { itens?: OrderLine[] };

/**
 * What a sent line must bring; emptyLine supplies the rest.
 */
type OrderLine = Partial<ItemOrdemServicoSalvo> &
  Pick<ItemOrdemServicoSalvo, 'descricao' | 'quantidade' | 'preco_unitario_centavos'>;

function derivedFields(
  company: Records,
  order: Pick<OrdemServico, 'cliente_id' | 'desconto_geral_centavos'> & { itens: readonly OrderLine[] },
) {
  if (order.itens.length === 0) throw new Refusal(400, 'DADOS_INVALIDOS', 'Adicione pelo menos um item.');
  const itens = order.itens.map((sent) => {
    // A line that was saved before keeps its id, and only a new one gets a random id. Both id and
    // tipo override what formFields yields.
    const line = { ...emptyLine, ...formFields(emptyLine, sent), id: sent.id ?? randomUUID(), tipo: tipoDoItem(sent) };
    return { ...line, total_centavos: lineTotalCentavos(line) };
  });
  // The general discount can't push the total below zero: lines of 5000 and 3000 centavos with a
  // discount of 10000 give 0, not -2000.
  const sum = itens.reduce((total, { total_centavos }) => total + total_centavos, 0);
  return {
    itens,
    cliente_nome: order.cliente_id ? company.get(clientes, order.cliente_id).nome : null,
    valor_total_centavos: Math.max(0, sum - (order.desconto_geral_centavos ?? 0)),
  };
}

/** Orders keep no costs. */
const emptyLine = {
  produto_id: null,
  servico_id: null,
  descricao: '',
  quantidade: 0,
  preco_unitario_centavos: 0,
  desconto_centavos: 0,
  desconto_tipo: 'valor',
  desconto_percentual: null,
} satisfies Partial<ItemOrdemServicoSalvo>;

/**
 * Both the defaults of a new order and the template that formFields gets for openings and changes
 * alike.
 */
const emptyOrder = {
  orcamento_id: null,
  status: 'aberta',
  prioridade: 'media',
  cliente_id: null,
  colaborador_id: null,
  prazo_entrega: null,
  veiculo_nome: null,
  veiculo_placa: null,
  veiculo_cor: null,
  diagnostico: null,
  aparelho_modelo: null,
  aparelho_senha: null,
  aparelho_checklist: null,
  forma_pagamento_id: null,
  parcelas: null,
  desconto_geral_centavos: 0,
  venda_id: null,
  observacoes: null,
  observacoes_internas: null,
  itens: [],
} satisfies Partial<OrdemServico>;
