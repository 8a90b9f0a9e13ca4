import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { newId } from '../../new-id.ts';
import { findById, readTableSafe } from '../local-rows.ts';
import { readPreparationSettings } from '../preparo/preparation-settings.ts';
import type { AnswerMirror } from './answer-mirror.ts';
import { mirrorRecord } from './records.ts';

export const mirrorPreparationSettings: AnswerMirror = async ({ bridge, companyId, response, payload }) => {
  const stored = await readPreparationSettings(bridge, companyId);
  const now = new Date().toISOString();
  const settings = {
    id: response.id ?? stored.id ?? newId(),
    empresa_id: response.empresa_id ?? companyId,
    iniciar_preparo_automatico:
      response.iniciar_preparo_automatico ?? payload.iniciar_preparo_automatico ?? stored.iniciar_preparo_automatico,
    modo_impressao_pedido:
      response.modo_impressao_pedido ?? payload.modo_impressao_pedido ?? stored.modo_impressao_pedido,
    criado_em: response.criado_em ?? stored.criado_em ?? now,
    atualizado_em: response.atualizado_em ?? now,
  };
  await bridge.saveOfflineTables({ companyId, tables: { itens_preparo_configuracoes: [settings] } });
};

/**
 * The reservation stands in the print log, which the answer names. Another station's counts as printed here, however long the
 * line is down: that one repeats a failed print itself.
 */
export const mirrorAutoPrintReservation: AnswerMirror = async (answer) => {
  const { bridge, companyId, response } = answer;
  const reservation = (response.historico ?? {}) as OfflineRow;
  const isHeld = response.reservado === false && reservation.status !== 'sucesso';
  const known = isHeld ? await readTableSafe(bridge, printLog, companyId, { id: [reservation.id] }) : [];
  // It is this station's own, or was kept so before.
  if (findById(known, reservation.id)) return;
  await mirrorRecord(printLog)({ ...answer, response: isHeld ? { ...reservation, status: 'sucesso' } : reservation });
};

const printLog = 'impressao_documentos_historico';
