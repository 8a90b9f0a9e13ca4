import { CalendarDays, CalendarPlus, ClipboardList, Settings } from 'lucide-react';
import { useState } from 'react';
import { addDays } from '../../data/days.ts';
import { queryClient } from '../../data/query-client.ts';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { type Action, ActionButton } from '../../shell/page/action.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { useDeviceDay } from '../../shell/use-business-day.ts';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import { useShownDay } from '../../shell/use-shown-day.ts';
import { agendamentosKey, type ExclusaoAgendamento, excluirAgendamento } from '../agendamentos.ts';
import { NewAppointmentDialog } from '../booking/new-appointment-dialog.tsx';
import { WalkInComandaDialog } from '../booking/walk-in-comanda-dialog.tsx';
import { KeptComandaCharges } from '../comanda/kept-comanda-charges.tsx';
import { useOwnComandasOnly } from '../use-own-comandas-only.ts';
import { NO_FILTERS } from './agenda-appointment-rules.ts';
import { AgendaDayGrid } from './agenda-day-grid.tsx';
import { AgendaDialogs, type AgendaOpenings } from './agenda-dialogs.tsx';
import { AgendaFilterBar } from './agenda-filter-bar.tsx';
import { AppointmentSlotOptionsDialog } from './appointment-slot-options-dialog.tsx';
import type { AgendaColumn } from './day-grid-rules.ts';
import { useAgendaDay } from './use-agenda-day.ts';
import { useAgendaLiveRefresh } from './use-agenda-live-refresh.ts';
import { useDaySwipe } from './use-day-swipe.ts';

interface ChosenSlot {
  /** hh:mm. */
  time: string;
  column: AgendaColumn;
}

interface Removal extends ExclusaoAgendamento {
  id: string;
  scope: 'single' | 'future';
}

