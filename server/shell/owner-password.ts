import type { Caller } from '../frame/caller.ts';
import { passwordMatches } from '../frame/password.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { acessos } from './records/acessos.ts';

/** For what staff may do only with the owner beside them. */
export function demandOwnerPassword(everything: Records, { ownerId }: Pick<Caller, 'ownerId'>, senha: unknown): void {
  if (passwordMatches(String(senha ?? ''), everything.get(acessos, ownerId).senha)) return;
  throw new Refusal(403, 'SENHA_INCORRETA', 'Senha do proprietário incorreta.');
}

export interface OwnerConsent {
  senha_proprietario: string;
}
