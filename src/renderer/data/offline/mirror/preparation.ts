import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { readPreparationSettings } from '../preparo/preparation-settings.ts';
import type { AnswerMirror } from './answer-mirror.ts';
import { mirrorRecord } from './records.ts';

export const mirrorPreparationSettings: AnswerMirror = async ({ bridge, companyId, response, payload }) => {
  const stored = await readPreparationSettings(bridge, companyId);
  const now = new Date().toISOString();
  const settings = {
    id: response.id ?? stored.id ?? crypto.randomUUID(),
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

/** The reservation stands in the print log, which the answer names. */
export const mirrorAutoPrintReservation: AnswerMirror = (answer) =>
  mirrorRecord('impressao_documentos_historico')({
    ...answer,
    response: (answer.response.historico ?? {}) as OfflineRow,
  });
