import { groupById } from '../../data/group-by-id.ts';
import { isUnanswered } from '../../data/network-failure.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { instantOf } from '../../data/time-order.ts';
import { printedTickets } from '../../printing/automatic/auto-print-calls.ts';
import { toast } from '../../shell/ui/toast.ts';
import { listarItensPreparo } from '../preparo.ts';
import { PREPARATION_PRINT_MODES, type PreparationItem, preparationGroupKey } from '../preparo-record.ts';

/** Those of a comanda, of one of its lines, or of a delivery order. */
type Dishes = Partial<Pick<PreparationItem, 'comanda_id' | 'comanda_item_id' | 'delivery_pedido_id'>>;

/** A kitchen that works from paper marks nothing as handed over: older dishes are eaten. */
const LATELY_MS = 60 * 60 * 1000;

/** Changes ordered dishes. No ticket tells the kitchen of it, so whoever makes the change reads what is made without it. */
export function changeDishes<Answer>(dishes: readonly Dishes[], write: () => Promise<Answer>): Promise<Answer> {
  return tellAfter(write, dishes, (item, isPrinted) => isPrinted || Boolean(item.iniciado_em && !item.pronto_em));
}

/** Moves comandas to another table. The board's cards show it: only the paper still names the old one. */
export function moveDishes<Answer>(comandaIds: readonly string[], write: () => Promise<Answer>): Promise<Answer> {
  const dishes = comandaIds.map((comanda_id) => ({ comanda_id }));
  return tellAfter(write, dishes, (item, isPrinted) => isPrinted && item.status_preparo !== 'cancelado');
}

type LacksChange = (item: PreparationItem, isPrinted: boolean) => boolean;

async function tellAfter<Answer>(
  write: () => Promise<Answer>,
  dishes: readonly Dishes[],
  lacksChange: LacksChange,
): Promise<Answer> {
  const tell = () => void tellOf(dishes, lacksChange).catch(() => undefined);
  try {
    const answer = await write();
    tell();
    return answer;
  } catch (error) {
    // It may have been made all the same, and nobody would make it again.
    if (isUnanswered(error) || (error instanceof Error && isUnanswered(error.cause))) tell();
    throw error;
  }
}

async function tellOf(dishes: readonly Dishes[], lacksChange: LacksChange): Promise<void> {
  const items = (await sixAtATime(dishes, orderedLately)).flat();
  const keysOf = (item: PreparationItem) => PREPARATION_PRINT_MODES.map((mode) => preparationGroupKey(item, mode));
  const printed = await printedTickets(items.flatMap(keysOf));
  const isPrinted = (item: PreparationItem) => keysOf(item).some((key) => printed.has(key));
  const made = items.filter((item) => lacksChange(item, isPrinted(item)));
  if (made.length === 0) return;
  const names = [...groupById(made, ({ descricao }) => descricao)].map(([name, same]) => {
    return `${formatNumberBR(same.reduce((sum, { quantidade }) => sum + quantidade, 0))}x ${name}`;
  });
  toast.warning(`Já impresso ou em preparo sem esta mudança: ${names.join(', ')}.`, 'Avise quem prepara.');
}

/** What isn't handed over, cancelled dishes included. */
async function orderedLately({ comanda_id, comanda_item_id, delivery_pedido_id }: Dishes): Promise<PreparationItem[]> {
  const items = await listarItensPreparo({
    comanda_id: comanda_id ?? undefined,
    delivery_pedido_id: delivery_pedido_id ?? undefined,
  });
  const ofLine = items.filter((item) => !comanda_item_id || item.comanda_item_id === comanda_item_id);
  const since = Date.now() - LATELY_MS;
  return ofLine.filter(({ solicitado_em, entregue_em }) => !entregue_em && instantOf(solicitado_em) > since);
}
