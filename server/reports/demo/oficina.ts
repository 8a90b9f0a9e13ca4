/*
 * Gives a demo workshop 28 days of sales, each with a fiscal note, and a few shipments to a
 * repairer that have notes without a sale. Every note is first issued in the normal way; the table
 * of states then overwrites those of chosen days. The sold parts are collected along the way and
 * restocked once at the end.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { sellByName, timeOf } from '../../sales/demo/demo-sale.ts';
import { authorize, issueNote } from '../../sales/fiscal/issue-note.ts';
import { draftStandaloneNote } from '../../sales/fiscal/standalone-note.ts';
import { type NotaFiscal, notasFiscais } from '../../sales/records/notas-fiscais.ts';
import type { ItemVenda } from '../../sales/records/vendas.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { restock } from '../../stock/demo/restock.ts';
import { quantityByProduct } from '../../stock/stock-check.ts';

/** A month of notes in every state that the tax authority gives them, and parts that were sent away for repair. */
export function fillNotas({ store, companyId, company }: DemoCompany): void {
  const empresa = store.everything.get(empresas, companyId);
  const at = (daysAgo: number, hour: number) => demoCall(store, companyId, demoOwner, timeOf(daysAgo, hour));

  const sold: ItemVenda[] = [];
  for (let daysAgo = 29; daysAgo > 1; daysAgo--) {
    // The note's type is split off because sellByName takes only the sale itself. The remainder is
    // always a valid index, which is why the cast can rule out undefined. Day 25 gives 25 % 5 = 0,
    // the spark plugs with an nfce.
    const { note, ...sale } = sales[daysAgo % sales.length] as (typeof sales)[number];
    // Hours run from 9 to 16, so a day's sale comes before its shipment at 17:30.
    const call = at(daysAgo, 9 + (daysAgo % 8));
    const venda = sellByName(call, sale);
    sold.push(...venda.itens);
    const { id } = issueNote(call.caller, empresa, venda, note, {}, call.now);
    // Most days have no entry, and their note stays as issueNote left it.
    const state = states[daysAgo];
    if (state) company.update(notasFiscais, id, state);
    for (const shipment of shipments.filter((one) => one.daysAgo === daysAgo)) send(shipment);
  }
  // Dated the morning after the last sale, which the loop makes two days ago.
  restock(at(1, 7), quantityByProduct(sold));

  function send({ daysAgo, returned, operacao, item }: (typeof shipments)[number]): void {
    const draft = draftStandaloneNote(company, empresa, { operacao, destinatario: repairer, itens: [item] });
    const { id } = authorize(company, empresa, draft, timeOf(daysAgo, 17.5).toISOString());
    // `returned` counts days before today, not days away: sent 20 days ago and back 11 days ago
    // means nine days at the repairer. Null leaves the note without a return date.
    if (returned) company.update(notasFiscais, id, { retornado_em: timeOf(returned, 10).toISOString() });
  }
}

/**
 * `as const` keeps each `note` a literal type instead of a plain string. The position in the list
 * decides the day, so adding or moving a sale changes which note each entry of `states` hits.
 */
const sales = [
  { note: 'nfce', basket: { 'Vela de Ignição': 4 }, methods: ['pix'] },
  { note: 'nfse', basket: { 'Troca de óleo': 1 }, methods: ['cartao_debito'], customer: 'Íris Camargo' },
  { note: 'nfce', basket: { 'Óleo de Motor 5W30 1 L': 4, 'Filtro de Óleo': 1 }, methods: ['dinheiro'] },
  {
    note: 'nfe',
    basket: { 'Pastilha de Freio Dianteira': 1 },
    methods: ['cartao_credito'],
    customer: 'Escola Pequeno Jardim Ltda',
  },
  { note: 'nfce', basket: { 'Filtro de Óleo': 2 }, methods: ['cartao_credito'] },
] as const;

/**
 * Spread into each state below except the cancelled one, whose update doesn't touch chave and
 * protocolo.
 */
const withoutKey = { chave: '', protocolo: '' };

/** By the days since the sale; all others are authorised. */
const states: Record<number, Partial<NotaFiscal>> = {
  25: {
    ...withoutKey,
    status: 'rejeitada',
    erro_codigo: '778',
    erro_mensagem: 'Rejeição: Informado NCM inexistente [nItem: 1]',
  },
  17: { status: 'cancelada', motivo_cancelamento: 'O cliente desistiu da compra.' },
  12: { ...withoutKey, status: 'rejeitada', erro_codigo: '204', erro_mensagem: 'Rejeição: Duplicidade de NF-e' },
  4: { ...withoutKey, status: 'pendente' },
  3: { ...withoutKey, status: 'processando' },
  2: { ...withoutKey, status: 'pendente' },
};

const repairer = {
  nome: 'Retífica Campo Belo Ltda',
  documento: '90731846000115',
  ie: '',
  endereco: 'Rua dos Torneiros',
  numero: '77',
  bairro: 'Distrito Industrial',
  cidade: 'Campinas',
  uf: 'SP',
  cep: '13050070',
  telefone: '',
};

/**
 * daysAgo has to lie between 29 and 2, the days that the loop visits; a shipment on another day
 * would never be sent. `returned` has to be smaller than daysAgo, or the goods would be back
 * before they left.
 */
const shipments = [
  {
    daysAgo: 20,
    returned: 11,
    operacao: 'remessa_conserto',
    item: { descricao: 'Cabeçote de motor 1.6', ncm: '84099112', quantidade: 1, valor_unitario_centavos: 185_000 },
  },
  {
    daysAgo: 13,
    returned: null,
    operacao: 'remessa_garantia',
    item: { descricao: 'Vela de Ignição', ncm: '85111000', quantidade: 4, valor_unitario_centavos: 2_990 },
  },
  {
    daysAgo: 5,
    returned: null,
    operacao: 'remessa_conserto',
    item: { descricao: 'Bomba injetora', ncm: '84133030', quantidade: 1, valor_unitario_centavos: 240_000 },
  },
] as const;
