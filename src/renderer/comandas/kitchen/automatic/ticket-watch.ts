import { buscarConfigImpressao } from '../../../data/company/impressao.ts';
import { sixAtATime } from '../../../data/six-at-a-time.ts';
import { buscarStatusAutoImpressaoPreparo } from '../../../printing/automatic/auto-print-calls.ts';
import { autoPrintPreparationBatch } from '../../../printing/automatic/auto-print-preparation-batch.ts';
import { autoPrintPreparationItem, kitchenDocument } from '../../../printing/automatic/auto-print-preparation-item.ts';
import { onFailedTicket } from '../../../printing/automatic/failed-tickets.ts';
import { connectPreparoSocket } from '../../../shell/live/preparo-channel.ts';
import { fetchPrintModeSetting, listarItensPreparo } from '../../preparo.ts';
import {
  isPreparationActive,
  PREPARATION_PRINT_MODES,
  type PreparationBatch,
  type PreparationGroup,
  type PreparationItem,
  type PreparationPrintMode,
  preparationAutoPrintKey,
  preparationGroupKey,
} from '../../preparo-record.ts';
import { groupPreparationItems, isMissingUnits } from '../preparation-groups.ts';

/** The units of one line are announced one by one. */
const UNIT_WAIT_MS = 700;

const RETRY_MS = 10_000;

/**
 * Prints the tickets of the stations that print by themselves at this device, and answers the function that ends it. What is
 * remembered here only saves calls: the server's reservation decides who prints.
 */
export function watchForTickets(): () => void {
  const handedOver = new Set<string>();
  const unitWaits = new Map<string, ReturnType<typeof setTimeout>>();
  let retry: ReturnType<typeof setTimeout> | undefined;
  let isStopped = false;

  /** What was ordered while the program was closed, the channel was down or the printer was off. */
  async function catchUp() {
    const [{ items, mode }, printers] = await Promise.all([readBoard(), buscarConfigImpressao()]);
    const due = items.filter(
      (item) => isPreparationActive(item.status_preparo) && printers[item.destino]?.auto_imprimir,
    );
    const groups = groupPreparationItems(await notPrintedInOtherMode(due, mode), mode);
    for (const group of groups) quietly(printGroup(group));
  }

  function receiveItem(item: PreparationItem) {
    if (!isPreparationActive(item.status_preparo)) return;
    if (item.origem === 'comanda' || item.origem === 'delivery') awaitOtherUnits(item);
    else quietly(fetchPrintModeSetting().then((mode) => printGroup(groupOfOne(item, mode))));
  }

  function awaitOtherUnits(item: PreparationItem) {
    const key = preparationAutoPrintKey(item);
    if (handedOver.has(key)) return;
    clearTimeout(unitWaits.get(key));
    const lookUp = () => {
      unitWaits.delete(key);
      quietly(printWithOtherUnits(item));
    };
    unitWaits.set(key, setTimeout(lookUp, UNIT_WAIT_MS));
  }

  async function printWithOtherUnits(item: PreparationItem) {
    const { items, mode } = await readBoard();
    const alone = groupOfOne(item, mode);
    const whole = groupPreparationItems(items, mode).find(({ chave_grupo }) => chave_grupo === alone.chave_grupo);
    await printGroup(whole ?? alone);
  }

  async function printGroup(group: PreparationGroup) {
    const chaveGrupo = group.chave_grupo;
    if (handedOver.has(chaveGrupo) || isMissingUnits(group)) return;
    if (!(await buscarConfigImpressao())[group.destino]?.auto_imprimir) return;
    await handOver(chaveGrupo, () => autoPrintPreparationItem(group, { ignorarConfigAutomatica: true, chaveGrupo }));
  }

  function receiveBatch(batch: PreparationBatch) {
    quietly(handOver(`${batch.lote_pedido_id}|${batch.destino}`, () => autoPrintPreparationBatch(batch, retryLater)));
  }

  async function handOver(key: string, print: () => Promise<unknown>) {
    if (handedOver.has(key)) return;
    handedOver.add(key);
    await print().catch(retryLater);
  }

  /** Boards and stations that found the ticket reserved count it as printed: only who failed at it can try again. */
  function retryLater() {
    if (retry || isStopped) return;
    retry = setTimeout(() => {
      retry = undefined;
      // Also what was found reserved: it may have failed since, here or at the board.
      handedOver.clear();
      catchUp().catch(retryLater);
    }, RETRY_MS);
  }

  quietly(catchUp());
  const stopHearingFailures = onFailedTicket(retryLater);
  const socket = connectPreparoSocket({
    onOpen: () => quietly(catchUp()),
    onNovoItem: receiveItem,
    onNovoLote: receiveBatch,
  });
  return () => {
    isStopped = true;
    stopHearingFailures();
    socket.close();
    clearTimeout(retry);
    for (const timer of unitWaits.values()) clearTimeout(timer);
  };
}

/** The mode is read second, so that it is never older than an item. */
async function readBoard() {
  const items = await listarItensPreparo({ board: true });
  return { items, mode: await fetchPrintModeSetting() };
}

function groupOfOne(item: PreparationItem, mode: PreparationPrintMode | null): PreparationGroup {
  return { ...item, ids: [item.id], chave_grupo: preparationGroupKey(item, mode) };
}

/** A ticket's key depends on the print mode, so the reservation doesn't know what came out before the mode was changed. */
async function notPrintedInOtherMode(items: PreparationItem[], mode: PreparationPrintMode | null) {
  const otherKeys = (item: PreparationItem) =>
    PREPARATION_PRINT_MODES.map((other) => preparationGroupKey(item, other)).filter(
      (key) => key !== preparationGroupKey(item, mode),
    );
  const printed = new Set<string>();
  await sixAtATime([...new Set(items.flatMap(otherKeys))], async (chave_grupo) => {
    const { ja_impresso } = await buscarStatusAutoImpressaoPreparo({ ...kitchenDocument, chave_grupo });
    if (ja_impresso) printed.add(chave_grupo);
  });
  return items.filter((item) => !otherKeys(item).some((key) => printed.has(key)));
}

/** A printer tells of its own failure; after a failed read the next message or start tries again. */
function quietly(attempt: Promise<unknown>): void {
  attempt.catch(() => undefined);
}
