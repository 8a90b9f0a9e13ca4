import { buscarConfigImpressao } from '../../../data/company/impressao.ts';
import { printedTickets } from '../../../printing/automatic/auto-print-calls.ts';
import { autoPrintPreparationBatch } from '../../../printing/automatic/auto-print-preparation-batch.ts';
import { autoPrintPreparationItem } from '../../../printing/automatic/auto-print-preparation-item.ts';
import { onFailedTicket } from '../../../printing/automatic/failed-tickets.ts';
import { isOwnTicket, onOwnTicket } from '../../../printing/automatic/own-tickets.ts';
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
import { PrintRounds } from './print-rounds.ts';

/** The units of one line are announced one by one. */
const UNIT_WAIT_MS = 700;

/** By then a print that the end of an earlier run cut off has lost its reservation, which lasts two minutes. */
const LATE_LOOK_MS = 130_000;

/**
 * Prints the tickets of the stations that print by themselves at this device, and answers the function that ends it. What is
 * remembered here only saves calls: the server's reservation decides who prints.
 */
export function watchForTickets(): () => void {
  const handedOver = new Set<string>();
  const unitWaits = new Map<string, ReturnType<typeof setTimeout>>();
  const rounds = new PrintRounds({ readWaiting, print: printWaiting });

  /** What was ordered while the program was closed, the channel was down or the printer was off. */
  async function readWaiting(): Promise<WaitingTicket[]> {
    const [{ items, mode }, printers] = await Promise.all([readBoard(), buscarConfigImpressao()]);
    const due = items.filter(
      (item) => isPreparationActive(item.status_preparo) && printers[item.destino]?.auto_imprimir,
    );
    return groupPreparationItems(due, mode)
      .filter(({ chave_grupo }) => !handedOver.has(chave_grupo) && !isOwnTicket(chave_grupo))
      .map(({ destino, chave_grupo, ids }) => {
        return { destino, chave_grupo, mode, items: due.filter(({ id }) => ids.includes(id)) };
      });
  }

  async function printWaiting({ items, mode }: WaitingTicket): Promise<boolean> {
    const [group] = groupPreparationItems(await notPrintedInOtherMode(items, mode), mode);
    return group !== undefined && printGroup(group);
  }

  function receiveItem(item: PreparationItem) {
    if (!isPreparationActive(item.status_preparo)) return;
    if (item.origem === 'comanda' || item.origem === 'delivery') awaitOtherUnits(item);
    else atOnce(fetchPrintModeSetting().then((mode) => printGroup(groupOfOne(item, mode))));
  }

  function awaitOtherUnits(item: PreparationItem) {
    const key = preparationAutoPrintKey(item);
    if (handedOver.has(key)) return;
    clearTimeout(unitWaits.get(key));
    const lookUp = () => {
      unitWaits.delete(key);
      atOnce(printWithOtherUnits(item));
    };
    unitWaits.set(key, setTimeout(lookUp, UNIT_WAIT_MS));
  }

  async function printWithOtherUnits(item: PreparationItem): Promise<boolean> {
    const { items, mode } = await readBoard();
    const alone = groupOfOne(item, mode);
    const whole = groupPreparationItems(items, mode).find(({ chave_grupo }) => chave_grupo === alone.chave_grupo);
    return printGroup(whole ?? alone);
  }

  async function printGroup(group: PreparationGroup): Promise<boolean> {
    const chaveGrupo = group.chave_grupo;
    if (handedOver.has(chaveGrupo) || isMissingUnits(group)) return false;
    if (!(await buscarConfigImpressao())[group.destino]?.auto_imprimir) return false;
    return handOver(chaveGrupo, () => autoPrintPreparationItem(group, { ignorarConfigAutomatica: true, chaveGrupo }));
  }

  function receiveBatch(batch: PreparationBatch) {
    atOnce(handOver(`${batch.lote_pedido_id}|${batch.destino}`, () => autoPrintPreparationBatch(batch, retryLater)));
  }

  async function handOver(key: string, print: () => Promise<boolean>): Promise<boolean> {
    if (handedOver.has(key)) return false;
    handedOver.add(key);
    try {
      return await print();
    } catch (failure) {
      handedOver.delete(key);
      throw failure;
    }
  }

  /** A new order doesn't wait behind those that found the printer off. */
  function atOnce(printing: Promise<boolean>): void {
    printing.catch(() => rounds.tellFailure());
  }

  /** Boards and stations that found the ticket reserved count it as printed: only who failed at it can try again. */
  function retryLater() {
    handedOver.clear();
    rounds.tellFailure();
  }

  rounds.begin();
  const lateLook = setTimeout(() => {
    handedOver.clear();
    rounds.begin();
  }, LATE_LOOK_MS);
  const stopHearingFailures = onFailedTicket(retryLater);
  const stopHearingPrints = onOwnTicket((destino) => rounds.tellPrinted(destino));
  const socket = connectPreparoSocket({
    onOpen: () => rounds.begin(),
    onNovoItem: receiveItem,
    onNovoLote: receiveBatch,
  });
  return () => {
    rounds.stop();
    clearTimeout(lateLook);
    stopHearingFailures();
    stopHearingPrints();
    socket.close();
    for (const timer of unitWaits.values()) clearTimeout(timer);
  };
}

/** The units of one ticket, and the mode by which they share it. */
interface WaitingTicket {
  destino: string;
  chave_grupo: string;
  items: PreparationItem[];
  mode: PreparationPrintMode | null;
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
  const printed = await printedTickets(items.flatMap(otherKeys));
  return items.filter((item) => !otherKeys(item).some((key) => printed.has(key)));
}
