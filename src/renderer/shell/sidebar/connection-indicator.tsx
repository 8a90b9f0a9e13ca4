import { useBackendStatus } from '../../data/backend-status.ts';
import { connectionBadge, isDesktopOfflineSession } from '../routing/offline-availability.ts';
import { StatusDot } from '../ui/badge.tsx';

export function ConnectionIndicator() {
  const { isBackendOnline } = useBackendStatus();
  if (isDesktopOfflineSession() && isBackendOnline) {
    return (
      <StatusDot tone="accent" className="text-accent-ink *:animate-pulse">
        Reconectando...
      </StatusDot>
    );
  }
  const { label, tone } = connectionBadge(isBackendOnline);
  return <StatusDot tone={tone}>{label}</StatusDot>;
}
