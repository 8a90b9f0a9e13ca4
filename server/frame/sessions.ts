import { randomBytes, randomUUID } from 'node:crypto';
import { type Account, findAccount } from '../shell/accounts.ts';
import { chaves } from '../shell/records/chaves.ts';
import { sessoes } from '../shell/records/sessoes.ts';
import { Caller } from './caller.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';
import { readToken, signToken } from './token.ts';

const MINUTE = 60 * 1000;
/** A board that asks the server all the time thus never loses its login in the middle of the service. */
const LONGEST_SILENCE = 7 * 24 * 60 * MINUTE;

/** One session per user and device; the token names it, so that ending the session ends the token. */
export class Sessions {
  readonly #store: Store;
  readonly #key: string;

  constructor(store: Store) {
    this.#store = store;
    const { everything } = store;
    const key = everything.find(chaves, 'sessao') ?? everything.insert(chaves, { id: 'sessao', valor: newKey() });
    this.#key = key.valor;
  }

  open(account: Account, device: { id?: string; agente?: string }): { token: string; deviceId: string } {
    const { everything } = this.#store;
    const deviceId = device.id || randomUUID();
    const known = everything.first(sessoes, { where: { conta_id: account.id, dispositivo_id: deviceId } });
    const seen = { agente: device.agente ?? '', ultima_atividade: new Date().toISOString() };
    const { id } = known
      ? everything.update(sessoes, known.id, seen)
      : everything.insert(sessoes, { conta_id: account.id, dispositivo_id: deviceId, ...seen });
    return { token: signToken(id, this.#key), deviceId };
  }

  /** Who calls with this token; refuses with the codes by which the interface ends its session. */
  callerOf(token: string | undefined, companyId: string | undefined, authorId?: string): Caller {
    if (!token) throw new Refusal(401, 'TOKEN_NAO_FORNECIDO', 'Faça login para continuar.');
    const sessionId = readToken(token, this.#key);
    if (!sessionId) throw new Refusal(401, 'TOKEN_INVALIDO', 'Sessão inválida. Faça login novamente.');

    const { everything } = this.#store;
    const sessao = everything.find(sessoes, sessionId);
    const account = sessao && findAccount(everything, { id: sessao.conta_id });
    if (!sessao || !account?.ativo || account.bloqueado) {
      throw new Refusal(401, 'TOKEN_NAO_CONFERE', 'Esta sessão foi encerrada. Faça login novamente.');
    }
    const silence = Date.now() - Date.parse(sessao.ultima_atividade);
    if (silence > LONGEST_SILENCE) throw new Refusal(401, 'TOKEN_EXPIRADO', 'Sessão expirada. Faça login novamente.');
    if (silence > MINUTE) {
      everything.update(sessoes, sessao.id, { ultima_atividade: new Date().toISOString() });
    }
    return new Caller(this.#store, account, sessao, companyId, authorId);
  }
}

function newKey(): string {
  return randomBytes(32).toString('base64url');
}
