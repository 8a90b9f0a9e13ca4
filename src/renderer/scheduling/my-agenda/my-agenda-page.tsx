/*
 * Shows the signed-in member of staff a month of their own appointments as cards, with a month
 * switcher, a status filter and a details dialog. The month and the staff id decide what is
 * fetched; the status only narrows what has already arrived. From the answer comes `own`, which
 * feeds the metrics and the dialog, and from that `shown`, which feeds the cards. Without a staff
 * id nothing is fetched, and a notice takes the place of the list.
 */
import { useQuery } from '@tanstack/react-query';
import { CalendarX, ChevronLeft, ChevronRight, ListTodo, UserRoundX } from 'lucide-react';
import { useEffect, useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { CardGridSkeleton } from '../../shell/page/card-grid.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { addMonths, monthOf } from '../../shell/ui/fields/calendar-days.ts';
import { Select } from '../../shell/ui/fields/select.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Popover } from '../../shell/ui/popover.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useDeviceDay } from '../../shell/use-business-day.ts';
import { AppointmentDetailsDialog } from '../agenda/agenda-dialogs.tsx';
import { appointmentStart } from '../agendamento-record.ts';
import { shownAgendamentosQuery } from '../agendamentos.ts';
import { KeptComandaCharges } from '../comanda/kept-comanda-charges.tsx';
import { monthRange } from '../month-range.ts';
import { signedInStaffId } from '../signed-in-staff.ts';
import { MyAppointmentCard } from './my-appointment-card.tsx';

/** A member of staff's own appointments, a month at a time. */
export function MyAgendaPage() {
  // An empty text stands for a login without a staff id. It switches the query off and brings up
  // the notice below.
  const colaborador_id = signedInStaffId() ?? '';
  const thisMonth = monthOf(useDeviceDay());
  // Null means that no month was picked, so the page follows `thisMonth` when that changes. A
  // picked month stays put.
  const [chosenMonth, setMonth] = useState<string | null>(null);
  const month = chosenMonth ?? thisMonth;
  const [status, setStatus] = useState('');
  // Holds the id and not the appointment, so the dialog gets the record from the latest answer
  // after a refetch. If the id is no longer among `own`, the dialog stays open and receives null.
  const [openedId, setOpenedId] = useState<string | null>(null);
  // The month becomes its first and last day: for March 2026 that is 2026-03-01 to 2026-03-31.
  const query = useQuery({
    ...shownAgendamentosQuery({ ...monthRange(month), colaborador_id }),
    enabled: colaborador_id !== '',
  });
  // Depends on the error alone, so one failure gives one toast, however often the page renders.
  useEffect(() => {
    if (!query.error) return;
    toastApiError(toast.error, query.error, 'Erro', 'Não foi possível carregar a lista de agendamentos.');
  }, [query.error]);

  // Filters by staff id here as well, so that the cards, the metrics and the dialog hold nobody
  // else's appointments whatever the answer contains. It is undefined until there is data.
  const own = query.data?.filter(({ colaborador }) => colaborador.id === colaborador_id);
  // The latest start comes first. `sort` changes its array in place, which is harmless here
  // because `filter` has just made a new one; sorting `own` or `query.data` directly would reorder
  // shared data.
  const shown = own
    ?.filter((agendamento) => !status || agendamento.status === status)
    .sort((one, other) => appointmentStart(other).getTime() - appointmentStart(one).getTime());
  // Counts in `own`, not in `shown`, so picking a status leaves the metrics as they are. Before
  // the data arrives it gives 0, which hides the metric.
  const count = (counted: string) => own?.filter((agendamento) => agendamento.status === counted).length ?? 0;

  return (
    <PageFrame
      header={
        <PageHeader
          icon={ListTodo}
          title="Minha Agenda"
          subtitle="Seus agendamentos do mês em cards"
          isFetching={query.isLoading}
          metrics={[
            { label: 'no mês', value: own?.length ?? 0, color: 'slate' },
            {
              label: 'confirmados',
              value: count('confirmado'),
              color: 'green',
              hidden: count('confirmado') === 0,
            },
            { label: 'concluídos', value: count('concluido'), color: 'blue', hidden: count('concluido') === 0 },
          ]}
        />
      }
      filters={
        <div className="flex flex-wrap gap-2">
          <MonthSwitcher month={month} onMonthChange={setMonth} />
          <div className="min-w-40 flex-1 sm:max-w-56">
            <Select
              aria-label="Status"
              options={statuses}
              value={status}
              onValueChange={setStatus}
              className="border-line-strong hover:border-edge"
            />
          </div>
        </div>
      }
    >
      {colaborador_id === '' ? (
        <EmptyState
          icon={<UserRoundX />}
          title="Colaborador não vinculado"
          description="Esta tela mostra apenas os agendamentos do colaborador logado."
        />
      ) : (
        <ListStates
          rows={shown}
          query={query}
          skeleton={<CardGridSkeleton />}
          empty={
            <EmptyState
              icon={<CalendarX />}
              title="Nenhum agendamento encontrado"
              description="Ajuste os filtros ou navegue para outro mês."
            />
          }
        >
          {(agendamentos) => (
            <div className="grid gap-3 md:gap-4 lg:grid-cols-2 2xl:grid-cols-3">
              {agendamentos.map((agendamento) => (
                <MyAppointmentCard
                  key={agendamento.id}
                  agendamento={agendamento}
                  onOpen={() => setOpenedId(agendamento.id)}
                />
              ))}
            </div>
          )}
        </ListStates>
      )}
      {openedId !== null && (
        <AppointmentDetailsDialog
          isOpen
          onClose={() => setOpenedId(null)}
          agendamento={own?.find(({ id }) => id === openedId) ?? null}
        />
      )}
      <KeptComandaCharges />
    </PageFrame>
  );
}

