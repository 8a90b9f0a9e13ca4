import { queryClient } from '../../data/query-client.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { atualizarStatusItemPreparo, cozinhaBoardKey } from '../preparo.ts';
import { isPreparationOpen, type PreparationItem, type PreparationStatus } from '../preparo-record.ts';

/**
 * The boards show the new status as soon as the server has taken it, without waiting for their next list. Answers the units as
 * they are by then: what was cancelled meanwhile stays so.
 */
export async function moveUnits(ids: readonly string[], status: PreparationStatus): Promise<PreparationItem[]> {
  const moved = await sixAtATime(ids, (id) => atualizarStatusItemPreparo(id, status));
  const reached = new Map(moved.map(({ id, status_preparo }) => [id, status_preparo]));
  queryClient.setQueriesData<PreparationItem[]>({ queryKey: cozinhaBoardKey }, (items) =>
    items
      ?.map((item) => ({ ...item, status_preparo: reached.get(item.id) ?? item.status_preparo }))
      .filter((item) => isPreparationOpen(item.status_preparo)),
  );
  return moved;
}
