import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { sharedClosingExtras } from '../../../comandas/closing-extras-rules.ts';
import { comandaItemsTotal, isBilled } from '../../../comandas/comanda-items-total-rules.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { warmUpSoon } from '../../sync/sync-later.ts';
import { buildOfflineSaleItems, buildOfflineSalePayments } from '../comandas-mesas/comanda-closing-rows.ts';
import { idText, readTableSafe } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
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

/** Several comandas that became one sale. The answer holds the sale alone. */
export const mirrorComandaBatchClosing: AnswerMirror = (answer) =>
  closeStoredComandas(answer, (answer.payload.comanda_ids ?? []) as string[]);

/** Without a connection the comanda tells what its guests have paid by now. Their last payment closes it. */
export const mirrorPartialPayment: AnswerMirror = async (answer) => {
  await keepComanda(answer, (answer.response.comanda ?? {}) as OfflineRow);
  if (answer.response.fechada) await closeStoredComandas(answer, [pathId(answer.path)]);
};

async function closeStoredComandas(answer: MirroredAnswer, ids: string[]): Promise<void> {
  const { bridge, companyId } = answer;
  const venda = (answer.response.venda ?? {}) as AnsweredSale;
  const [stored, itens, [settings]] = await Promise.all([
    readTableSafe(bridge, 'comandas', companyId, { id: ids }),
    readTableSafe(bridge, 'itens_comanda', companyId, { comanda_id: ids }),
    readTableSafe(bridge, 'comandas_configuracoes', companyId),
  ]);
  const subtotals = stored.map(({ id, soma_paga_parcial_centavos }) => {
    const { total_centavos } = comandaItemsTotal(itens.filter(({ comanda_id }) => comanda_id === id));
    return finiteNumber(soma_paga_parcial_centavos) > 0 ? null : total_centavos;
  });
  const extras = sharedClosingExtras(subtotals, answer.payload.adicionais ?? {}, settings);
  const now = new Date().toISOString();
  const comandas = stored.map((comanda, place) => ({
    ...comanda,
    ...extras[place],
    venda_id: venda.id,
    status: 'fechada',
    data_fechamento: comanda.data_fechamento ?? now,
    atualizado_em: now,
  }));
  await bridge.saveOfflineTables({ companyId, tables: { comandas } });
  if (venda.id) await keepSale(answer, withParts(venda, { itens }, answer), { lowersStock: true });
  await refreshOccupancy(
    answer,
    stored.map(({ mesa_id }) => mesa_id),
  );
  // Earlier partial payments belong to the sale, and only the server knows them.
  if (!venda.pagamentos) await warmUpSoon(companyId);
}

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
    pagamentos: venda.pagamentos ?? buildOfflineSalePayments(paid, sale),
  };
}