/**
 * The values are compared with an appointment's `status` exactly as written. The empty one is the
 * initial choice and lets every status through.
 */
const statuses = [
  { value: '', label: 'Todos os status' },
  { value: 'pendente', label: 'Agendado' },
  { value: 'confirmado', label: 'Confirmado' },
  { value: 'cancelado', label: 'Cancelado' },
  { value: 'concluido', label: 'Concluído' },
  { value: 'nao_compareceu', label: 'Não compareceu' },
];

interface MonthSwitcherProps {
  month: string;
  /** Null for the current one. */
  onMonthChange: (month: string | null) => void;
}

/**
 * The month belongs to the page; only whether the popover is open is kept here. The arrows step
 * from the month shown, so going back to the current one by arrow picks it as a fixed month
 * instead of null.
 */
function MonthSwitcher({ month, onMonthChange }: MonthSwitcherProps) {
  const [isOpen, setOpen] = useState(false);
  return (
    <div className="flex gap-1">
      <IconButton variant="secondary" label="Mês anterior" onClick={() => onMonthChange(addMonths(month, -1))}>
        <ChevronLeft />
      </IconButton>
      <Popover
        open={isOpen}
        onOpenChange={setOpen}
        className="min-w-0 p-2"
        trigger={<Button className="w-28">{monthText(month)}</Button>}
      >
        <Button
          variant="quiet"
          onClick={() => {
            // Null rather than the current month's date, so that the page follows the calendar
            // again.
            onMonthChange(null);
            setOpen(false);
          }}
        >
          Ir para o mês atual
        </Button>
      </Popover>
      <IconButton variant="secondary" label="Próximo mês" onClick={() => onMonthChange(addMonths(month, 1))}>
        <ChevronRight />
      </IconButton>
    </div>
  );
}

/** Such as "mar/2026". */
function monthText(month: string): string {
  // A date without a time is read as midnight UTC, so it must be formatted in UTC too. On a device
  // three hours behind, 2026-03-01 would otherwise fall on the evening of 28 February and show as
  // "fev".
  const name = new Intl.DateTimeFormat('pt-BR', { month: 'short', timeZone: 'UTC' }).format(new Date(month));
  // The short name can come with a full stop, as in "mar.", which is dropped. The year is the
  // first four characters of the month's text.
  return `${name.replace('.', '')}/${month.slice(0, 'yyyy'.length)}`;
}
