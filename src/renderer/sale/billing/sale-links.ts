import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { queryClient } from '../../data/query-client.ts';
import { getCompanyId, isLoggedIn } from '../../data/session/session.ts';
import { isFinalRefusal } from '../../data/sync/refused-changes.ts';
import { findServerId } from '../../data/sync/server-ids.ts';
import { atualizarStatusOrcamento, orcamentosKey } from '../../quotes/orcamentos.ts';
import { atualizarOrdemServico, ordensServicoKey } from '../../quotes/ordens-servico.ts';
import { saleStanding } from '../../sales/details/sale-standing.ts';
import { buscarVendaPorId } from '../../sales/vendas.ts';
import { keptList } from '../../shell/kept-list.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { SaleInProgress } from '../sale-in-progress.ts';
import type { VendaGravada } from '../venda-payload-record.ts';

/** Which sale has billed a quote or a service order. Kept on this machine until the server has answered that it knows. */
interface SaleLink extends Pick<SaleInProgress, 'orcamentoId' | 'os'> {
  empresa_id: string;
  vendaId: string;
  /** The station made the sale, and the server gives it another id. */
  madeOffline: boolean;
}

const links = keptList<SaleLink>(() => 'vinculosDeVendas');
const PAUSE_MS = 5000;

/** Tells the quote or the service order of a saved sale that it was billed. Nobody has to wait for it, and it never rejects. */
export function markBilled({ orcamentoId, os }: Pick<SaleInProgress, 'orcamentoId' | 'os'>, venda: VendaGravada): void {
  if (!orcamentoId && !os) return;
  const isUnlinked = os ? venda.ordem_servico_id === null : venda.orcamento_id === null;
  if (isUnlinked && !venda.offline) {
    tellUnlinked(venda.id, os);
    return;
  }
  const link = { empresa_id: getCompanyId(), vendaId: venda.id, madeOffline: Boolean(venda.offline), orcamentoId, os };
  justSold.add(venda.id);
  links.change((all) => [...all, link]);
  void sendSaleLinks();
}

/** True also while the server hasn't heard of it. */
export function isBilledHere(osId: string): boolean {
  return links.read().some(({ os }) => os?.id === osId);
}

/** Sends the links of the open company until each is answered. Calls during a run are carried out after it. */
export function sendSaleLinks(): Promise<void> {
  run = run.then(sendAll, sendAll);
  return run;
}

let run = Promise.resolve();
let retry: ReturnType<typeof setTimeout> | undefined;
const justSold = new Set<string>();

async function sendAll(): Promise<void> {
  clearTimeout(retry);
  for (const link of waiting()) {
    if (!(await isAnswered(link))) continue;
    links.change((all) => all.filter(({ vendaId }) => vendaId !== link.vendaId));
    void queryClient.invalidateQueries({ queryKey: link.os ? ordensServicoKey : orcamentosKey });
  }
  if (waiting().length > 0) retry = setTimeout(sendSaleLinks, PAUSE_MS);
}

function waiting(): SaleLink[] {
  return isLoggedIn() ? links.read().filter(({ empresa_id }) => empresa_id === getCompanyId()) : [];
}

async function isAnswered(link: SaleLink): Promise<boolean> {
  const { orcamentoId, os, vendaId } = link;
  try {
    const isNew = justSold.delete(vendaId);
    // The station's own copy of a quote is marked at once, and its queue tells the server.
    if (orcamentoId && (isNew || !(await isCancelled(vendaId)))) {
      await atualizarStatusOrcamento(orcamentoId, 'finalizado', { sem_converter: true });
    }
    if (os) {
      const venda_id = await idAtServer(link);
      if (!venda_id) return venda_id === undefined;
      if (isNew || !(await isCancelled(venda_id))) await atualizarOrdemServico(os.id, { venda_id });
    }
    return true;
  } catch (error) {
    if (!isFinalRefusal(error)) return false;
    if (os) tellUnlinked(vendaId, os);
    return true;
  }
}

/** It stays on the screen: the customer may have paid twice. */
function tellUnlinked(vendaId: string, os: SaleLink['os']): void {
  const [withIt, it] = os ? [`com a OS #${os.numero}`, 'a OS'] : ['com o orçamento', 'o orçamento'];
  toast.lastingError(
    `unlinked:${vendaId}`,
    `A venda ficou sem vínculo ${withIt}`,
    `Ela foi registrada. Não fature ${it} de novo e confira se o cliente não pagou duas vezes.`,
  );
}

/** Null until the sale itself has been sent; undefined when the station has lost it and will never send it. */
async function idAtServer({ vendaId, madeOffline }: SaleLink): Promise<string | null | undefined> {
  const bridge = getDesktopBridge();
  if (isOfflineMode()) return null;
  if (!madeOffline || !bridge) return vendaId;
  // In this order: a sale that is being sent gets its id before its row here goes.
  const isHere = (await bridge.readOfflineTables({ table: 'vendas', where: { id: [vendaId] } })).length > 0;
  return (await findServerId(bridge, vendaId)) ?? (isHere ? null : undefined);
}

/** What it had billed is open again, and may have another sale by now. */
async function isCancelled(vendaId: string): Promise<boolean> {
  const venda = await buscarVendaPorId(vendaId);
  return venda !== null && saleStanding(venda.pagamentos).state === 'cancelled';
}
