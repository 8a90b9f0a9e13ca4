/*
 * Logs stock movements and fetches products anew after a movement or a promotion change. The
 * mirror writes the movement within its turn; the read-back then asks the server and takes a turn
 * of its own to store the products. Reading before that turn keeps a slow server from holding up
 * other writes. If any of it fails, a warm-up is asked for instead.
 */
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { toCentavos } from '../../money.ts';
import { newId } from '../../new-id.ts';
import { pathSegment } from '../../path-segment.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { readFromServer } from '../../sync/read-from-server.ts';
import { warmUpSoon } from '../../sync/sync-later.ts';
import { idText, isDeleted, isSet, readTableSafe } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
import { writeInTurn } from '../write-chain.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { keepProducts } from './products.ts';

// The answers to a stock movement and to a promotion don't tell what became of the product: it is read and kept.

/** The user waits for this, though the change is made already. */
const LONGEST_READ_MS = 3000;

/**
 * The row is built from the request, with an id and a time made here. It leaves the product's
 * stock alone, which `readMovedProductBack` brings from the server.
 */
export const mirrorStockMovement: AnswerMirror = async ({ bridge, companyId, payload }) => {
  const { custo_unitario } = payload;
  const movimento = {
    id: newId(),
    empresa_id: companyId,
    produto_id: payload.productId,
    usuario_id: getSessionIdentity().usuarioId,
    tipo: payload.type,
    quantidade: payload.quantity,
    motivo: payload.reason,
    data_compra: payload.data_compra ?? null,
    custo_unitario_centavos: typeof custo_unitario === 'number' ? toCentavos(custo_unitario) : null,
    criado_em: new Date().toISOString(),
  };
  await bridge.saveOfflineTables({ companyId, tables: { movimentos_estoque: [movimento] } });
};

/**
 * The path names no product here, so its id comes from the request body.
 */
export const readMovedProductBack = readingBack(({ companyId, payload }) =>
  readProducts(companyId, [payload.productId]),
);

export const readPromotedProductBack = readingBack(({ companyId, path }) => readProducts(companyId, [pathId(path)]));

/** These requests name the promotion alone: its product is in promotion on the server now, or was so here until now. */
export const readPromotionsBack = readingBack(async ({ bridge, companyId }) => {
  const running = await readFromServer<OfflineRow[]>(companyId, '/produtos/promocoes', LONGEST_READ_MS);
  const runningIds = new Set(running.map(({ id }) => idText(id)));
  const stored = await readTableSafe(bridge, 'produtos', companyId);
  // With a and b in promotion here and b and c on the server, a has ended. The server's list
  // already brings b and c, so only a is read singly.
  const ended = stored.filter((row) => isSet(row.promocao) && !isDeleted(row) && !runningIds.has(idText(row.id)));
  return [
    ...running,
    ...(await readProducts(
      companyId,
      ended.map(({ id }) => id),
    )),
  ];
});

/**
 * Wraps a read so that its products are stored in one turn.
 */
function readingBack(read: (answer: MirroredAnswer) => Promise<OfflineRow[]>) {
  return async (answer: MirroredAnswer): Promise<void> => {
    try {
      const produtos = await read(answer);
      await writeInTurn(() => keepProducts(answer, produtos));
    } catch (error) {
      // The products stored here may be out of date now, so a warm-up is requested before the
      // error goes on to the caller.
      await warmUpSoon(answer.companyId);
      throw error;
    }
  };
}

function readProducts(companyId: string, ids: readonly unknown[]): Promise<OfflineRow[]> {
  // The reads run side by side, and one failure rejects them all, so a partial result is never
  // stored. No ids give an empty list without a request.
  return Promise.all(
    ids.map((id) => readFromServer<OfflineRow>(companyId, `/produtos/${pathSegment(idText(id))}`, LONGEST_READ_MS)),
  );
}
