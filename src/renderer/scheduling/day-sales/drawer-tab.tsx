/*
 * Shows the cash in the drawer with the figures that lead to it, and opens the dialogs that add,
 * withdraw or list cash. One query for the day feeds `drawerFigures`, whose results fill the card
 * and the rows. While another day loads, the figures of the previous one stay on screen, dimmed.
 * The error and loading checks must come before the figures are worked out, as these need data.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { ArrowDownToLine, ArrowUpFromLine, ChevronRight } from 'lucide-react';
import { useState } from 'react';
import { localDay } from '../../data/days.ts';
import { formatCentavos } from '../../data/money.ts';
import { CashEntryDialog, CashWithdrawalDialog } from '../../sale/register/cash-movement-dialog.tsx';
import { historicoCaixaQuery } from '../../sales/caixa.ts';
import type { MovimentoCaixaListado } from '../../sales/caixa-record.ts';
import { CashMovementsDialog } from '../../sales/closing/details/cash-movements-dialog.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Loading } from '../../shell/ui/loading.tsx';
import { pressableRowClasses } from '../../shell/ui/tables/row-keys.ts';
import { drawerFigures } from './drawer.ts';

/** The cash of a day's shift; today's while no day is chosen. */
export function DrawerTab({ day }: { day: string }) {
  // Today is worked out anew on each render, so the first render after midnight asks for the new
  // day.
  const history = useQuery({
    ...historicoCaixaQuery(day || localDay(new Date())),
    placeholderData: keepPreviousData,
  });
  // A single value for both dialogs, so that they can't be open together. Whatever change a dialog
  // reports sets it to null and closes it.
  const [movement, setMovement] = useState<'entry' | 'withdrawal' | null>(null);
  // Both opens the list of movements and filters it by type; null means closed.
  const [listed, setListed] = useState<MovimentoCaixaListado['tipo'] | null>(null);

  // The figures of another day must not stand for one that couldn't be read.
  if (history.isError && (!history.data || history.isPlaceholderData)) {
    // Figures already read for this same day don't end up here when a later read fails: they stay,
    // with a notice above them.
    return <ErrorState retrying={history.isFetching} onRetry={() => history.refetch()} />;
  }
  if (!history.data) return <Loading>Carregando caixa...</Loading>;

  // The rows add up to the balance: 10000 at opening, 5000 received and 2000 added, less 3000
  // withdrawn, leave 14000 centavos.
  const { opening, received, entries, withdrawals, balance } = drawerFigures(history.data);
  return (
    <div className={classes('space-y-4 transition-opacity', history.isPlaceholderData && 'opacity-60')}>
      <FailedReadNotice query={history}>Não foi possível atualizar o caixa.</FailedReadNotice>
      <section aria-label="Dinheiro na gaveta" className="flex items-center gap-2 rounded-card bg-success-soft p-5">
        <div className="min-w-0 flex-1">
          <h3 className="font-semibold">Dinheiro na gaveta</h3>
          <p className="text-xs text-ink-muted">Saldo atual do caixa</p>
          <p className="money mt-1 text-3xl font-semibold">{formatCentavos(balance)}</p>
        </div>
        <IconButton label="Reforço" variant="secondary" size="lg" onClick={() => setMovement('entry')}>
          <ArrowDownToLine />
        </IconButton>
        <IconButton label="Retirada" variant="secondary" size="lg" onClick={() => setMovement('withdrawal')}>
          <ArrowUpFromLine />
        </IconButton>
      </section>
      <ul className="divide-y divide-line">
        <DrawerRow label="Valor na abertura" centavos={opening} />
        <DrawerRow label="Recebimentos em dinheiro" centavos={received} />
        <DrawerRow label="Reforços" centavos={entries} onOpen={() => setListed('entrada')} />
        <DrawerRow label="Retiradas" centavos={withdrawals} onOpen={() => setListed('saida')} />
      </ul>

      <CashEntryDialog isOpen={movement === 'entry'} onOpenChange={() => setMovement(null)} />
      <CashWithdrawalDialog isOpen={movement === 'withdrawal'} onOpenChange={() => setMovement(null)} />
      <CashMovementsDialog
        isOpen={listed !== null}
        onClose={() => setListed(null)}
        filtroTipo={listed ?? undefined}
        date={day || undefined}
        periodo={history.data.periodo}
      />
    </div>
  );
}

interface DrawerRowProps {
  label: string;
  centavos: number;
  /** Shows the movements. */
  onOpen?: () => void;
}

/**
 * With `onOpen` the row is a button with an arrow. Without it the row is plain text, with wider
 * padding on the right where the arrow would be.
 */
function DrawerRow({ label, centavos, onOpen }: DrawerRowProps) {
  const content = (
    <>
      <span className="flex-1 text-ink-muted">{label}</span>
      <b className="money text-base font-semibold">{formatCentavos(centavos)}</b>
    </>
  );
  return (
    <li>
      {onOpen ? (
        <button type="button" className={pressableRowClasses} onClick={onOpen}>
          {content}
          <ChevronRight className="size-4 text-ink-muted" />
        </button>
      ) : (
        <p className="flex min-h-14 items-center gap-3 py-1.5 pr-10 pl-3">{content}</p>
      )}
    </li>
  );
}
