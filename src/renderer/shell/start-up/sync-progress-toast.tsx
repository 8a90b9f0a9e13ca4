import { LoaderCircle } from 'lucide-react';
import { useSyncProgress } from '../../data/sync/use-sync-progress.ts';
import { ProgressBar } from '../ui/progress-bar.tsx';

/** Says that the local database is being brought up to date. It leaves the counter's footer free and takes no clicks. */
export function SyncProgressToast() {
  const { isRunning, message, progress } = useSyncProgress();
  if (!isRunning) return null;

  const percentage = Math.round(Math.min(100, Math.max(0, progress || 0)));
  return (
    <div
      role="status"
      className="pointer-events-none fixed right-4 bottom-28 z-60 w-80 max-w-[calc(100vw-2rem)] rounded-card bg-surface p-4 shadow-menu"
    >
      <div className="flex items-start gap-3">
        <LoaderCircle className="size-5 shrink-0 animate-spin text-accent" />
        <div className="min-w-0 flex-1">
          <p className="font-semibold">Sincronizando informacoes</p>
          <p className="truncate text-ink-muted">{message || 'Atualizando dados locais do desktop'}</p>
        </div>
        <span className="money font-semibold">{percentage}%</span>
      </div>
      <ProgressBar label="Sincronização" percent={percentage} className="mt-3" />
    </div>
  );
}
