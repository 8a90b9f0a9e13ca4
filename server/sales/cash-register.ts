import { type CaixaScope, type ModoCaixa, movimentosDoCaixa } from '../../src/renderer/data/caixa/caixa-scope.ts';
import { resolveCaixaStatus } from '../../src/renderer/data/caixa/caixa-status.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall, OfflineMarks } from '../frame/resource.ts';
import { ownCompany } from '../settings/own-company.ts';
import { type MovimentoCaixa, movimentosCaixa } from './records/movimentos-caixa.ts';

/**
 * The company's register or, where each member of the staff has one, the caller's unless another is asked for: null is the
 * owner's. With its movements, oldest first.
 */
export function cashRegisterOf(
  call: LoggedInCall,
  colaboradorId: string | null = call.caller.author.colaborador_id ?? null,
  modo: ModoCaixa = ownCompany(call).modo_caixa,
) {
  const { caller, company } = call;
  const scope: CaixaScope = {
    companyId: String(company.companyId),
    modo,
    usuarioId: caller.ownerId,
    colaboradorId,
  };
  return { scope, movimentos: movimentosDoCaixa(company.list(movimentosCaixa), scope) };
}

/** The one that a past time is seen by: the mode is that of the company's last opening up to then, whoever made it. */
export function cashRegisterUntil(call: LoggedInCall, end: string | undefined, colaboradorId?: string | null) {
  const where = { tipo: 'abertura', criado_em: { to: end } } as const;
  const opening = call.company.first(movimentosCaixa, { where, sort: '-criado_em' });
  return cashRegisterOf(call, colaboradorId, opening?.modo_caixa);
}

export type CashRegister = ReturnType<typeof cashRegisterOf>;

/** A shift that is under way. */
export interface OpenShift {
  /** ISO. */
  since: string;
  /** Whose money it counts; null for everybody's. */
  responsavelId: string | null;
}

/** The shift in which the call happens or, where each member of the staff has a register, the one that another has open. */
export function openShiftOf(
  call: LoggedInCall,
  { id, colaborador_id = null }: { id: string; colaborador_id?: string | null } = call.caller.author,
): OpenShift | null {
  const { scope, movimentos } = cashRegisterOf(call, colaborador_id);
  const last = movimentos.findLast(
    ({ tipo, criado_em }) => (tipo === 'abertura' || tipo === 'fechamento') && criado_em <= call.now,
  );
  if (last?.tipo !== 'abertura') return null;
  return { since: last.criado_em, responsavelId: scope.modo === 'colaborador' ? id : null };
}

/**
 * Money that is taken at the shop needs an open register, unless a station took it without a connection and only tells of it. So
 * does store credit that is paid out.
 */
export function demandOpenRegister(call: LoggedInCall & { body?: unknown }, purpose: string): void {
  const { criado_em_offline } = (call.body ?? {}) as OfflineMarks;
  if (criado_em_offline || resolveCaixaStatus(cashRegisterOf(call).movimentos).status === 'aberto') return;
  throw new Refusal(409, 'CAIXA_FECHADO', `Abra o caixa antes de ${purpose}.`);
}

/**
 * Money that was taken without a connection, after somebody else had closed the register, would lie between two shifts and in
 * nobody's closing: the closed shift lasts until then.
 */
export function countInShift(call: LoggedInCall & { body: OfflineMarks }): void {
  if (!call.body.criado_em_offline) return;
  const { company, now } = call;
  const { movimentos } = cashRegisterUntil(call, now);
  const last = movimentos.findLast(
    ({ tipo, criado_em }) => (tipo === 'abertura' || tipo === 'fechamento') && criado_em <= now,
  );
  if (last?.tipo !== 'fechamento') return;
  company.remove(movimentosCaixa, last.id);
  const criado_em = new Date(Date.parse(now) + 1).toISOString();
  company.insert(movimentosCaixa, { ...last, criado_em, atualizado_em: new Date().toISOString() });
}

/**
 * A station closed the register without a connection and opened it again, while the others went on with it until their own
 * closing: theirs is one shift, in which the opening only adds cash.
 */
export function isClosedNextAfter({ now }: LoggedInCall, { movimentos }: CashRegister): boolean {
  const next = movimentos.find(
    ({ tipo, criado_em }) => (tipo === 'abertura' || tipo === 'fechamento') && criado_em > now,
  );
  return next?.tipo === 'fechamento';
}

/**
 * Cash that is put into the open register or, below zero, taken out; null while it is closed. A part of what a customer gets back
 * may not have been cash.
 */
export function moveDrawer(
  call: LoggedInCall,
  centavos: number,
  observacoes: string,
  em_outras_formas_centavos = 0,
): MovimentoCaixa | null {
  const { caller, company } = call;
  if (centavos === 0 || !openShiftOf(call)) return null;
  const { scope } = cashRegisterOf(call);
  return company.insert(movimentosCaixa, {
    tipo: centavos > 0 ? 'entrada' : 'saida',
    valor: Math.abs(centavos) / 100,
    observacoes,
    usuario_id: caller.ownerId,
    responsavel_criacao_id: caller.author.id,
    colaborador_id: scope.modo === 'colaborador' ? scope.colaboradorId : null,
    continuar_uso_date: null,
    ...(em_outras_formas_centavos > 0 && { em_outras_formas_centavos }),
  });
}
