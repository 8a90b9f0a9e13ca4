/*
 * Fetches a changed sale from the server, then its customer's credit, and writes each over the
 * local rows. The network reads stay outside the write chain; only the saves go through
 * `writeInTurn`, and they read the stored rows afresh in their turn. If a step fails, a warm-up is
 * requested and the error is passed on.
 */
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { normalizeVendaDetalhe, type VendaDetalhe, type VendaDetalheRecebida } from '../../../sales/venda-record.ts';
import { toCentavos } from '../../money.ts';
import { pathSegment } from '../../path-segment.ts';
import { readFromServer } from '../../sync/read-from-server.ts';
import { warmUpSoon } from '../../sync/sync-later.ts';
import { storeCredit } from '../clientes/customers.ts';
import { idText } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
import { readPayments, readRow, readRowsNaming } from '../vendas/sales-rows.ts';
import { unsentSaleChanges } from '../vendas/sales-unsent.ts';
import { writeInTurn } from '../write-chain.ts';
import type { MirroredAnswer } from './answer-mirror.ts';
import { rowsOfReadSale } from './sale-read-back-rows.ts';

/** The user waits for this, though the change is made already. */
const LONGEST_READ_MS = 3000;

/** The answer to a change doesn't tell what became of the sale, nor of its customer's credit: both are read and kept. */
export async function readSaleBack(answer: MirroredAnswer): Promise<void> {
  try {
    const path = `/vendas/${pathSegment(pathId(answer.path))}`;
    const received = await readFromServer<VendaDetalheRecebida>(answer.companyId, path, LONGEST_READ_MS);
    const sale = normalizeVendaDetalhe(received);
    await writeInTurn(() => keepReadSale(answer, sale));
    // A customer named in the request goes first, as a refund can name the one who gets the
    // credit.
    await readCreditBack(answer, idText(answer.payload.clienteId ?? sale.clienteId));
  } catch (error) {
    // The sale may be saved already when the credit read fails, so the warm-up has to fetch what
    // is still missing.
    await warmUpSoon(answer.companyId);
    throw error;
  }
}

async function keepReadSale({ bridge, companyId, payload }: MirroredAnswer, sale: VendaDetalhe): Promise<void> {
  const venda = await readRow(bridge, 'vendas', sale.id, companyId);
  // Changes still waiting to be sent aren't in the server's copy, and saving it would undo them
  // here. They may be queued under either id of the sale, so both are looked up.
  if ((await unsentSaleChanges(bridge, companyId, [sale.id, venda?.offline_id])).length > 0) return;

  const rowsOf = (table: string) => readRowsNaming(bridge, { table, column: 'venda_id', ids: [sale.id] });
  const [itens, receipts] = await Promise.all([rowsOf('itens_venda'), rowsOf('movimentos_cliente')]);
  const stored = { venda, itens, receipts, ...(await readPayments(bridge, companyId, [{ id: sale.id }])) };
  const tables = rowsOfReadSale(sale, stored, { companyId, motivo: idText(payload.motivo) });
  await bridge.saveOfflineTables({ companyId, tables, replaceSaleRows: true });
}

async function readCreditBack({ bridge, companyId }: MirroredAnswer, clienteId: string): Promise<void> {
  if (!clienteId) return;
  const path = `/clientes/${pathSegment(clienteId)}`;
  const answer = await readFromServer<OfflineRow>(companyId, path, LONGEST_READ_MS);
  const { saldo_credito } = (answer.cliente ?? answer) as { saldo_credito?: number };
  await writeInTurn(async () => {
    // Read only now, since the row may have changed during the request and an older copy would
    // overwrite that.
    const cliente = await readRow(bridge, 'clientes', clienteId, companyId);
    // Only null and undefined count as not told; a credit of 0 is saved. A customer who isn't
    // stored here isn't created from the credit alone.
    if (!cliente || saldo_credito == null) return;
    const clientes = [{ ...cliente, ...storeCredit(toCentavos(saldo_credito)) }];
    await bridge.saveOfflineTables({ companyId, tables: { clientes } });
  });
}
