import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../api-client.ts';
import { deleteRecord } from '../delete-record.ts';
import { pathSegment } from '../path-segment.ts';
import { getStoredUser, type StoredUser } from './session.ts';
import { type NewSession, storeUser } from './session-store.ts';

/** A device on which the account is logged in. */
export interface SessaoDispositivo {
  dispositivo_id: string;
  /** "mobile", "tablet"; anything else is a computer. */
  tipo_dispositivo: string;
  nome_dispositivo: string;
  ultima_atividade: string;
}

type ProfileFields = Partial<Pick<StoredUser, 'nome' | 'sobrenome' | 'email'>>;
type PasswordFields = { senhaAtual: string; novaSenha: string };

/** Asked for once per login, whatever comes of it. */
export const authUserQuery = queryOptions({
  queryKey: ['authUser'],
  queryFn: () => buscarUsuarioAutenticado(),
  staleTime: Infinity,
  retry: false,
  retryOnMount: false,
  refetchOnWindowFocus: false,
  refetchOnReconnect: false,
});

/** Whose the login is: the one that runs here, or another. */
export async function buscarUsuarioAutenticado(login?: NewSession): Promise<StoredUser> {
  const asLogin = login && { Authorization: `Bearer ${login.token}`, 'x-company-id': login.companyId ?? '' };
  return (await apiClient.get<StoredUser>('auth/user', { headers: asLogin })).data;
}

export async function alterarDadosUsuario(fields: ProfileFields | PasswordFields): Promise<void> {
  await apiClient.post('auth/alterar-dados', fields);
  const user = getStoredUser();
  if (user && !('novaSenha' in fields)) storeUser({ ...user, ...fields });
}

export const sessoesQuery = queryOptions({ queryKey: ['sessoes'], queryFn: listarSessoes });

export async function listarSessoes(): Promise<SessaoDispositivo[]> {
  return (await apiClient.get<SessaoDispositivo[]>('auth/sessions')).data;
}

export async function encerrarSessao(dispositivoId: string): Promise<void> {
  await deleteRecord(`auth/sessions/${pathSegment(dispositivoId)}`);
}

export async function encerrarTodasSessoes(): Promise<void> {
  await apiClient.delete('auth/sessions');
}

export async function excluirConta(): Promise<unknown> {
  return (await apiClient.delete('auth/conta')).data;
}
