import { Plus } from 'lucide-react';
import { type MouseEvent, type PointerEvent, useState } from 'react';
import { useDropPlace } from '../../shell/drag/drag-hooks.ts';
import type { AgendaColumn } from './day-grid-rules.ts';

interface GridColumnProps {
  column: AgendaColumn;
  times: readonly string[];
  rowHeight: number;
  /** The row of the slot that the keys have reached; null while they are elsewhere. */
  stop: number | null;
  onStopChange: (row: number) => void;
  onSlotClick: (slot: string) => void;
}

/** The free slots of a column. Only those that are pointed at have a button: a day has hundreds. */
export function GridColumn({ column, times, rowHeight, stop, onStopChange, onSlotClick }: GridColumnProps) {
  const place = useDropPlace(column.id);
  const [pointed, setPointed] = useState<number | null>(null);
  const buttons = new Set([stop, pointed].filter((row) => row !== null));

  function rowUnder({ currentTarget, clientY }: MouseEvent<HTMLElement>): number {
    return Math.min(Math.floor((clientY - currentTarget.getBoundingClientRect().top) / rowHeight), times.length - 1);
  }

  function point(event: PointerEvent<HTMLElement>) {
    if (event.pointerType === 'mouse') setPointed(rowUnder(event));
  }

  function click(event: MouseEvent<HTMLElement>) {
    const isByKey = event.detail === 0;
    const row = isByKey && stop !== null ? stop : rowUnder(event);
    const slot = times[row];
    if (!slot) return;
    // The button stays, so that the focus can return to it.
    onStopChange(row);
    onSlotClick(slot);
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: keys press the button inside.
    // biome-ignore lint/a11y/useKeyWithClickEvents: keys press the button inside.
    <div
      {...place.props}
      className="relative min-w-0 flex-1 border-l border-line first:border-l-0"
      onPointerMove={point}
      onPointerLeave={() => setPointed(null)}
      onClick={click}
    >
      {[...buttons].map((row) => (
        <button
          key={row}
          type="button"
          data-stop="slot"
          tabIndex={row === stop ? 0 : -1}
          aria-label={`Agendar às ${times[row]} com ${column.nome}`}
          className="absolute inset-x-0 flex items-center gap-1 overflow-hidden bg-accent-soft px-2 text-xs font-medium text-accent-ink opacity-0 -outline-offset-2 hover:opacity-100 focus-visible:opacity-100 pointer-coarse:hover:opacity-0"
          style={{ top: row * rowHeight + 1, height: rowHeight - 1 }}
        >
          <Plus className="size-4" />
          {times[row]}
        </button>
      ))}
    </div>
  );
}
