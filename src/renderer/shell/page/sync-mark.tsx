import { CloudUpload, RefreshCw } from 'lucide-react';
import { useBackendStatus } from '../../data/backend-status.ts';
import { Badge } from '../ui/badge.tsx';

/** Whether a page shows the server's present state. Phones show only the icon. */
export function SyncMark({ isFetching }: { isFetching: boolean }) {
  const { isDesktopApp, isBackendOnline } = useBackendStatus();
  if (isDesktopApp && !isBackendOnline) {
    const stored = 'Sem internet — salvo no computador';
    return (
      <Badge tone="warning" title={stored}>
        <CloudUpload />
        <span className="max-sm:sr-only">{stored}</span>
      </Badge>
    );
  }
  const state = isFetching ? 'Atualizando...' : 'Sincronizado';
  return (
    <span className="flex shrink-0 items-center gap-1.5 text-xs text-ink-muted" title={state}>
      <RefreshCw className={isFetching ? 'size-3.5 animate-spin' : 'size-3.5'} />
      <span className="max-sm:sr-only">{state}</span>
    </span>
  );
}
