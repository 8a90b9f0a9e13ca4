import { apiClient } from '../api-client.ts';
import { keepText, readKeptRecord } from '../browser-memory.ts';
import { isServerRefusal } from '../network-failure.ts';
import type { LoginResponse } from './login-response.ts';
import { getCompanyId, getStoredUser } from './session.ts';

const STORAGE_KEY = 'empresaEscolhidaOffline';

/** A company chosen without a connection, which the server has not heard of. */
interface UntoldCompany {
  userId: string;
  companyId: string;
  /** The one that the server remembers, unless the user has chosen elsewhere since. */
  before: string;
}

/** Called before the chosen company takes the place of the open one. */
export function keepUntoldCompany(companyId: string): void {
  const untold: UntoldCompany = {
    userId: String(getStoredUser()?.id),
    companyId,
    before: read()?.before ?? getCompanyId(),
  };
  keepText('localStorage', STORAGE_KEY, JSON.stringify(untold));
}

export function forgetUntoldCompany(): void {
  keepText('localStorage', STORAGE_KEY, '');
}

/** With the server back, unless another company is open by now. */
export async function tellUntoldCompany(): Promise<void> {
  const untold = read();
  if (!untold) return;
  const isOpen = untold.companyId === getCompanyId() && untold.userId === String(getStoredUser()?.id);
  try {
    if (isOpen) await apiClient.post('auth/salvar-ultima-empresa', { empresa_id: untold.companyId });
    if (read()?.companyId === untold.companyId) forgetUntoldCompany();
  } catch (error) {
    if (isServerRefusal(error)) forgetUntoldCompany();
  }
}

/** What a login opens in place of the server's choice, which is older. */
export function companyChosenOffline({ usuario, empresas, ultima_empresa_id }: LoginResponse): string | undefined {
  const untold = read();
  const isLatest = untold?.userId === String(usuario.id) && untold.before === ultima_empresa_id;
  return isLatest && empresas?.some(({ id }) => id === untold.companyId) ? untold.companyId : undefined;
}

function read(): UntoldCompany | undefined {
  return readKeptRecord('localStorage', STORAGE_KEY) as UntoldCompany | undefined;
}
