import { useBackendStatus } from '../../data/backend-status.ts';
import { connectionBadge, isDesktopOfflineSession } from '../routing/offline-availability.ts';
import { reconnectNow } from '../start-up/reconnect-now.ts';
import { StatusDot } from '../ui/badge.tsx';

export function ConnectionIndicator() {
  const { isBackendOnline } = useBackendStatus();
  if (isDesktopOfflineSession() && isBackendOnline) {
    return (
      <button type="button" title="Reconectar agora" className="cursor-pointer text-left" onClick={reconnectNow}>
        <StatusDot tone="accent" className="text-accent-ink *:animate-pulse">
          Reconectando...
        </StatusDot>
      </button>
    );
  }
  const { label, tone } = connectionBadge(isBackendOnline);
  return <StatusDot tone={tone}>{label}</StatusDot>;
}
