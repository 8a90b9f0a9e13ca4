import { randomUUID } from 'node:crypto';
import { cardNumberFromCode } from '../../src/renderer/comandas/card-number-rules.ts';
import { formFields } from '../frame/form-fields.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import type { ComandaHeaderBody, OpeningBody } from './comanda-bodies.ts';
import { cartoesComanda } from './records/cartoes-comanda.ts';
import { type Comanda, comandas, newComanda } from './records/comandas.ts';
import { type Mesa, mesas } from './records/mesas.ts';

/** What a station opened without a connection is open, whatever stands against it. */
export function openComanda(call: LoggedInCall, form: OpeningBody): Comanda {
  const { caller, company, now } = call;
  if (form.mesa_id && !form.criado_em_offline) demandRoom(company, company.get(mesas, form.mesa_id));
  const code = form.cartao_codigo?.trim() || form.cartao_codigo_barras?.trim();
  if (code && !form.criado_em_offline && openComandaOnCard(company, code)) {
    throw new Refusal(409, 'CARTAO_EM_USO', 'Este cartão já possui uma comanda aberta.');
  }

  const next = company.nextNumber(comandas, 'numero_ordem');
  const comanda = company.insert(comandas, {
    ...newComanda({
      numero: form.numero || String(next).padStart(4, '0'),
      mesa_id: form.mesa_id || null,
      usuario_id: caller.ownerId,
      responsavel_comanda_id: caller.author.id,
      cartao_comanda_id: code ? cardOf(call, code) : null,
      data_abertura: now,
      ...comandaFields(form),
    }),
    id: form.id || form.offline_id,
    offline_id: form.offline_id ?? null,
  });
  refreshOccupancy(company, comanda.mesa_id);
  return comanda;
}

/** What was ordered on a comanda that another station closed meanwhile, one of them without a connection, stands on another one. */
export function openComandaInstead(call: LoggedInCall, closed: Comanda): Comanda {
  const opened = comandaInstead(call.company, closed.id);
  if (opened) return opened;
  const { mesa_id, cliente_id, cliente_nome, cliente_cpf, cliente_telefone, tipo_comanda, responsavel_comanda_id } =
    closed;
  const customer = { cliente_id, cliente_nome, cliente_cpf, cliente_telefone };
  const observacoes = `Pedido que ficou fora da conta da comanda ${closed.numero}.`;
  const form = { ...customer, mesa_id, tipo_comanda, observacoes, id: randomUUID() };
  const { id } = openComanda(call, { ...form, offline_id: insteadOf(closed.id), criado_em_offline: call.now });
  return call.company.update(comandas, id, { responsavel_comanda_id });
}

export function comandaInstead(company: Records, closedId: string): Comanda | undefined {
  return company.first(comandas, { where: { offline_id: insteadOf(closedId), status: 'aberta' } });
}

function insteadOf(closedId: string): string {
  return `depois:${closedId}`;
}

/** The fields of its header that a form sets. */
export function comandaFields(form: ComandaHeaderBody): Partial<Comanda> {
  return formFields(
    {
      cliente_id: null,
      cliente_nome: null,
      cliente_cpf: null,
      cliente_telefone: null,
      observacoes: null,
      checkin_previsto: null,
      checkout_previsto: null,
      tipo_comanda: null,
    },
    form,
  );
}

/** Its card, registered when the code is new. */
export function cardOf({ caller, company }: LoggedInCall, codigo_barras: string): string {
  const known = company.first(cartoesComanda, { where: { codigo_barras } });
  if (known) return known.id;
  const numero = cardNumberFromCode(codigo_barras);
  const card = { numero, codigo_barras, token_publico: null, usuario_id: caller.ownerId, ativo: true };
  return company.insert(cartoesComanda, card).id;
}

export function openComandaOnCard(company: Records, codigo_barras: string): Comanda | undefined {
  const card = company.first(cartoesComanda, { where: { codigo_barras } });
  return card && company.first(comandas, { where: { status: 'aberta', cartao_comanda_id: card.id } });
}

/** For a new comanda. Friends who sit together are moved to a full table, too. */
function demandRoom(company: Records, mesa: Mesa): void {
  demandTableInUse(mesa);
  if (openComandasOn(company, mesa.id) < mesa.capacidade) return;
  throw new Refusal(409, 'MESA_LOTADA', 'Mesa já atingiu a capacidade máxima de comandas.');
}

export function demandTableInUse({ excluido, status }: Mesa): void {
  if (excluido) throw new Refusal(404, 'NAO_ENCONTRADO', 'Mesa não encontrada.');
  if (status === 'manutencao') throw new Refusal(409, 'MESA_EM_MANUTENCAO', 'Mesa está em manutenção.');
}

export function openComandasOn(company: Records, mesa_id: string): number {
  return company.count(comandas, { where: { mesa_id, status: 'aberta' } });
}

/** A table is taken as long as a comanda is open on it. */
export function refreshOccupancy(company: Records, ...tables: (string | null)[]): void {
  for (const id of tables) {
    if (!id || !company.find(mesas, id)) continue;
    company.update(mesas, id, { status: openComandasOn(company, id) > 0 ? 'ocupada' : 'livre' });
  }
}
