import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { newId } from '../../new-id.ts';
import { getSessionIdentity } from '../../session/session.ts';

/** Keeps how a comanda stood when it was opened or closed. */
export function comandaHistoryRow(acao: 'aberta' | 'fechada', comanda: OfflineRow) {
  return {
    id: newId(),
    comanda_id: comanda.id,
    acao,
    dados_anteriores: null,
    dados_novos: comanda,
    usuario_id: getSessionIdentity().usuarioId || null,
    empresa_id: comanda.empresa_id,
    criado_em: comanda.atualizado_em,
  };
}
