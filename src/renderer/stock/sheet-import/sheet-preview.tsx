/*
 * Shows what an import would do before anything is written: the counts, the categories to be
 * created and a table with the state of the rows. The figures are derived from the sheet with the
 * same readyRows that the import uses, so the rows counted as ready are the ones it will try. The
 * one choice offered here, taking known rows in again, goes out through onTakeInAgain and has to
 * come back in the sheet.
 */
import { Check, CircleExclamationPoint } from 'lucide-react';
import { memo, useDeferredValue } from 'react';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import { CountTiles } from '../count-tiles.tsx';
import { type ReadSpreadsheet, readyRows } from './import-rows.ts';
import { type LinhaImportacaoPlanilha, newCategoryNames } from './sheet-rows.ts';

interface SheetPreviewProps {
  sheet: ReadSpreadsheet;
  isLocked: boolean;
  /** Stays the same function. */
  onTakeInAgain: (isTakenIn: boolean) => void;
}

/**
 * The memo compares by reference: a choice has to come back as a new sheet object, or the counts
 * stay as they were.
 */
export const SheetPreview = memo(({ sheet, isLocked, onTakeInAgain }: SheetPreviewProps) => {
  const { rows, incluirDeNovo } = sheet;
  // Of 10 rows, with 2 in error and 3 others known, 5 are ready, or 8 once the known ones are
  // included again.
  const ready = readyRows(sheet);
  const failedCount = rows.filter(({ erro }) => erro).length;
  const knownCount = rows.filter(({ jaImportado }) => jaImportado).length;
  // Looks at the ready rows alone, so a category that only failed or left-out rows name isn't
  // announced.
  const newCategories = newCategoryNames(ready);
  // A shop that moves in brings thousands: the rows in view come at once, the others follow in the background.
  const drawnCount = useDeferredValue(rows.length, 30);
  // With 2000 rows the first render has a drawnCount of 30 and the table is cut there; the
  // deferred one raises it to 2000. The counts cover all the rows from the start.
  return (
    <DialogBody isLocked={isLocked} className="flex flex-col gap-4">
      <CountTiles
        tiles={[
          { label: 'linhas lidas', count: rows.length },
          { label: 'prontas', count: ready.length, tone: 'success' },
          { label: 'com erro', count: failedCount, tone: 'danger' },
          { label: 'categorias novas', count: newCategories.length, tone: 'violet' },
        ]}
      />
      {knownCount > 0 && (
        <Notice tone="warning" className="shrink-0">
          <div className="flex flex-wrap items-center gap-x-3">
            {knownCount} linha(s) já estão no cadastro{incluirDeNovo ? '' : ' e ficam de fora'}.
            <Checkbox className="-my-2 text-ink" checked={incluirDeNovo} onCheckedChange={onTakeInAgain}>
              Incluir de novo
            </Checkbox>
          </div>
        </Notice>
      )}
      {newCategories.length > 0 && (
        <p className="flex max-h-20 shrink-0 flex-wrap items-center gap-1.5 overflow-y-auto text-ink-muted">
          Serão criadas automaticamente:
          {newCategories.map((name) => (
            <Badge key={name} tone="violet">
              {name}
            </Badge>
          ))}
        </p>
      )}
      <Table className="min-h-24 overflow-y-auto">
        <TableHead className="sticky top-0">
          <HeadCell>Linha</HeadCell>
          <HeadCell>Nome</HeadCell>
          <HeadCell>Categoria</HeadCell>
          <HeadCell align="right">Custo</HeadCell>
          <HeadCell align="right">Preço</HeadCell>
          <HeadCell align="right">Estoque</HeadCell>
          <HeadCell>Unid.</HeadCell>
          <HeadCell>Status</HeadCell>
        </TableHead>
        <tbody>
          {rows.slice(0, drawnCount).map((row) => (
            <PreviewRow key={row.numeroLinha} row={row} />
          ))}
        </tbody>
      </Table>
    </DialogBody>
  );
});

/**
 * Without the memo the deferred render would draw the first 30 rows a second time.
 */
const PreviewRow = memo(({ row }: { row: LinhaImportacaoPlanilha }) => {
  // A known row says "Já importado" even when it is to be included again. A dash stands for an
  // empty name or category, and for a stock that is NaN.
  return (
    <TableRow className={classes(row.erro && 'bg-danger-soft hover:bg-danger-soft')}>
      <Cell>{row.numeroLinha}</Cell>
      <Cell className="min-w-40 font-medium text-ink">{row.nome || '—'}</Cell>
      <Cell>
        {row.categoriaNome ? (
          <Badge tone={row.categoriaExiste ? 'neutral' : 'violet'}>
            {row.categoriaExiste ? row.categoriaNome : `${row.categoriaNome} (nova)`}
          </Badge>
        ) : (
          '—'
        )}
      </Cell>
      <Cell align="right">{amountText(row.custo)}</Cell>
      <Cell align="right">{amountText(row.preco)}</Cell>
      <Cell align="right">{Number.isNaN(row.estoque) ? '—' : row.estoque}</Cell>
      <Cell>{row.unidadeCodigo}</Cell>
      <Cell className="max-w-72 text-xs font-medium">
        {row.jaImportado ? (
          <span className="text-warning-ink">Já importado</span>
        ) : (
          <span
            className={classes(
              'flex items-center gap-1.5 [&>svg]:size-4 [&>svg]:shrink-0',
              row.erro ? 'text-danger-ink' : 'text-success-ink',
            )}
          >
            {row.erro ? <CircleExclamationPoint /> : <Check />}
            {row.erro ?? 'OK'}
          </span>
        )}
      </Cell>
    </TableRow>
  );
});

function amountText(amount: number | null): string {
  // NaN is caught here, as toFixed would print it as text. An amount of 0 is a value and shows as
  // 0.00, while null gives the dash.
  return amount === null || Number.isNaN(amount) ? '—' : amount.toFixed(2);
}
