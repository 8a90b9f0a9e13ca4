import { Send } from 'lucide-react';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Notice } from '../../shell/ui/notice.tsx';
import { useUnsentCount } from './unsent-lines.ts';

interface UnsentNoticeProps {
  comandaId: string;
  /** Leads back to the summary, from which the order is sent. */
  onOpenOrder: () => void;
  className?: string;
}

/** The kitchen knows nothing of what was chosen and never sent. */
export function UnsentNotice({ comandaId, onOpenOrder, className }: UnsentNoticeProps) {
  const count = useUnsentCount([comandaId]);
  if (count === 0) return null;
  return (
    <Notice tone="warning" className={classes('shrink-0 px-3 py-1.5', className)}>
      <span className="flex flex-wrap items-center justify-between gap-x-3">
        {unsentText(count)}
        <Button onClick={onOpenOrder}>Ver pedido</Button>
      </span>
    </Notice>
  );
}

/** The same on the tile of a comanda, or of the table at which it is. */
export function UnsentMark({ comandaIds }: { comandaIds: readonly string[] }) {
  const count = useUnsentCount(comandaIds);
  if (count === 0) return null;
  return (
    <Badge tone="warning" className="h-5 px-1.5" title={unsentText(count)}>
      <Send />
      <span aria-hidden="true">{count}</span>
      <span className="sr-only">{unsentText(count)}</span>
    </Badge>
  );
}

export function unsentText(count: number): string {
  return count === 1 ? '1 item não enviado' : `${count} itens não enviados`;
}
