/*
 * Shows the state of the connection as a dot with a label, and what still waits to be sent. When
 * an offline session meets a backend that is online again, a button that reconnects at once takes
 * the place of both. Otherwise connectionBadge picks the label and tone, and the unsent changes
 * follow unless the desktop is offline.
 */
import { useBackendStatus } from '../../data/backend-status.ts';
import { useUnsentChanges } from '../../data/sync/unsent-changes.ts';
import { connectionBadge, isDesktopOffline, isDesktopOfflineSession } from '../routing/offline-availability.ts';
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
  return (
    <>
      <StatusDot tone={tone}>{label}</StatusDot>
      {!isDesktopOffline(isBackendOnline) && <UnsentChanges />}
    </>
  );
}

/** What was done without a connection and stays here until somebody logs in who may send it. */
function UnsentChanges() {
  const unsent = useUnsentChanges();
  if (unsent.length === 0) return null;
  const total = unsent.reduce((sum, { count }) => sum + count, 0);
  // An empty name counts as missing too, which ?? would let through.
  const nameOf = ({ companyName }: (typeof unsent)[number]) => companyName || 'outra empresa';
  // Counts of 2 and 3 give "5 por enviar" with both names in the line, while this tooltip text
  // keeps the count of each company.
  const counts = unsent.map((company) => `${nameOf(company)} (${company.count})`).join(', ');
  return (
    <p
      className="-my-0.5 truncate text-xs text-warning-ink"
      title={`Feito sem conexão, não pôde ser enviado com este login: ${counts}`}
    >
      {total} por enviar: {unsent.map(nameOf).join(', ')}
    </p>
  );
}
