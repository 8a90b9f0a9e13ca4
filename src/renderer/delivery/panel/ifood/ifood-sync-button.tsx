import { LoaderCircle, RefreshCw } from 'lucide-react';
import { PageButton } from '../../../shell/page/page-button.tsx';
import { useIfoodSync } from './use-ifood-sync.ts';

/** Keeps the marketplace's orders coming in while it is on the screen; shows only while the integration works. */
export function IfoodSyncButton() {
  const { isActive, isSyncing, synchronise } = useIfoodSync();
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
