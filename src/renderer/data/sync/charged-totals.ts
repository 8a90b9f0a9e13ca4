import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { finiteNumber } from '../numbers.ts';
import { findById, idText } from '../offline/local-rows.ts';
import { isOnCredit } from '../payment-codes.ts';
import type { QueuedChange } from './queued-change.ts';
import { uncheckedSalesKey } from './sync-markers.ts';
import type { SyncRun } from './sync-run.ts';
import { type CompanyNews, uncheckedNews } from './unchecked-news.ts';

// Others may have ordered on a comanda, or cancelled something, while it was closed and paid here without the server, or billed the
// same quote. No screen tells of it later, so the station keeps what it has to say until somebody has checked the sale.

/** A comanda's sale that the server sums up differently, or a quote's that it doesn't know as such, in centavos. */
export interface ChargedTotal extends CompanyNews {
  /** The station's id of the sale. */
  id: string;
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

const sales = uncheckedNews<ChargedTotal>(uncheckedSalesKey);

export const { list: listUncheckedSales, markChecked: markSaleChecked, subscribe: subscribeChargedTotals } = sales;

/** To be called while the station's copy of the sale and the change are still there. */
export async function compareChargedTotal(
  bridge: TolvarinBridge,
  run: SyncRun,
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
  await sales.tell(bridge, run, {
    id,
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
  });
}

function sumOf(payments: readonly Paid[]): number {
  return payments.reduce((sum, { valor_centavos }) => sum + finiteNumber(valor_centavos), 0);
}
