import { groupById } from '../../data/group-by-id.ts';
import { isUnanswered } from '../../data/network-failure.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { withinTime } from '../../data/time-limit.ts';
import { instantOf } from '../../data/time-order.ts';
import { printedTickets } from '../../printing/automatic/auto-print-calls.ts';
import { toast } from '../../shell/ui/toast.ts';
import { listarItensPreparo } from '../preparo.ts';
import { PREPARATION_PRINT_MODES, type PreparationItem, preparationGroupKey } from '../preparo-record.ts';

/** Those of a comanda, of one of its lines, or of a delivery order. */
type Dishes = Partial<Pick<PreparationItem, 'comanda_id' | 'comanda_item_id' | 'delivery_pedido_id'>>;

/** A kitchen that works from paper marks nothing as handed over: older dishes are eaten. */
const LATELY_MS = 60 * 60 * 1000;

/** The change itself must not wait for a kitchen that can't be asked. */
const LONGEST_READ_MS = 5000;

/**
 * Carries out a change to ordered dishes. No ticket tells the kitchen of it, so whoever makes the change reads what was printed
 * without it.
 */
export async function changeDishes<Answer>(dishes: readonly Dishes[], write: () => Promise<Answer>): Promise<Answer> {
  const ordered = await withinTime(sixAtATime(dishes, orderedLately), LONGEST_READ_MS).catch(() => []);
  const tell = () => void tellPrinted(ordered.flat()).catch(() => undefined);
  try {
    const answer = await write();
    tell();
    return answer;
  } catch (error) {
    // It may have been made all the same, and a retry would no longer find the dishes.
    if (isUnanswered(error) || (error instanceof Error && isUnanswered(error.cause))) tell();
    throw error;
  }
}

async function orderedLately({ comanda_id, comanda_item_id, delivery_pedido_id }: Dishes): Promise<PreparationItem[]> {
  const items = await listarItensPreparo({
    board: true,
    comanda_id: comanda_id ?? undefined,
    delivery_pedido_id: delivery_pedido_id ?? undefined,
  });
  const ofLine = items.filter((item) => !comanda_item_id || item.comanda_item_id === comanda_item_id);
  return ofLine.filter(({ solicitado_em }) => instantOf(solicitado_em) > Date.now() - LATELY_MS);
}

async function tellPrinted(items: readonly PreparationItem[]): Promise<void> {
  const keysOf = (item: PreparationItem) => PREPARATION_PRINT_MODES.map((mode) => preparationGroupKey(item, mode));
  const printed = await printedTickets(items.flatMap(keysOf));
  const onPaper = groupById(
    items.filter((item) => keysOf(item).some((key) => printed.has(key))),
    ({ descricao }) => descricao,
  );
  if (onPaper.size === 0) return;
  const names = [...onPaper].map(([name, same]) => {
    return `${formatNumberBR(same.reduce((sum, { quantidade }) => sum + quantidade, 0))}x ${name}`;
  });
  toast.lastingWarning(`Já impresso sem esta mudança: ${names.join(', ')}.`, 'Avise quem prepara.');
}
