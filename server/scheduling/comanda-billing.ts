/*
 * Turns the lines of an appointment's comanda into a sale, and takes that sale back when the
 * comanda goes. Billing reads the lines, checks them against the payments, records the sale and
 * then ties the appointment to it through venda_id. That field is the mark of a billed comanda: it
 * blocks a second billing, leaves the comanda out of the open totals and tells the cancelling
 * which sale to undo. Lines and appointments keep prices in reais, while sums are made in
 * centavos.
 */
import { randomUUID } from 'node:crypto';
import { soldAmounts } from '../../src/renderer/comandas/goods-taken-rules.ts';
import { groupById } from '../../src/renderer/data/group-by-id.ts';
import { toCentavos } from '../../src/renderer/data/money.ts';
import { isPixOnline } from '../../src/renderer/data/payment-codes.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { servicos } from '../products/records/servicos.ts';
import { demandOpenRegister } from '../sales/cash-register.ts';
import { clearNotes } from '../sales/fiscal/issued-notes.ts';
import { type ItemVenda, newItemVenda, type Venda, vendas } from '../sales/records/vendas.ts';
import { recordSale } from '../sales/sale-recording.ts';
import { cancelSale } from '../sales/sale-undoing.ts';
import { type Agendamento, agendamentos } from './records/agendamentos.ts';
import { type ItemAgendamento, itensAgendamento } from './records/itens-agendamento.ts';
import { reopenAppointment } from './reopen-appointment.ts';

export interface ComandaPayment {
  metodo: string;
  valor_centavos: number;
  troco_centavos?: number;
  recebido_centavos?: number;
  parcelas?: number;
  prazo_pagamento?: string;
  cliente_id?: string;
}

/**
 * Sorted by "ordem", which is also the order in which the lines reach the sale.
 */
export function linesOf(company: Records, { id }: Agendamento): ItemAgendamento[] {
  return company.list(itensAgendamento, { where: { agendamento_id: id }, sort: 'ordem' });
}

/**
 * The unit price becomes centavos before it is multiplied, so no fraction of a reais sum adds up:
 * 10.50 three times is 1050 * 3 = 3150.
 */
export function lineCentavos({ quantidade, valor_unitario }: ItemAgendamento): number {
  return toCentavos(valor_unitario) * quantidade;
}

/** What open comandas come to so far, in reais, by id. One without lines has only the price of its appointment. */
export function openComandaTotals(company: Records, listed: readonly Agendamento[]): Map<string, number> {
  // Billed comandas yield an empty list here and so drop out. A comanda without lines gets no
  // entry in the map either, and the reader of the map must fall back on the appointment's price.
  const agendamento_id = listed.flatMap(({ id, venda_id }) => (venda_id ? [] : id));
  const lines = groupById(company.list(itensAgendamento, { where: { agendamento_id } }), (line) => line.agendamento_id);
  return new Map([...lines].map(([id, own]) => [id, totalCentavosOf(own) / 100]));
}

/** Whoever takes an appointment over earns for its service, also when the comanda names the member before. */
export function handOverService(company: Records, before: Agendamento, colaborador_id: string): void {
  // "before" has to be the appointment as it was before the change, since its old member and
  // service pick the lines. Lines of other services, or credited to somebody else, keep their
  // member.
  for (const line of linesOf(company, before)) {
    const isOwnService = line.tipo_item === 'servico' && line.referencia_id === before.servico_id;
    if (isOwnService && line.colaborador_id === before.colaborador_id) {
      company.update(itensAgendamento, line.id, { colaborador_id });
    }
  }
}

export function totalCentavosOf(lines: readonly ItemAgendamento[]): number {
  return lines.reduce((sum, line) => sum + lineCentavos(line), 0);
}

/** Makes a sale of the comanda, paid in full. The stock was asked when its products were added. */
export function billComanda(call: LoggedInCall, agendamento: Agendamento, pagamentos: ComandaPayment[]): Venda {
  const { company } = call;
  const lines = linesOf(company, agendamento);
  const total_centavos = totalCentavosOf(lines);
  if (agendamento.venda_id) throw new Refusal(409, 'COMANDA_FATURADA', 'Esta comanda já foi faturada.');
  if (lines.length === 0) throw new Refusal(409, 'COMANDA_VAZIA', 'Comanda não possui itens.');
  // True for an empty list too. With a total above zero the sum below refuses that case, and a
  // comanda that comes to zero may be billed without payments.
  const isPaidOnline = pagamentos.every(({ metodo }) => isPixOnline(metodo));
  if (total_centavos > 0 && !isPaidOnline) demandOpenRegister(call, 'fechar a comanda');
  // Both sides are in centavos and must match exactly. Change given to the customer is a field of
  // its own and doesn't count here.
  if (pagamentos.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0) !== total_centavos) {
    throw new Refusal(409, 'PAGAMENTO_INCORRETO', 'Os pagamentos não correspondem ao total da comanda.');
  }
  const venda = recordSale(call, {
    agendamento_id: agendamento.id,
    cliente_id: payingCustomer(pagamentos) ?? agendamento.cliente_id,
    nome_consumidor: agendamento.cliente_nome,
    total_centavos,
    itens: lines.map((line) => soldItem(company, line)),
    pagamentos: pagamentos.map((payment) => ({ troco_centavos: 0, ...payment })),
    madeOffline: false,
  });
  // This comes after the sale because it needs its id. The price of the appointment becomes what
  // was really billed, in reais again: 5400 is stored as 54.
  company.update(agendamentos, agendamento.id, {
    status: 'concluido',
    venda_id: venda.id,
    valor: total_centavos / 100,
  });
  return venda;
}

/** The appointment can be billed again then, also when its sale was undone before. */
export function cancelComandaSale(call: LoggedInCall, agendamento: Agendamento): void {
  if (!agendamento.venda_id) return;
  const venda = call.company.find(vendas, agendamento.venda_id);
  // A sale that is gone or no longer "concluida" has nothing left to cancel, so the appointment
  // alone is reopened.
  if (venda?.status === 'concluida') {
    clearNotes(call, venda);
    cancelSale(call, venda, 'Comanda do agendamento excluída.');
  } else reopenAppointment(call.company, agendamento);
}

export function removeComandaLines(company: Records, agendamento: Agendamento): void {
  for (const { id } of linesOf(company, agendamento)) company.remove(itensAgendamento, id);
}

/** Who owes it, or whose store credit pays for it. */
function payingCustomer(pagamentos: ComandaPayment[]): string | undefined {
  return pagamentos.find(({ metodo, cliente_id }) => cliente_id && (metodo === 'prazo' || metodo === 'pre_pago'))
    ?.cliente_id;
}

/**
 * The description and price come from the line as it was written down, and the service is looked
 * up just for its tax code. A service that can't be found leaves that code null.
 */
function soldItem(company: Records, line: ItemAgendamento): ItemVenda {
  const { tipo_item, referencia_id, descricao_snapshot, quantidade, peso_kg, valor_unitario, colaborador_id } = line;
  const servico = tipo_item === 'servico' && referencia_id ? company.find(servicos, referencia_id) : undefined;
  return newItemVenda({
    id: randomUUID(),
    produto_id: tipo_item === 'produto' ? referencia_id : null,
    servico_id: tipo_item === 'servico' ? referencia_id : null,
    codigo_tributacao_nacional: servico?.codigo_tributacao_nacional ?? null,
    descricao: descricao_snapshot,
    ...soldAmounts({
      ...{ quantidade, peso_kg },
      valor_unitario_centavos: toCentavos(valor_unitario),
      total_centavos: lineCentavos(line),
    }),
    colaborador_id,
  });
}