/** The appointment book, a day at a time. */
export function AgendaPage() {
  useAgendaLiveRefresh();
  const isNarrow = useMobileViewport();
  const { isProprietario } = usePermissions();
  const seesAllComandas = useOwnComandasOnly() === null;

  const [day, setDay] = useShownDay(useDeviceDay());
  const [filters, setFilters] = useState(NO_FILTERS);
  const agenda = useAgendaDay(day, filters);
  const swipe = useDaySwipe(isNarrow, (days) => setDay(addDays(day, days)));

  /** The latest that was clicked: the next new appointment begins there. */
  const [slot, setSlot] = useState<ChosenSlot | null>(null);
  const [slotDialog, setSlotDialog] = useState<'options' | 'booking' | null>(null);
  const [openings, setOpenings] = useState<AgendaOpenings>({});
  const open = (changes: AgendaOpenings) => setOpenings((before) => ({ ...before, ...changes }));

  const removeAppointment = useDeletion<Removal>({
    remove: ({ id, scope, ...options }) => excluirAgendamento(id, scope, options),
    refresh() {
      // The sale of its comanda may have gone with it.
      refreshAfterSale();
      return queryClient.invalidateQueries({ queryKey: agendamentosKey });
    },
  });

  function remove(id: string, scope: Removal['scope'] = 'single', options: ExclusaoAgendamento = {}) {
    return removeAppointment([{ id, scope, ...options }], {
      success: removalNews[scope],
      fallback: 'Não foi possível cancelar o agendamento.',
    });
  }

  const actions: Action[] = [
    { label: 'Novo Agendamento', icon: CalendarPlus, run: () => setSlotDialog('booking'), hidden: isNarrow },
    {
      label: seesAllComandas ? 'Comandas' : 'Minhas Comandas',
      icon: ClipboardList,
      run: () => open({ comandas: true }),
    },
    { label: 'Configurações', icon: Settings, run: () => open({ settings: true }), hidden: !isProprietario },
  ];

  return (
    <PageFrame
      header={
        <PageHeader
          icon={CalendarDays}
          title="Agendamentos"
          subtitle="Gerencie seus agendamentos de forma simples e eficiente"
          isFetching={agenda.month.isLoading}
          metrics={[
            { label: 'hoje', value: agenda.counts.today, color: 'blue' },
            { label: 'semana', value: agenda.counts.week, color: 'slate' },
            { label: 'mês', value: agenda.counts.month, color: 'slate' },
          ]}
          actions={actions.map((action, place) => (
            <ActionButton key={action.label} action={action} variant={place === 0 ? 'primary' : undefined} />
          ))}
        />
      }
      filters={
        <AgendaFilterBar
          day={day}
          onDayChange={setDay}
          filters={filters}
          onFiltersChange={setFilters}
          agendamentos={agenda.agendamentos}
          colaboradores={agenda.colaboradores}
        />
      }
    >
      <div className="flex min-h-0 flex-1 flex-col gap-2 max-md:touch-pan-y" {...swipe}>
        {agenda.settings.map(({ query, failure }) => (
          <FailedReadNotice key={failure} query={query}>
            {failure}
          </FailedReadNotice>
        ))}
        {agenda.month.data && (
          <FailedReadNotice query={agenda.month}>Não foi possível atualizar a lista.</FailedReadNotice>
        )}
        {agenda.month.isLoadingError ? (
          <ErrorState
            title="Não foi possível carregar os agendamentos."
            retrying={agenda.month.isFetching}
            onRetry={() => agenda.month.refetch()}
          />
        ) : agenda.isPending ? (
          <GridSkeleton />
        ) : (
          <AgendaDayGrid
            appointments={agenda.appointments}
            colaboradores={agenda.columns}
            empresaHorario={agenda.businessDay}
            onOpenAppointment={(id) => open({ details: agenda.agendamentos.find((one) => one.id === id) })}
            onSlotClick={(time, column) => {
              setSlot({ time, column });
              setSlotDialog('options');
            }}
            onMoveAppointment={agenda.move}
            onResizeAppointment={agenda.stretch}
          />
        )}
      </div>

      <AppointmentSlotOptionsDialog
        isOpen={slotDialog === 'options'}
        onClose={() => setSlotDialog(null)}
        hora={slot?.time ?? ''}
        colaborador={slot?.column.nome ?? ''}
        agendamentosNoHorario={slot ? agenda.at(slot.time, slot.column) : []}
        onCancelarAgendamento={remove}
        onNovoAgendamento={() => setSlotDialog('booking')}
      />
      <NewAppointmentDialog
        isOpen={slotDialog === 'booking'}
        onClose={() => {
          setSlotDialog(null);
          setSlot(null);
        }}
        dataInicial={day}
        horaInicial={slot?.time}
        colaboradorIdInicial={slot?.column.colaborador_id ?? undefined}
        colaboradores={agenda.colaboradores}
      />
      <AgendaDialogs
        day={day}
        agendamentos={agenda.agendamentos}
        colaboradores={agenda.colaboradores}
        openings={openings}
        onChange={open}
        onExcluirAgendamento={remove}
      />
      <WalkInComandaDialog
        isOpen={openings.walkIn === true}
        onClose={() => open({ walkIn: false })}
        onComandaAberta={(comanda) => open({ comanda })}
      />
      <KeptComandaCharges />
    </PageFrame>
  );
}

const removalNews: Record<Removal['scope'], [string, string]> = {
  single: ['Agendamento removido', 'O agendamento foi removido com sucesso.'],
  future: ['Agendamentos removidos', 'Este agendamento e os próximos da série foram removidos.'],
};

function GridSkeleton() {
  return (
    <div role="status" aria-label="Carregando" className="grid min-h-64 flex-1 animate-pulse gap-4 md:grid-cols-3">
      {repeat(3, (column) => (
        <SkeletonBlock key={column} className="h-full rounded-card max-md:not-first:hidden" />
      ))}
    </div>
  );
}
