import { newId } from '../new-id.ts';
import { getSessionIdentity } from '../session/session.ts';
import type { OfflineBody } from './offline-handler.ts';

/** What every record made without a connection begins with. Its `offline_id` has to reach the queued payload. */
export function newRecord(companyId: string, { offline_id }: OfflineBody) {
  const { usuarioId, loggedUserId } = getSessionIdentity();
  const id = offline_id || newId();
  const now = new Date().toISOString();
  return {
    id,
    offline_id: id,
    usuario_id: usuarioId,
    empresa_id: companyId,
    responsavel_criacao_id: loggedUserId,
    criado_em: now,
    atualizado_em: now,
  };
}
