import { CalendarOff, Users } from 'lucide-react';
import { useRef, useState } from 'react';
import { hhmmToMinutes, minutesToHhmm } from '../../data/time-of-day.ts';
import { DragArea, type DragPosition, type DropPosition } from '../../shell/drag/drag-area.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import type { ColaboradorAgenda } from '../colaborador-agenda-record.ts';
import { signedInStaffId } from '../signed-in-staff.ts';
import { type AgendaAppointment, type AgendaBusinessDay, minuteOfDay } from './agenda-appointment-rules.ts';
import { AppointmentCard } from './appointment-card.tsx';
import { ColumnHeads, ColumnPager } from './column-heads.tsx';
import {
  type AgendaColumn,
  columnIdOf,
  columnsOf,
  daySlots,
  type PlacedCard,
  placeCards,
  slotRowHeight,
} from './day-grid-rules.ts';
import { GridColumn } from './grid-column.tsx';
import { useGridKeys } from './use-grid-keys.ts';
import { useTouchLayout } from './use-touch-layout.ts';

interface AgendaDayGridProps {
  appointments: readonly AgendaAppointment[];
  /** Each gets a column. So does whoever else has an appointment. */
  colaboradores: readonly ColaboradorAgenda[];
  /** Null for a day without hours of its own. */
  empresaHorario: AgendaBusinessDay | null;
  onOpenAppointment: (id: string) => void;
  /** `slot` is hh:mm. */
  onSlotClick: (slot: string, column: AgendaColumn) => void;
  /** Answers false when the card stays where it was. `colaborador_id` is null in a column without a member. */
  onMoveAppointment: (id: string, slot: string, colaborador_id: string | null) => boolean;
  onResizeAppointment: (id: string, durationMinutes: number) => boolean;
}

/** Where a card shows while it is dragged or stretched, and until the list has followed. */
interface HeldCard {
  id: string;
  columnId?: string;
  minute?: number;
  duration?: number;
  isLetGo: boolean;
}

