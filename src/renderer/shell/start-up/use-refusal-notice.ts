import { useEffect } from 'react';
import { type Refusals, subscribeRefusals } from '../../data/sync/refused-changes.ts';
import { toast } from '../ui/toast.ts';

/** Tells of changes made without a connection that the server has refused: no screen shows the queue. */
export function useRefusalNotice(): void {
  useEffect(() => subscribeRefusals(showRefusals), []);
}

function showRefusals({ count, firstReason }: Refusals): void {
  const [changes, reason] =
    count === 1 ? ['1 alteração feita', 'Motivo'] : [`${count} alterações feitas`, 'Motivo da primeira'];
  toast.lastingError('sync-refusals', `O servidor recusou ${changes} sem conexão`, `${reason}: ${firstReason}`);
}
