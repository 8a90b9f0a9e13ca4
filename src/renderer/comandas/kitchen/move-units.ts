import { queryClient } from '../../data/query-client.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { atualizarStatusItemPreparo, cozinhaBoardKey } from '../preparo.ts';
import { isPreparationOpen, type PreparationItem, type PreparationStatus } from '../preparo-record.ts';

/** The boards show the new status as soon as the server has taken it, without waiting for their next list. */
export async function moveUnits(ids: readonly string[], status_preparo: PreparationStatus): Promise<void> {
  await sixAtATime(ids, (id) => atualizarStatusItemPreparo(id, status_preparo));
  queryClient.setQueriesData<PreparationItem[]>({ queryKey: cozinhaBoardKey }, (items) =>
    items
      ?.map((item) => (ids.includes(item.id) ? { ...item, status_preparo } : item))
      .filter((item) => isPreparationOpen(item.status_preparo)),
  );
}
