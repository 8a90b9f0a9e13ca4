/*
 * Shows the rooms against a window of days, with buttons to move the window and a filter by the
 * state of the rooms. Bookings become spans per room twice: once for the window that the grid
 * draws, and once for today, which the filter reads. If the window holds today, both come from the
 * same data; otherwise a separate query for that single day supplies the second.
 */
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { ChevronLeft, ChevronRight, DoorOpen } from 'lucide-react';
import { useMemo, useState } from 'react';
import { addDays } from '../../data/days.ts';
import { FailedReadNotice, ListStates } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Loading } from '../../shell/ui/loading.tsx';
import { PillFilter } from '../../shell/ui/pill-filter.tsx';
import { useBusinessDay, useNightDay } from '../../shell/use-business-day.ts';
import { reservasQuery } from '../hospedagem.ts';
import type { Quarto, ReservasPeriodo } from '../hospedagem-record.ts';
import { occupancyByRoom } from '../occupancy.ts';
import { RoomGrid, type RoomGridActions } from './room-grid.tsx';
import { type RoomFilter, roomDueState, roomStatus } from './room-status.ts';

/**
 * The grid's callbacks are part of the props and go through to RoomGrid untouched, as the rest of
 * the destructuring.
 */
interface ReservationsTabProps extends RoomGridActions {
  roomsQuery: UseQueryResult<Quarto[]>;
  /** The active ones. */
  rooms: readonly Quarto[] | undefined;
  /** While another window is read, those of the last one. */
  bookings: UseQueryResult<ReservasPeriodo>;
  days: readonly string[];
  onStartChange: (day: string) => void;
}

/** The wall planner, a window of days at a time. */
export function ReservationsTab({
  roomsQuery,
  rooms,
  bookings,
  days,
  onStartChange,
  ...actions
}: ReservationsTabProps) {
  const [filter, setFilter] = useState<RoomFilter>('all');
  // The first day shown. The arrows move it by 7 days while the window has 21, so two of its three
  // weeks stay in view.
  const [start = ''] = days;
  // Two days that needn't be equal. This one goes to occupancyByRoom to extend overdue stays: with
  // a planned exit on the 9th and this day the 10th, the span ends on the 11th and so still covers
  // the 10th. The night's day below serves the filter, the grid and the "Hoje" button.
  const calendarDay = useBusinessDay();
  const today = useNightDay();
  const showsToday = days.includes(today);

  // The filters speak of today, which another window doesn't hold.
  const ofToday = useQuery({ ...reservasQuery({ inicio: today, fim: today }), enabled: !showsToday });
  // The extra query is disabled while the window holds today, so `now` then has to be the window's
  // own bookings.
  const now = showsToday ? bookings : ofToday;
  const isOtherWindow = bookings.isPlaceholderData;
  // Rebuilt only when the data or the day changes, not when the filter does.
  const occupancy = useMemo(() => occupancyByRoom(bookings.data ?? {}, calendarDay), [bookings.data, calendarDay]);
  const occupancyNow = useMemo(() => occupancyByRoom(now.data ?? {}, calendarDay), [now.data, calendarDay]);
  const estadias = bookings.data?.estadias_ativas ?? [];

  // "vencendo" goes by the due state of the room's stay, the other filters by the room's status
  // today, whichever days the grid shows.
  const passes = ({ id }: Quarto) => {
    if (filter === 'all') return true;
    if (filter === 'vencendo') return roomDueState(estadias, id) === 'vencendo';
    return roomStatus(occupancyNow, id, today) === filter;
  };
  // With a filter set, no room is listed until today's data is there. Coming back to a window with
  // today isn't enough while `bookings` still holds the last window's rows, which may not cover
  // today.
  const isFilterUnknown = filter !== 'all' && (!now.data || (showsToday && isOtherWindow));

  // A failed read replaces the grid only if there are no rows for this window. If older rows of
  // the same window are there, the grid stays and a notice stands above it.
  return (
    <ListStates
      rows={rooms}
      query={roomsQuery}
      skeleton={<Loading>Carregando quartos...</Loading>}
      empty={
        <EmptyState
          icon={<DoorOpen />}
          title={'Nenhum quarto cadastrado ainda. Clique em "Novo quarto" pra começar.'}
        />
      }
    >
      {(active) => (
        <>
          <div className="flex flex-wrap items-center gap-x-4 gap-y-2">
            <div className="flex gap-1">
              <IconButton variant="secondary" label="Semana anterior" onClick={() => onStartChange(addDays(start, -7))}>
                <ChevronLeft />
              </IconButton>
              <Button onClick={() => onStartChange(today)}>Hoje</Button>
              <IconButton variant="secondary" label="Próxima semana" onClick={() => onStartChange(addDays(start, 7))}>
                <ChevronRight />
              </IconButton>
            </div>
            <PillFilter label="Quartos" choices={filters} value={filter} onValueChange={setFilter} />
          </div>
          {bookings.data && (
            <FailedReadNotice query={bookings}>Não foi possível atualizar as reservas.</FailedReadNotice>
          )}
          {filter !== 'all' && !showsToday && (
            <FailedReadNotice query={ofToday}>Não foi possível ver quais quartos estão livres hoje.</FailedReadNotice>
          )}
          {bookings.isError && (!bookings.data || isOtherWindow) ? (
            <ErrorState
              title="Não foi possível carregar as reservas."
              onRetry={() => bookings.refetch()}
              retrying={bookings.isFetching}
            />
          ) : (
            <RoomGrid
              {...actions}
              rooms={isFilterUnknown ? [] : active.filter(passes)}
              days={days}
              today={today}
              occupancy={occupancy}
              isLoading={!bookings.data || isOtherWindow}
              isDue={(id) => roomDueState(estadias, id) === 'vencendo'}
            />
          )}
        </>
      )}
    </ListStates>
  );
}

const dot = (colour: string) => <span className={`size-2 rounded-full ${colour}`} />;

/**
 * Apart from "all" and "vencendo", each value is compared with the result of roomStatus, so it
 * must be spelled the same. `as const` keeps the values as literal types instead of plain strings.
 */
const filters = [
  { value: 'all', label: 'Todos' },
  { value: 'livre', label: 'Livre', icon: dot('bg-success') },
  { value: 'reservado', label: 'Reservado', icon: dot('bg-accent') },
  { value: 'em_estadia', label: 'Em estadia', icon: dot('bg-occupied') },
  { value: 'vencendo', label: 'Vencendo', icon: dot('bg-warning') },
] as const;
