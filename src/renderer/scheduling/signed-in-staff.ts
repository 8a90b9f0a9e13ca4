import { getSessionIdentity } from '../data/session/session.ts';

/** The member of staff who is logged in; null for the owner. */
export function signedInStaffId(): string | null {
  const { user, colaboradorId, loggedUserId } = getSessionIdentity();
  return user?.papel === 'colaborador' ? (colaboradorId ?? loggedUserId) : null;
}
