import { createHash, randomBytes } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { type Cliente, clientes } from '../customers/records/clientes.ts';
import { Refusal } from '../frame/refusal.ts';
import type { Loja } from './loja.ts';
import { sessoesDelivery } from './records/contas-delivery.ts';

const DAYS_VALID = 90;
const DAY = 24 * 60 * 60 * 1000;

/** A token for one customer of one store; it opens nothing else. */
export function openCustomerSession({ company }: Loja, cliente_id: string): string {
  const token = randomBytes(32).toString('base64url');
  const expira_em = new Date(Date.now() + DAYS_VALID * DAY).toISOString();
  company.insert(sessoesDelivery, { id: sessionId(token), cliente_id, expira_em });
  return token;
}

/** The customer who calls; refuses a token that is over or another store's. */
export function customerOf({ company }: Loja, request: FastifyRequest): Cliente {
  const sessao = company.find(sessoesDelivery, sessionId(tokenOf(request)));
  const cliente = sessao && company.find(clientes, sessao.cliente_id);
  if (!cliente || cliente.excluido || sessao.expira_em < new Date().toISOString()) {
    throw new Refusal(401, 'CLIENTE_NAO_IDENTIFICADO', 'Sua sessão terminou. Entre de novo na sua conta.');
  }
  return cliente;
}

export function closeCustomerSession({ company }: Loja, request: FastifyRequest): void {
  const id = sessionId(tokenOf(request));
  if (company.find(sessoesDelivery, id)) company.remove(sessoesDelivery, id);
}

/** After a new password only those who know it go on. */
export function closeAllSessions({ company }: Loja, cliente_id: string): void {
  for (const { id } of company.list(sessoesDelivery, { where: { cliente_id } })) company.remove(sessoesDelivery, id);
}

function tokenOf({ headers }: FastifyRequest): string {
  return headers.authorization?.replace(/^Bearer /i, '') ?? '';
}

function sessionId(token: string): string {
  return createHash('sha256').update(token).digest('hex');
}
