import { type KeyboardEvent, useState } from 'react';
import { useRoomyView } from '../../shell/page/use-roomy-view.ts';
import { classes } from '../../shell/ui/classes.ts';
import { HeadCell, Table, TableHead } from '../../shell/ui/tables/table.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import type { QuoteLines } from '../pricing/use-quote-lines.ts';
import { LineCard } from './line-card.tsx';
import { LineRow } from './line-row.tsx';

interface LineListProps {
  lines: QuoteLines;
  travarValor: boolean;
}

export function LineList({ lines: { itens, updateItem, removeItem }, travarValor }: LineListProps) {
  const [renamed, setRenamed] = useState<string | null>(null);
  const hasCardsOnly = useRoomyView() === 'card';
  const showsCards = useMobileViewport() || hasCardsOnly;
  const line = { travarValor, onRename: setRenamed, updateItem, removeItem };

  if (showsCards) {
    return (
      <ul className={classes('space-y-2', aboveTotal)}>
        {itens.map((item) => (
          <LineCard key={item.id} item={item} isRenamed={item.id === renamed} {...line} />
        ))}
      </ul>
    );
  }
  return (
    <Table
      onKeyDown={moveThroughCells}
      className={classes('shadow-none [&>table]:min-w-160 [&>table]:table-fixed', aboveTotal, keptApart)}
    >
      <TableHead>
        <HeadCell>Descrição</HeadCell>
        <HeadCell className="w-24 max-xl:w-20">Qtd</HeadCell>
        <HeadCell className="w-32 max-xl:w-26">Unitário</HeadCell>
        <HeadCell className="w-50 max-xl:w-42">Desc. Unit.</HeadCell>
        <HeadCell align="right" className="w-28 max-xl:w-24 max-xl:px-2">
          Total
        </HeadCell>
        <HeadCell className="w-12 max-xl:w-11">
          <span className="sr-only">Remover</span>
        </HeadCell>
      </TableHead>
      <tbody>
        {itens.map((item) => (
          <LineRow key={item.id} item={item} isRenamed={item.id === renamed} {...line} />
        ))}
      </tbody>
    </Table>
  );
}

/** What gets the focus is scrolled clear of the total, which lies over the last lines on the screen. */
const aboveTotal = '[&_:is(input,button)]:scroll-mb-28';

/** What is typed into a field changes the layout of that field alone, not of a hundred lines. */
const keptApart = '[&_td_input]:block [&_td_input]:contain-strict';

/** Enter goes on to the next field, the arrows to the same one of the line above or below. */
function moveThroughCells(event: KeyboardEvent<HTMLTableElement>) {
  const { key, target, currentTarget: table } = event;
  const cell = target instanceof HTMLInputElement ? target.dataset.cell : undefined;
  if (!cell || !['Enter', 'ArrowDown', 'ArrowUp'].includes(key)) return;
  event.preventDefault();
  const column = key === 'Enter' ? '[data-cell]' : `[data-cell="${cell}"]`;
  const fields = [...table.querySelectorAll<HTMLInputElement>(`${column}:enabled`)];
  const next = fields[fields.indexOf(target as HTMLInputElement) + (key === 'ArrowUp' ? -1 : 1)];
  next?.focus();
  next?.select();
}
