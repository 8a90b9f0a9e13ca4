import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { isBilled } from '../../../comandas/comanda-items-total-rules.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { buildOfflineSaleItems, buildOfflineSalePayments } from '../comandas-mesas/comanda-closing-rows.ts';
import { idText } from '../local-rows.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { keepComanda, refreshOccupancy } from './comandas.ts';
import { type AnsweredSale, keepSale } from './sales.ts';

/** A comanda that became a sale. Closed without a connection, it has left the stock to the server until now. */
export const mirrorComandaClosing: AnswerMirror = async (answer) => {
  const comanda = (answer.response.comanda ?? {}) as OfflineRow;
  const venda = (answer.response.venda ?? {}) as AnsweredSale;
  await keepComanda(answer, comanda);
  if (venda.id) await keepSale(answer, withParts(venda, comanda, answer), { lowersStock: true });
  await refreshOccupancy(answer, [comanda.mesa_id]);
};

/** A sale that comes without its items and payments gets them from the comanda and from what was paid. */
function withParts(venda: AnsweredSale, comanda: OfflineRow, { companyId, payload }: MirroredAnswer): AnsweredSale {
  const sale = {
    id: idText(venda.id),
    usuario_id: idText(venda.usuario_id) || getSessionIdentity().usuarioId,
    empresa_id: idText(venda.empresa_id) || companyId,
    criado_em: idText(venda.criado_em || comanda.data_fechamento) || new Date().toISOString(),
  };
  const items = (comanda.itens ?? []) as OfflineRow[];
  const paid = (payload.pagamentos ?? []) as OfflineRow[];
  return {
    ...venda,
    itens: venda.itens ?? buildOfflineSaleItems(items.filter(isBilled), sale),
    // `offline` marks an id that the server doesn't know.
    pagamentos: venda.pagamentos ?? buildOfflineSalePayments(paid, sale).map((row) => ({ ...row, offline: 1 })),
  };
}
