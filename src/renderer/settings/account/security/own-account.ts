/*
 * Changes the user's own data in two steps, first on the server and then in the offline login. A
 * refused server call rejects the whole save; a failed renewal only shows a toast, so the caller
 * still sees a success.
 */
import { queryClient } from '../../../data/query-client.ts';
import { alterarDadosUsuario, authUserQuery } from '../../../data/session/account.ts';
import { renewOfflineLogin } from '../../../data/session/renew-offline-login.ts';
import type { StoredUser } from '../../../data/session/session.ts';
import { toast } from '../../../shell/ui/toast.ts';

export interface Profile {
  nome: string;
  sobrenome: string;
  email: string;
}

export async function saveOwnProfile(user: StoredUser, profile: Profile): Promise<void> {
  await alterarDadosUsuario(profile);
  queryClient.setQueryData(authUserQuery.queryKey, { ...user, ...profile });
  // The renewal takes the email from before the change, so user must still be the old one.
  await renewOfflineLogin({ formerEmail: user.email }).catch(tellStaleLogin);
}

export async function changeOwnPassword(senhaAtual: string, novaSenha: string): Promise<void> {
  await alterarDadosUsuario({ senhaAtual, novaSenha });
  await renewOfflineLogin({ password: novaSenha }).catch(tellStaleLogin);
}

/** The server has taken the change, so this is no failed save. */
function tellStaleLogin(): void {
  toast.error('Atenção', 'Saia e entre novamente para atualizar o login offline deste computador.');
}
