import { useEffect, useState } from 'react';
import { type Refusals, subscribeRefusals } from '../../data/sync/refused-changes.ts';
import { lazyDialog } from '../lazy-dialog.tsx';
import { toast } from '../ui/toast.ts';
import { useCompanyId } from '../use-company-id.ts';

const TOAST = 'sync-refusals';

const RefusedChangesDialog = lazyDialog(() => import('./refused-changes-dialog.tsx'), 'RefusedChangesDialog');

/** Tells of changes made without a connection that the server has refused, and shows them: no other screen does. */
export function RefusalNotice() {
  const [isOpen, setOpen] = useState(false);
  const companyId = useCompanyId();

  useEffect(() => {
    const show = (refusals: Refusals) => showRefusals(refusals, () => setOpen(true));
    const stop = subscribeRefusals(show);
    let isCurrent = true;
    void refusalsOfEarlierRuns().then((refusals) => isCurrent && refusals && show(refusals));
    return () => {
      isCurrent = false;
      stop();
    };
  }, [companyId]);
  useEffect(() => () => void toast.dismiss(TOAST), []);

  return isOpen && <RefusedChangesDialog onClose={() => setOpen(false)} />;
}

/** What was set aside isn't sent again by itself, so no replay tells of it. */
async function refusalsOfEarlierRuns(): Promise<Refusals | undefined> {
  const { listRefusedChanges } = await import('../../data/sync/refused-list.ts');
  const changes = await listRefusedChanges().catch(() => []);
  return changes[0] && { count: changes.length, firstReason: changes[0].reason };
}

function showRefusals({ count, firstReason }: Refusals, open: () => void): void {
  const [changes, reason] =
    count === 1 ? ['1 alteração feita', 'Motivo'] : [`${count} alterações feitas`, 'Motivo da primeira'];
  toast.lastingError(TOAST, `O servidor recusou ${changes} sem conexão`, `${reason}: ${firstReason}`, {
    label: 'Ver',
    run: open,
  });
}
