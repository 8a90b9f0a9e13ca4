import { getDesktopBridge } from '../desktop-bridge.ts';
import { getStoredUser } from './session.ts';
import { getLoginDeviceId } from './station-id.ts';

interface AccountChange {
  /** The new one. */
  password?: string;
  formerEmail?: string | null;
}

/** After a change of the account: the host lets the user in, and logs in again, with what the server now takes. */
export async function renewOfflineLogin({ password, formerEmail }: AccountChange): Promise<void> {
  const bridge = getDesktopBridge();
  const user = getStoredUser();
  if (!bridge || !user) return;

  const kept = await bridge.getCredenciaisReconexao({ userId: user.id });
  const loggedInByEmail = kept?.identifier === formerEmail?.trim().toLowerCase();
  const identifier = (kept && (loggedInByEmail ? user.email : kept.identifier)) || user.nome_usuario || user.email;
  const validPassword = password ?? kept?.password;
  if (!identifier || !validPassword) return;
  await bridge.seedOfflineLogin({ identifier, password: validPassword, user, deviceId: getLoginDeviceId() });
}
