/*
 * Frames the histories of a customer: a header with the customer's name, a summary that stays put,
 * a scrolling body and a footer. `HistoryDialog` keeps no state; it asks to be closed through
 * `onClose`, and the caller does so by no longer rendering it. `HistorySummary` is meant for its
 * `summary` slot and `loadingHistory` for the list while its rows are on their way.
 */
import { LoaderCircle } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { focusFrame } from '../../shell/ui/dialogs/focus-return.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { inkTone, type Tone } from '../../shell/ui/tone.ts';
import type { Cliente } from '../cliente-record.ts';

interface HistoryDialogProps {
  title: string;
  icon: ReactNode;
  /**
   * Just the name is read, so a caller needn't hold a whole record.
   */
  customer: Pick<Cliente, 'nome'>;
  /** Stays in sight above the list: a `HistorySummary`, and filters. Nothing while the sums are unknown. */
  summary?: ReactNode;
  /** Stand before "Fechar". */
  actions?: ReactNode;
  onClose: () => void;
  children: ReactNode;
}

/** The frame of a customer's histories. Open while it is mounted. */
export function HistoryDialog({ title, icon, customer, summary, actions, onClose, children }: HistoryDialogProps) {
  // `open` is constant, so the dialog's own wish to close, as on Escape, only reaches the caller
  // as `onClose`. The header has no close button because "Fechar" stands in the footer.
  return (
    <Dialog
      open
      onOpenChange={(open) => !open && onClose()}
      onOpenAutoFocus={focusFrame}
      size="lg"
      className="sm:h-168"
    >
      <DialogHeader icon={icon} title={title} subtitle={customer.nome} closable={false} />
      {summary && <div className="shrink-0 space-y-3 border-b border-line px-5 py-4">{summary}</div>}
      <DialogBody className="space-y-2 py-3">{children}</DialogBody>
      <DialogFooter>
        {actions}
        <Button onClick={onClose}>Fechar</Button>
      </DialogFooter>
    </Dialog>
  );
}

interface HistorySummaryProps {
  label: string;
  /** The amount. */
  children: ReactNode;
  tone?: Tone;
  note?: ReactNode;
}

/**
 * The label also names the section for screen readers. `tone` colours the amount alone, not the
 * label or the note.
 */
export function HistorySummary({ label, children, tone = 'neutral', note }: HistorySummaryProps) {
  return (
    <section aria-label={label} className="rounded-card bg-canvas px-4 py-3">
      <p className="flex items-baseline justify-between gap-4">
        <span className="font-medium">{label}</span>
        <span className={classes('money text-2xl font-semibold', inkTone[tone])}>{children}</span>
      </p>
      {note && <p className="text-ink-muted tabular-nums">{note}</p>}
    </section>
  );
}

/**
 * One ready-made element shared by the histories, which works because it takes nothing from them.
 */
export const loadingHistory = (
  <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando histórico..." />
);
