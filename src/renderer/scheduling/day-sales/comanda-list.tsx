/*
 * Lists the comandas of one kind as table rows or as cards, and hands the one pressed to `onOpen`.
 * The comandas come already chosen by kind and day; here they are sorted, paged and turned into
 * text. Columns and cards share the same small helpers, so that customer, service and amount read
 * alike in both. The count above the list is of all comandas given, not of the page shown.
 */
import { ClipboardList } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { DataTable } from '../../shell/page/data-table.tsx';
import { usePagedRows } from '../../shell/page/paging.ts';
import { PagingFooter } from '../../shell/page/paging-footer.tsx';
import type { TableColumn } from '../../shell/page/table-layout.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { Agendamento } from '../agendamento-record.ts';
import { appointmentTimeSpan } from '../details/appointment-time-span.ts';
import { appointmentCentavos, type ComandaKind, latestFirst, resolveComandaClientName } from './day-comandas.ts';
import { onDayText } from './sales-view.ts';

interface ComandaListProps {
  kind: ComandaKind;
  comandas: readonly Agendamento[];
  /**
   * Empty for all days; the table's time column then names the day as well.
   */
  day: string;
  /**
   * Needed to find the customer in records where customer and member of staff are swapped.
   */
  staffNames: readonly string[];
  onOpen: (agendamento: Agendamento) => void;
}

export function ComandaList({ kind, comandas, day, staffNames, onOpen }: ComandaListProps) {
  // Sorted before it is paged, so the first page holds the latest of all comandas and not just the
  // latest of some page.
  const { rows, paging } = usePagedRows(latestFirst(comandas), 10, { day });
  const customerOf = (agendamento: Agendamento) => resolveComandaClientName(agendamento, staffNames);
  // One badge serves every row, since the list holds a single kind.
  const badge = kind === 'aberta' ? <Badge tone="accent">Aberta</Badge> : <Badge tone="success">Fechada</Badge>;
  const hoursOf = (agendamento: Agendamento) => {
    const { startText, endText } = appointmentTimeSpan(agendamento);
    return `${startText} - ${endText}`;
  };
  // Cards show the day at all times, the table just when no day is chosen.
  const whenOf = (agendamento: Agendamento) => `${appointmentTimeSpan(agendamento).dayText} • ${hoursOf(agendamento)}`;
  const columns: TableColumn<Agendamento>[] = [
    { title: 'Cliente', cell: customerOf },
    { title: 'Serviço', cell: serviceOf },
    { title: 'Status', cell: () => badge },
    { title: 'Horário', cell: (agendamento) => (day ? hoursOf(agendamento) : whenOf(agendamento)) },
    { title: 'Valor', align: 'right', cell: (agendamento) => formatCentavos(appointmentCentavos(agendamento)) },
    {
      title: 'Ação',
      align: 'center',
      cell: (agendamento) => (
        <Button size="sm" onClick={() => onOpen(agendamento)}>
          Ver comanda
        </Button>
      ),
    },
  ];

  return (
    <>
      <p role="status" className="mb-3 text-ink-muted">
        <b className="font-semibold text-ink">{comandas.length}</b> comanda(s) {kind}(s)
        {onDayText(day)}
      </p>
      <DataTable
        rows={rows}
        columns={columns}
        empty={<EmptyState icon={<ClipboardList />} title={`Nenhuma comanda ${kind}.`} />}
        card={(agendamento) => (
          <button
            type="button"
            onClick={() => onOpen(agendamento)}
            className="block w-full rounded-card bg-canvas p-4 text-left"
          >
            <span className="flex items-start justify-between gap-2">
              <span className="text-base font-semibold wrap-anywhere">{customerOf(agendamento)}</span>
              {badge}
            </span>
            <span className="block text-xs text-ink-muted">Toque para abrir a comanda</span>
            <Fact name="Quando:">{whenOf(agendamento)}</Fact>
            <Fact name="Serviço:">{serviceOf(agendamento)}</Fact>
            <Fact name="Valor:">{formatCentavos(appointmentCentavos(agendamento))}</Fact>
          </button>
        )}
      />
      <PagingFooter paging={paging} />
    </>
  );
}

/**
 * The id decides, not the name: a service whose id is null shows as a dash even if it has a name.
 */
function serviceOf({ servico }: Agendamento): string {
  return servico.id === null ? '-' : servico.nome;
}

/**
 * Made of spans because it sits inside a button, where HTML allows no `p` or `div`.
 */
function Fact({ name, children }: { name: string; children: React.ReactNode }) {
  return (
    <span className="mt-1 block">
      <span className="text-ink-muted">{name}</span> <span className="font-medium">{children}</span>
    </span>
  );
}
