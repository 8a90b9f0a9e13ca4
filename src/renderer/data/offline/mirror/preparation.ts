import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { isPreparationOpen, PREPARATION_STATUSES } from '../../../comandas/preparo-record.ts';
import { newId } from '../../new-id.ts';
import { readTableSafe } from '../local-rows.ts';
import { unitInStatus } from '../preparo/preparation-items.ts';
import { readPreparationItems } from '../preparo/preparation-list.ts';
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

/** All open work is delivered, and the comandas' lines with it. */
export const mirrorKitchenClearing: AnswerMirror = async ({ bridge, companyId }) => {
  const where = { status_preparo: PREPARATION_STATUSES.filter(isPreparationOpen) };
  const open = await readPreparationItems(bridge, companyId, { where });
  const id = open.map(({ comanda_item_id }) => comanda_item_id).filter(Boolean);
  const lines = await readTableSafe(bridge, 'itens_comanda', companyId, { id });
  const tables = {
    itens_preparo: open.map((unit) => unitInStatus(unit, 'entregue')),
    itens_comanda: lines
      .filter(({ status }) => status !== 'cancelado')
      .map((line) => ({ ...line, status: 'entregue' })),
  };
  await bridge.saveOfflineTables({ companyId, tables });
};

/** The reservation stands in the print log, which the answer names. */
export const mirrorAutoPrintReservation: AnswerMirror = (answer) =>
  mirrorRecord('impressao_documentos_historico')({
    ...answer,
    response: (answer.response.historico ?? {}) as OfflineRow,
  });
