/*
 * Counts failures per login in memory, so a restart forgets them. Callers ask demandRoom before
 * checking a password, then report failed or succeeded.
 */
import { Refusal } from '../frame/refusal.ts';

const ALLOWED = 10;
const PAUSE = 5 * 60 * 1000;

/** After ten wrong passwords in a row a login has to wait. */
export class LoginAttempts {
  readonly #failures = new Map<string, { count: number; last: number }>();

  demandRoom(login: string): void {
    const failures = this.#failures.get(login);
    if (!failures || failures.count < ALLOWED) return;
    // Measured from the last failure; once it has passed, the count starts again from zero.
    if (Date.now() - failures.last > PAUSE) this.#failures.delete(login);
    else throw new Refusal(429, 'MUITAS_TENTATIVAS', 'Muitas tentativas. Aguarde 5 minutos e tente novamente.');
  }

  failed(login: string): void {
    this.#failures.set(login, { count: (this.#failures.get(login)?.count ?? 0) + 1, last: Date.now() });
  }

  succeeded(login: string): void {
    this.#failures.delete(login);
  }
}
