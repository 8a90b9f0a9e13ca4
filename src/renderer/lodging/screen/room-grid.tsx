import { type KeyboardEvent, useRef } from 'react';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import type { Quarto, Reserva } from '../hospedagem-record.ts';
import { type GridRun, gridRuns, type occupancyByRoom } from '../occupancy.ts';
import { roomLabel } from '../room-label.ts';
import { cellAfterKey } from './grid-keys.ts';

export interface RoomGridActions {
  /** Absent for who may not reserve. */
  onBook?: (quartoId: string, day: string) => void;
  /** Absent for who may not change rooms. */
  onEditRoom?: (quarto: Quarto) => void;
  onOpenReservation: (reserva: Reserva) => void;
  onOpenStays: () => void;
}

interface RoomGridProps extends RoomGridActions {
  rooms: readonly Quarto[];
  days: readonly string[];
  today: string;
  occupancy: ReturnType<typeof occupancyByRoom>;
  /** What is booked in these days isn't known yet: nothing looks free. */
  isLoading: boolean;
  isDue: (quartoId: string) => boolean;
}

/** Rooms against days. One Tab stop, in which the arrows lead from cell to cell. */
export function RoomGrid({ rooms, days, today, occupancy, isLoading, isDue, ...actions }: RoomGridProps) {
  const table = useRef<HTMLTableElement>(null);

  function press(event: KeyboardEvent) {
    const next = table.current && cellAfterKey(table.current, event.key);
    if (!next) return;
    event.preventDefault();
    next.focus();
    next.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  return (
    <div
      className="min-h-40 flex-1 scroll-pl-40 overflow-auto rounded-card bg-surface shadow-card"
      aria-busy={isLoading}
    >
      <table ref={table} className="border-separate border-spacing-0" onKeyDown={press}>
        <thead>
          <tr>
            <th className="sticky top-0 left-0 z-20 w-32 min-w-32 bg-sunken px-3 text-left text-xs font-normal text-ink-muted md:w-44 md:min-w-44">
              Quarto
            </th>
            {days.map((day) => (
              <DayHead key={day} day={day} isToday={day === today} />
            ))}
          </tr>
        </thead>
        <tbody>
          {rooms.map((quarto, row) => (
            <RoomRow
              key={quarto.id}
              quarto={quarto}
              days={days}
              spans={occupancy.get(quarto.id)}
              isLoading={isLoading}
              isDue={isDue(quarto.id)}
              isFirst={row === 0}
              actions={actions}
            />
          ))}
        </tbody>
      </table>
    </div>
  );
}

function DayHead({ day, isToday }: { day: string; isToday: boolean }) {
  const date = new Date(`${day}T12:00Z`);
  return (
    <th
      abbr={fullDay.format(date)}
      aria-current={isToday ? 'date' : undefined}
      className={classes(
        'sticky top-0 z-10 h-11 min-w-11 bg-sunken text-xs leading-4 font-normal text-ink-muted',
        isToday && 'font-semibold text-accent-ink',
      )}
    >
      {day.slice(-2)}
      <br />
      {weekday.format(date).replace('.', '')}
    </th>
  );
}

const fullDay = new Intl.DateTimeFormat('pt-BR', { dateStyle: 'full', timeZone: 'UTC' });
const weekday = new Intl.DateTimeFormat('pt-BR', { weekday: 'short', timeZone: 'UTC' });

interface RoomRowProps {
  quarto: Quarto;
  days: readonly string[];
  spans: Parameters<typeof gridRuns>[0];
  isLoading: boolean;
  isDue: boolean;
  /** Its room cell is where Tab enters the grid. */
  isFirst: boolean;
  actions: RoomGridActions;
}

function RoomRow({ quarto, days, spans, isLoading, isDue, isFirst, actions }: RoomRowProps) {
  const label = roomLabel(quarto.numero, quarto.nome);
  return (
    <tr>
      <th className="sticky left-0 z-10 border-t border-line bg-surface p-0 text-left font-medium">
        <button
          type="button"
          tabIndex={isFirst ? 0 : -1}
          title="Editar quarto"
          aria-disabled={!actions.onEditRoom}
          className="flex h-11 w-full flex-col justify-center px-3 text-left not-aria-disabled:hover:bg-sunken aria-disabled:cursor-default"
          onClick={() => actions.onEditRoom?.(quarto)}
        >
          <span className="w-26 truncate md:w-38">{label}</span>
          {isDue && (
            <Badge tone="warning" className="h-4 self-start px-1 text-2xs">
              Vencendo
            </Badge>
          )}
        </button>
      </th>
      {isLoading ? (
        <td colSpan={days.length} className="border-t border-line p-1">
          <div className="h-8 animate-pulse rounded-badge bg-sunken" />
        </td>
      ) : (
        gridRuns(spans, days).map((run) => (
          <td key={run.first} colSpan={run.days} className="border-t border-l border-line p-0.5">
            <RunButton run={run} quarto={quarto} actions={actions} />
          </td>
        ))
      )}
    </tr>
  );
}

type RunButtonProps = Pick<RoomRowProps, 'quarto' | 'actions'> & { run: GridRun };

function RunButton({ run: { first, occupant }, quarto, actions }: RunButtonProps) {
  const shared = { type: 'button', tabIndex: -1, 'data-day': first } as const;
  if (!occupant) {
    const hint = `Reservar quarto para ${first.split('-').reverse().join('/')}`;
    return (
      <button
        {...shared}
        title={hint}
        aria-label={hint}
        aria-disabled={!actions.onBook}
        className="block h-10 w-full rounded-badge not-aria-disabled:hover:bg-success-soft aria-disabled:cursor-default"
        onClick={() => actions.onBook?.(quarto.id, first)}
      />
    );
  }
  const isStay = occupant.kind === 'estadia';
  const name = isStay ? occupant.estadia.cliente_nome || 'Em estadia' : occupant.reserva.cliente_nome || 'Reservado';
  return (
    <button
      {...shared}
      title={name}
      className={classes(
        'flex h-10 w-full min-w-10 items-center rounded-badge px-2 text-left text-xs font-medium text-white',
        isStay ? 'bg-occupied hover:brightness-90' : 'bg-accent hover:bg-accent-strong',
      )}
      onClick={() => (isStay ? actions.onOpenStays() : actions.onOpenReservation(occupant.reserva))}
    >
      <span className="w-0 flex-1 truncate">{name}</span>
    </button>
  );
}
