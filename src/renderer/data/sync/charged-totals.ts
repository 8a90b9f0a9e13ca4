import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { finiteNumber } from '../numbers.ts';
import { findById, idText } from '../offline/local-rows.ts';
import { writeInTurn } from '../offline/write-chain.ts';
import { isOnCredit } from '../payment-codes.ts';
import { getSessionIdentity } from '../session/session.ts';
import type { QueuedChange } from './queued-change.ts';
import { readConfigLocal, uncheckedSalesKey, writeConfigLocal } from './sync-markers.ts';
import type { SyncRun } from './sync-run.ts';

// Others may have ordered on a comanda, or cancelled something, while it was closed and paid here without the server, or billed the
// same quote. No screen tells of it later, so the station keeps what it has to say until somebody has checked the sale.

/** A comanda's sale that the server sums up differently, or a quote's that it doesn't know as such, in centavos. */
export interface ChargedTotal {
  /** The station's id of the sale. */
  id: string;
  companyId: string;
  companyName: string;
  numeroVenda: string;
  chargedCentavos: number;
  /** What of it was taken here. Some of a comanda may have been paid before; absent in older notices. */
  takenCentavos?: number;
  serverCentavos: number;
  /** Another station had closed the comanda before: the sale is that one's. */
  isClosedElsewhere: boolean;
  /** Another station had cancelled the comanda or a part of it before: it was billed all the same, as the guest paid here. */
  wasCancelled: boolean;
  /** Another station had billed or deleted the quote before: the sale stands on its own. */
  isWithoutQuote: boolean;
  /** Paid beyond the total: others had taken a part of it before. */
  excessCentavos: number;
  /** Ordered by others and owed on the sale. */
  openCentavos: number;
  /** The open comanda with what others ordered meanwhile. */
  next?: { numero: string; totalCentavos: number };
}

interface ClosingAnswer {
  ja_fechada?: boolean;
  estava_cancelada?: boolean;
  comanda_seguinte?: { numero: string; total_centavos: number };
  venda?: {
    numero_venda?: unknown;
    total_centavos?: unknown;
    orcamento_id?: unknown;
    pagamentos?: readonly Paid[];
  };
}

interface Paid {
  metodo?: string;
  valor_centavos?: unknown;
}

const listeners = new Set<(sale: ChargedTotal) => void>();

export function subscribeChargedTotals(listener: (sale: ChargedTotal) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** The sales that nobody has checked yet. */
export async function listUncheckedSales(usuarioId = getSessionIdentity().usuarioId): Promise<ChargedTotal[]> {
  return JSON.parse((await readConfigLocal(uncheckedSalesKey(usuarioId))) || '[]');
}

export function markSaleChecked(checkedId: string): Promise<void> {
  const { usuarioId } = getSessionIdentity();
  return writeInTurn(() => storeUnchecked(usuarioId, checkedId));
}

/** To be called while the station's copy of the sale and the change are still there. */
export async function compareChargedTotal(
  bridge: TolvarinBridge,
  { usuarioId, companyId }: SyncRun,
  { tipo, payload }: QueuedChange,
  answer: ClosingAnswer | undefined,
): Promise<void> {
  if (answer?.venda?.total_centavos === undefined) return;
  const isWithoutQuote = tipo === 'venda_criar' && Boolean(payload.orcamento_id) && answer.venda.orcamento_id === null;
  if (tipo !== 'comanda_fechar' && !isWithoutQuote) return;
  const id = idText(payload.offline_id);
  const charged = findById(await bridge.readOfflineTables({ table: 'vendas', where: { id: [id] } }), id);
  const chargedCentavos = finiteNumber(charged?.total_centavos, Number.NaN);
  const serverCentavos = finiteNumber(answer.venda.total_centavos);
  const isClosedElsewhere = answer.ja_fechada === true;
  const wasCancelled = answer.estava_cancelada === true;
  const { pagamentos = [] } = answer.venda;
  const takenHere = (payload.pagamentos ?? []) as Paid[];
  const excessCentavos = Math.max(0, sumOf(pagamentos) - serverCentavos);
  const onCredit = (payments: readonly Paid[]) => sumOf(payments.filter(({ metodo }) => isOnCredit(metodo)));
  const later = answer.comanda_seguinte;
  // Each side may round a discount in its own way.
  const isExpected = !(Math.abs(serverCentavos - chargedCentavos) > 1) && excessCentavos <= 1 && !later;
  if (!isClosedElsewhere && !wasCancelled && !isWithoutQuote && isExpected) return;
  const companies = await bridge.readOfflineTables({ table: 'empresa', where: { id: [companyId] } });
  const sale: ChargedTotal = {
    id,
    companyId,
    companyName: idText(companies[0]?.nome),
    numeroVenda: idText(answer.venda.numero_venda),
    chargedCentavos,
    takenCentavos: sumOf(takenHere),
    serverCentavos,
    isClosedElsewhere,
    wasCancelled,
    isWithoutQuote,
    excessCentavos,
    openCentavos: onCredit(pagamentos) - onCredit(takenHere),
    ...(later && { next: { numero: later.numero, totalCentavos: later.total_centavos } }),
  };
  await storeUnchecked(usuarioId, id, sale);
  for (const listener of listeners) listener(sale);
}

function sumOf(payments: readonly Paid[]): number {
  return payments.reduce((sum, { valor_centavos }) => sum + finiteNumber(valor_centavos), 0);
}

async function storeUnchecked(usuarioId: string, id: string, sale?: ChargedTotal): Promise<void> {
  const others = (await listUncheckedSales(usuarioId)).filter((other) => other.id !== id);
  await writeConfigLocal(uncheckedSalesKey(usuarioId), JSON.stringify([...others, ...(sale ? [sale] : [])]));
}
