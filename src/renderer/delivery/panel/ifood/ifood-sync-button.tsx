import { LoaderCircle, RefreshCw } from 'lucide-react';
import { PageButton } from '../../../shell/page/page-button.tsx';
import type { IfoodSync } from './use-ifood-sync.ts';

/** Shows only while the integration is active. */
export function IfoodSyncButton({ ifood: { isActive, isSyncing, synchronise } }: { ifood: IfoodSync }) {
  if (!isActive) return null;
  return (
    <PageButton
      icon={isSyncing ? <LoaderCircle className="animate-spin" /> : <RefreshCw />}
      disabled={isSyncing}
      onClick={synchronise}
    >
      iFood
    </PageButton>
  );
}
