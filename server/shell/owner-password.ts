import type { Caller } from '../frame/caller.ts';
import { passwordMatches } from '../frame/password.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { LoginAttempts } from './login-attempts.ts';
import { acessos } from './records/acessos.ts';

const attempts = new LoginAttempts();

/** For what staff may do only with the owner beside them. */
export function demandOwnerPassword(everything: Records, { ownerId, account }: Caller, senha: unknown): void {
  attempts.demandRoom(account.id);
  if (passwordMatches(String(senha ?? ''), everything.get(acessos, ownerId).senha)) {
    attempts.succeeded(account.id);
    return;
  }
  // A call without a password guesses nothing.
  if (senha) attempts.failed(account.id);
  throw new Refusal(403, 'SENHA_INCORRETA', 'Senha do proprietário incorreta.');
}

export interface OwnerConsent {
  senha_proprietario: string;
}
