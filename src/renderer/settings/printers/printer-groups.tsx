/*
 * Lists printers in tables by their way of connecting, and hands the printer of a pressed row back
 * through onEdit. Nothing here checks whether a printer is set up, and each row is marked as
 * configured, so the caller has to pass only those that are.
 */
import { Pencil } from 'lucide-react';
import { Badge } from '../../shell/ui/badge.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import type { DestinationPrinter } from './printer-form.ts';
import { printerSummary, printerTargetText } from './printer-texts.ts';

interface PrinterGroupsProps {
  printers: readonly DestinationPrinter[];
  onEdit: (printer: DestinationPrinter) => void;
}

/**
 * The keys are the values of modo, and their order is the order of the tables on the page. A mode
 * without a key here would have its printers shown nowhere.
 */
const headings = { sistema: 'LOCAL', rede: 'REDE', porta: 'PORTA' };

/** One table for each way of connecting that is in use. The widths line their columns up. */
export function PrinterGroups({ printers, onEdit }: PrinterGroupsProps) {
  return Object.entries(headings).map(([modo, heading]) => {
    const members = printers.filter(({ form }) => form.modo === modo);
    // With no printers at all, nothing is rendered, not even a heading.
    if (members.length === 0) return null;
    return (
      <section key={modo}>
        <h2 className="mb-1.5 px-1 text-xs font-semibold text-ink-muted">{heading}</h2>
        <Table aria-label={heading} className="*:table-fixed">
          <TableHead>
            <HeadCell>Destino</HeadCell>
            <HeadCell className="w-20 max-md:hidden">Conexao</HeadCell>
            <HeadCell>Impressora / Host</HeadCell>
            <HeadCell className="w-28 max-md:hidden">Status</HeadCell>
            <HeadCell align="right" className="w-16">
              Acoes
            </HeadCell>
          </TableHead>
          <tbody>
            {members.map((printer) => (
              <PrinterDestinationRow key={printer.key} printer={printer} onEdit={() => onEdit(printer)} />
            ))}
          </tbody>
        </Table>
      </section>
    );
  });
}

/**
 * The cells hidden on narrow screens have to match the hidden head cells, or the columns would
 * shift against their headings. A printer on a device port counts as "Local" in the connection
 * column, though it has a table of its own.
 */
function PrinterDestinationRow({ printer, onEdit }: { printer: DestinationPrinter; onEdit: () => void }) {
  // Cut off when the column is too narrow, so the title attribute repeats it in full.
  const target = printerTargetText(printer.form);
  return (
    <TableRow className="*:py-2">
      <Cell>
        <p className="font-medium wrap-anywhere text-ink">{printer.title}</p>
        <p className="text-xs">{printer.description}</p>
      </Cell>
      <Cell className="max-md:hidden">{printer.form.modo === 'rede' ? 'Rede' : 'Local'}</Cell>
      <Cell>
        <p className="truncate text-ink" title={target}>
          {target}
        </p>
        <p className="text-xs">{printerSummary(printer)}</p>
      </Cell>
      <Cell className="max-md:hidden">
        <Badge tone="success">Configurada</Badge>
      </Cell>
      <Cell align="right">
        <IconButton label={`Editar ${printer.title}`} onClick={onEdit}>
          <Pencil />
        </IconButton>
      </Cell>
    </TableRow>
  );
}
