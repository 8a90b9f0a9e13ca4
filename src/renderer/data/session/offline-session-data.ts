import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { getDesktopBridge } from '../desktop-bridge.ts';
import { lastWarmUpKey, readConfigLocal } from '../sync/sync-markers.ts';
import { getCompanyId, getStoredUser, getToken } from './session.ts';

/** Whether this machine still holds what the stored login needs to work without a connection. */
export async function hasOfflineSessionData(): Promise<boolean> {
  const bridge = getDesktopBridge();
  if (!bridge || !getToken()) return true;
  return mayWorkIn(bridge, getCompanyId());
}

/** Whether the user can change to this company without a connection: its data was loaded here before. */
export async function canOpenOffline(companyId: string): Promise<boolean> {
  const bridge = getDesktopBridge();
  if (!bridge || !(await mayWorkIn(bridge, companyId))) return false;
  return (await readConfigLocal(lastWarmUpKey(companyId))) !== null;
}

async function mayWorkIn(bridge: TolvarinBridge, companyId: string): Promise<boolean> {
  const userId = getStoredUser()?.id;
  if (!userId || !companyId) return false;
  try {
    const companies = await bridge.listOfflineCompanies(userId);
    if (!companies.some(({ id }) => id === companyId)) return false;
    const { menus, permissoes } = await bridge.getUserMenus({ userId, companyId });
    return menus.length > 0 || permissoes.length > 0;
  } catch {
    return false;
  }
}
