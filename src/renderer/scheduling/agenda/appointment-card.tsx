import { minutesToHhmm } from '../../data/time-of-day.ts';
import { useDragItem } from '../../shell/drag/drag-hooks.ts';
import { classes } from '../../shell/ui/classes.ts';
import { softTone, solidTone, type Tone } from '../../shell/ui/tone.ts';
import { minuteOfDay } from './agenda-appointment-rules.ts';
import { appointmentStatusText, appointmentStatusTone } from './appointment-status-look.ts';
import { type PlacedCard, stretchedDuration, takesTime } from './day-grid-rules.ts';
import { type StretchHandler, StretchStrip } from './stretch-strip.tsx';

interface AppointmentCardProps {
  card: PlacedCard;
  column: { index: number; of: number };
  /** The higher, the further on top. */
  order: number;
  rowHeight: number;
  step: number;
  isTouch: boolean;
  /** It is being moved or stretched. */
  isHeld: boolean;
  /** The Tab key leads to it. */
  isStop: boolean;
  onOpen: () => void;
  onStretch: StretchHandler;
}

/** Dragged by itself it moves, dragged by its lower edge it is stretched. */
export function AppointmentCard({
  card: { appointment, row, rows, depth },
  column,
  order,
  rowHeight,
  step,
  isTouch,
  isHeld,
  isStop,
  onOpen,
  onStretch,
}: AppointmentCardProps) {
  const { id, nomes, servico, status, data, durationMinutes } = appointment;
  const drag = useDragItem(id, isTouch);
  const tone = appointmentStatusTone(status);
  const height = Math.max(rowHeight, rows * rowHeight);
  const start = minutesToHhmm(minuteOfDay(data));
  const span = `${start}–${minutesToHhmm((minuteOfDay(data) + durationMinutes) % (24 * 60))}`;
  const width = 100 / column.of;
  // A finger needs room beside a card whose time can be booked again.
  const share = isTouch && !takesTime(appointment) ? 0.6 : 1;
  const inset = Math.min(depth, 4) * 12;
  return (
    <button
      type="button"
      {...drag.props}
      data-stop="card"
      data-no-swipe
      tabIndex={isStop ? 0 : -1}
      title={`${span} · ${nomes} · ${servico} · ${appointmentStatusText(status)}`}
      onClick={onOpen}
      className={classes(
        'group absolute flex flex-col overflow-hidden rounded-control border border-l-4 border-surface px-2 text-left text-xs leading-4 select-none',
        softTone[tone],
        edgeTone[tone],
        height >= 40 && 'py-0.5',
        isHeld && 'cursor-grabbing shadow-menu',
      )}
      style={{
        zIndex: isHeld ? HELD_LAYER : order,
        top: row * rowHeight + 1,
        height: height - 1,
        left: `calc(${column.index * width}% + ${inset + 2}px)`,
        // The rest of the column's width still takes clicks on the slot below.
        width: `calc(${width * share}% - ${inset + 12}px)`,
      }}
    >
      {height < 40 ? (
        <span className="flex w-full flex-1 items-center gap-1.5">
          <span className="shrink-0 tabular-nums">{start}</span>
          <span className="min-w-0 flex-1 truncate font-semibold">{isTouch ? firstWord(nomes) : nomes}</span>
          <StatusBadge status={status} tone={tone} isShort={!isTouch} />
        </span>
      ) : (
        <>
          <span className="flex w-full scroll-mt-1 items-center justify-between gap-1.5">
            <span className="shrink-0 tabular-nums">{isTouch ? start : span}</span>
            <StatusBadge status={status} tone={tone} />
          </span>
          <span className="w-full truncate text-sm leading-4.5 font-semibold">
            {isTouch ? firstWord(nomes) : nomes}
          </span>
          <span className="w-full truncate">{servico}</span>
        </>
      )}
      <StretchStrip
        appointment={appointment}
        tone={tone}
        durationAfter={(from, pixels) => stretchedDuration(from, pixels / rowHeight, step)}
        onStretch={onStretch}
      />
    </button>
  );
}

const firstWord = (name: string) => name.split(' ')[0];

const HELD_LAYER = 1000;

const edgeTone: Record<Tone, string> = {
  neutral: 'border-l-ink-faint',
  accent: 'border-l-accent',
  success: 'border-l-success',
  warning: 'border-l-warning',
  danger: 'border-l-danger',
  violet: 'border-l-violet',
};

function StatusBadge({ status, tone, isShort = false }: { status: string; tone: Tone; isShort?: boolean }) {
  const text = appointmentStatusText(status);
  return (
    <span className="flex min-w-2 items-center gap-1 text-2xs font-semibold">
      <span className={classes('size-1.5 shrink-0 rounded-full', solidTone[tone])} />
      <span className={isShort ? 'sr-only' : 'truncate'}>{text}</span>
    </span>
  );
}