/** A day of the appointment book: the times down the side, a column for each member of staff. */
export function AgendaDayGrid({
  appointments,
  colaboradores,
  empresaHorario,
  onOpenAppointment,
  onSlotClick,
  onMoveAppointment,
  onResizeAppointment,
}: AgendaDayGridProps) {
  const isTouch = useTouchLayout();
  const allColumns = columnsOf(colaboradores, appointments);
  /** Of the only column that a phone shows, at first the user's own. It stays from day to day, whoever else has one. */
  const [pagedId, setPagedId] = useState(signedInStaffId);
  const paged = Math.max(
    0,
    allColumns.findIndex(({ id }) => id === pagedId),
  );
  const isPaged = isTouch && allColumns.length > 1;
  const columns = isPaged ? allColumns.slice(paged, paged + 1) : allColumns;

  const [held, setHeld] = useState<HeldCard | null>(null);
  const [drawn, setDrawn] = useState(appointments);
  if (drawn !== appointments) {
    setDrawn(appointments);
    if (held?.isLetGo) setHeld(null);
  }
  /** A card opens no sooner than this after it was moved. */
  const opensFrom = useRef<{ id: string; time: number }>({ id: '', time: 0 });

  const slots = daySlots(empresaHorario, appointments);
  const rowHeight = slotRowHeight(slots.step, isTouch);
  const shown = appointments.map((appointment) => withHeld(appointment, held));
  const cards = columns.map((column) =>
    placeCards(
      shown.filter((appointment) => (heldColumn(appointment.id) ?? columnIdOf(appointment)) === column.id),
      slots,
    ),
  );
  const { stop, setStop, press } = useGridKeys(columns, cards, slots.times.length);

  function heldColumn(id: string): string | undefined {
    return held?.id === id ? held.columnId : undefined;
  }

  function slotAt(y: number): string {
    const row = Math.max(0, Math.min(Math.floor(y / rowHeight), slots.times.length - 1));
    return slots.times[row] ?? '';
  }

  function follow(position: DragPosition | null) {
    setHeld((before) => {
      if (!position) return before?.isLetGo ? before : null;
      if (position.place === null) return { id: position.id, isLetGo: false };
      const minute = hhmmToMinutes(slotAt(position.y));
      const isSame = before?.id === position.id && before.minute === minute && before.columnId === position.place;
      return isSame ? before : { id: position.id, columnId: position.place, minute, isLetGo: false };
    });
    if (position) keepClosed(position.id, 500);
  }

  function drop({ id, place, y }: DropPosition) {
    const appointment = appointments.find((one) => one.id === id);
    const column = columns.find((one) => one.id === place);
    if (!appointment || !column) return;
    keepClosed(id, 350);
    const slot = slotAt(y);
    const isMoved = slot !== timeOf(appointment) || place !== columnIdOf(appointment);
    const isTaken = isMoved && onMoveAppointment(id, slot, column.colaborador_id);
    setHeld(isTaken ? { id, columnId: place, minute: hhmmToMinutes(slot), isLetGo: true } : null);
  }

  function stretch(appointment: AgendaAppointment, duration: number, isLetGo: boolean) {
    const { id, durationMinutes } = appointment;
    if (isLetGo) keepClosed(id, 350);
    const isKept = !isLetGo || (duration !== durationMinutes && onResizeAppointment(id, duration));
    setHeld(isKept ? { id, duration, isLetGo } : null);
  }

  function keepClosed(id: string, milliseconds: number) {
    opensFrom.current = { id, time: Date.now() + milliseconds };
  }

  function open(id: string) {
    if (opensFrom.current.id !== id || Date.now() >= opensFrom.current.time) onOpenAppointment(id);
  }

  const isClosed = empresaHorario?.fechado === true;
  if (isClosed && appointments.length === 0) {
    return <EmptyState icon={<CalendarOff />} title="Empresa fechada neste dia" />;
  }
  if (allColumns.length === 0) {
    return (
      <EmptyState
        icon={<Users />}
        title="Nenhum colaborador na agenda"
        description="Atribua serviços aos colaboradores nas configurações para agendar por aqui."
      />
    );
  }
  return (
    <div className="flex min-h-64 flex-1 flex-col gap-2">
      {isClosed && <Notice tone="warning">Empresa fechada neste dia</Notice>}
      {isPaged && (
        <ColumnPager
          columns={allColumns}
          index={paged}
          onIndexChange={(index) => setPagedId(allColumns[index]?.id ?? null)}
        />
      )}
      <div className="relative min-h-0 flex-1 scroll-pt-12 scroll-pl-30 overflow-auto rounded-card bg-surface shadow-card max-md:touch-pan-y">
        <div style={{ minWidth: isTouch ? undefined : 120 + 180 * columns.length }}>
          {!isPaged && <ColumnHeads columns={columns} isTouch={isTouch} />}
          <DragArea
            nameItem={(id) => `o agendamento de ${appointments.find((one) => one.id === id)?.nomes ?? ''}`}
            namePlace={({ place, y }) => `${columns.find(({ id }) => id === place)?.nome ?? ''}, ${slotAt(y)}`}
            verticalStep={rowHeight}
            onMove={follow}
            onDrop={drop}
          >
            <div className="flex" style={{ height: slots.times.length * rowHeight }}>
              <SlotTimes times={slots.times} rowHeight={rowHeight} isTouch={isTouch} />
              {/* biome-ignore lint/a11y/noStaticElementInteractions: the arrow keys lead from control to control. */}
              <div
                className="relative isolate flex min-w-0 flex-1 bg-[linear-gradient(var(--color-line)_1px,transparent_1px)]"
                style={{ backgroundSize: `100% ${rowHeight}px` }}
                onKeyDown={(event) => !(held && !held.isLetGo) && press(event)}
              >
                {columns.map((column) => (
                  <GridColumn
                    key={column.id}
                    column={column}
                    times={slots.times}
                    rowHeight={rowHeight}
                    stop={stop?.columnId === column.id && !stop.card ? stop.row : null}
                    onStopChange={(row) => setStop({ columnId: column.id, row })}
                    onSlotClick={(slot) => onSlotClick(slot, column)}
                  />
                ))}
                {inLastingOrder(cards).map(({ card, column, order }) => (
                  <AppointmentCard
                    key={card.appointment.id}
                    card={card}
                    column={{ index: column, of: columns.length }}
                    order={order}
                    rowHeight={rowHeight}
                    step={slots.step}
                    isTouch={isTouch}
                    isHeld={held?.id === card.appointment.id && !held.isLetGo}
                    isStop={stop?.card === card.appointment.id}
                    onOpen={() => open(card.appointment.id)}
                    onStretch={stretch}
                  />
                ))}
              </div>
            </div>
          </DragArea>
        </div>
      </div>
    </div>
  );
}

function SlotTimes({ times, rowHeight, isTouch }: { times: readonly string[]; rowHeight: number; isTouch: boolean }) {
  return (
    <div
      className="sticky left-0 z-10 shrink-0 border-r border-line bg-surface text-xs text-ink-muted tabular-nums"
      style={{ width: isTouch ? 42 : 120 }}
    >
      {times.map((time) => (
        <div key={time} className="border-t border-line pt-1 text-center" style={{ height: rowHeight }}>
          {time}
        </div>
      ))}
    </div>
  );
}

/** An element that changes its place among others loses the focus: a moved card keeps its place, and changes its layer. */
function inLastingOrder(cards: readonly PlacedCard[][]) {
  const all = cards.flatMap((ofColumn, column) => ofColumn.map((card, order) => ({ card, column, order })));
  return all.sort((one, other) => (one.card.appointment.id < other.card.appointment.id ? -1 : 1));
}

function withHeld(appointment: AgendaAppointment, held: HeldCard | null): AgendaAppointment {
  if (held?.id !== appointment.id) return appointment;
  const data = new Date(appointment.data);
  if (held.minute !== undefined) data.setHours(0, held.minute);
  return { ...appointment, data, durationMinutes: held.duration ?? appointment.durationMinutes };
}

function timeOf({ data }: AgendaAppointment): string {
  return minutesToHhmm(minuteOfDay(data));
}
