import { buildWebSocketUrl } from '../../data/server-address.ts';
import { getCompanyId, getToken } from '../../data/session/session.ts';

/** Of a live channel of the company that the user works in here; null without one. */
export function companySocketUrl(channel: 'preparo' | 'delivery' | 'agendamentos'): string | null {
  const token = getToken();
  const empresaId = getCompanyId();
  if (!token || !empresaId) return null;
  return buildWebSocketUrl(`/api/${channel}/ws?${new URLSearchParams({ token, empresaId })}`);
}
