import { CloudUpload, RefreshCw, TriangleExclamationPoint } from 'lucide-react';
import { useBackendStatus } from '../../data/backend-status.ts';
import { Badge } from '../ui/badge.tsx';
import { GIVES_WAY } from './fit-row.ts';

/** Whether a page shows the server's present state. Phones show only the icon. */
export function SyncMark({ isFetching, hasFailed = false }: { isFetching: boolean; hasFailed?: boolean }) {
  const { isDesktopApp, isBackendOnline } = useBackendStatus();
  if (isDesktopApp && !isBackendOnline) {
    const stored = 'Sem internet — salvo no computador';
    return (
      <Badge tone="warning" title={stored}>
        <CloudUpload />
        <Words>{stored}</Words>
      </Badge>
    );
  }
  if (hasFailed) {
    const failed = 'Falha ao atualizar';
    return (
      <Badge tone="warning" role="status" title={failed}>
        <TriangleExclamationPoint />
        <Words>{failed}</Words>
      </Badge>
    );
  }
  const state = isFetching ? 'Atualizando...' : 'Sincronizado';
  return (
    <span className="flex shrink-0 items-center gap-1.5 text-xs text-ink-muted" title={state}>
      <RefreshCw className={isFetching ? 'size-3.5 animate-spin' : 'size-3.5'} />
      <Words>{state}</Words>
    </span>
  );
}

/** Both states of the connected mark take the same room, so that a refresh moves nothing in the header. */
function Words({ children }: { children: string }) {
  return (
    <span
      data-gives-way={GIVES_WAY.syncWords}
      className="whitespace-nowrap not-data-tight:sm:min-w-20 data-tight:sr-only max-sm:sr-only"
    >
      {children}
    </span>
  );
}
