import { getDesktopBridge } from '../desktop-bridge.ts';
import { getCompanyId, getStoredUser, getToken } from './session.ts';

/** Whether this machine still holds what the stored login needs to work without a connection. */
export async function hasOfflineSessionData(): Promise<boolean> {
  const bridge = getDesktopBridge();
  if (!bridge || !getToken()) return true;
  const userId = getStoredUser()?.id;
  const companyId = getCompanyId();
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
