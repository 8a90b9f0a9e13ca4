import { useOfflineMode } from '../../data/offline-mode.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';

interface ReadFailureProps {
  onRetry: () => unknown;
  /** Takes its place while the server is away, when trying again is no use. */
  offline?: string;
  children: string;
}

export function ReadFailure({ onRetry, offline, children }: ReadFailureProps) {
  const isOffline = useOfflineMode();
  if (isOffline && offline) return <Notice tone="warning">{offline}</Notice>;
  return (
    <Notice tone="danger">
      <div className="flex flex-wrap items-center justify-between gap-2">
        {children}
        <Button size="sm" onClick={() => onRetry()}>
          Tentar Novamente
        </Button>
      </div>
    </Notice>
  );
}
