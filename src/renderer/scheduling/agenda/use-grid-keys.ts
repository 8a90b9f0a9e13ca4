import { type KeyboardEvent, useState } from 'react';
import { flushSync } from 'react-dom';
import { type AgendaColumn, type GridStop, gridStops, type PlacedCard } from './day-grid-rules.ts';

export interface GridFocus extends GridStop {
  columnId: string;
}

/** The arrow keys lead through free slots and cards, which together have one Tab stop. */
export function useGridKeys(columns: readonly AgendaColumn[], cards: readonly PlacedCard[][], rows: number) {
  const [chosen, setStop] = useState<GridFocus | null>(null);
  const stopsOf = (index: number) => gridStops(cards[index] ?? [], rows);

  function locate(focus: GridFocus | null): { column: number; place: number } | null {
    const column = columns.findIndex(({ id }) => id === focus?.columnId);
    const place = stopsOf(column).findIndex(({ row, card }) => card === focus?.card && (card || row === focus?.row));
    return column < 0 || place < 0 ? null : { column, place };
  }

  const first = columns[0] && { columnId: columns[0].id, ...(stopsOf(0)[0] ?? { row: 0 }) };
  // A slot that the pointer is on may be none of the stops.
  const stop = chosen && (locate(chosen) || isInGrid(chosen)) ? chosen : (first ?? null);

  function isInGrid({ columnId, card, row }: GridFocus): boolean {
    return !card && row < rows && columns.some(({ id }) => id === columnId);
  }

  function press(event: KeyboardEvent<HTMLElement>) {
    const here = focusOf(event.target as HTMLElement);
    const next = here && stopAfterKey(event.key, here);
    if (!next || event.ctrlKey || event.altKey || event.metaKey) return;
    event.preventDefault();
    flushSync(() => setStop(next));
    const reached = event.currentTarget.querySelector<HTMLElement>('[data-stop][tabindex="0"]');
    reached?.focus();
    // By itself the browser is content with an edge of it, and keys only move a card whose beginning is in sight.
    reached?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    // One that is higher than the grid may show its end so far.
    reached?.firstElementChild?.scrollIntoView({ block: 'nearest' });
  }

  function focusOf({ dataset }: HTMLElement): GridFocus | null {
    if (dataset.stop !== 'card') return stop;
    const column = cards.findIndex((ofColumn) => ofColumn.some((card) => card.appointment.id === dataset.dragItem));
    const card = cards[column]?.find(({ appointment }) => appointment.id === dataset.dragItem);
    const columnId = columns[column]?.id;
    return card && columnId ? { columnId, row: card.row, card: card.appointment.id } : null;
  }

  function stopAfterKey(key: string, here: GridFocus): GridFocus | null {
    const column = columns.findIndex(({ id }) => id === here.columnId);
    if (key === 'ArrowLeft' || key === 'ArrowRight') {
      const index = column + (key === 'ArrowRight' ? 1 : -1);
      const beside = columns[index];
      const stops = stopsOf(index);
      const nearest = stops.findLast(({ row }) => row <= here.row) ?? stops[0];
      return beside && nearest ? { columnId: beside.id, ...nearest } : null;
    }
    if (key !== 'ArrowUp' && key !== 'ArrowDown') return null;
    const stops = stopsOf(column);
    const place = locate(here)?.place ?? stops.findLastIndex(({ row }) => row <= here.row);
    const next = stops[place + (key === 'ArrowDown' ? 1 : -1)];
    return next ? { columnId: here.columnId, ...next } : null;
  }

  return { stop, setStop, press };
}
