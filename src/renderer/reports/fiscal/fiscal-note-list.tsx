/*
 * Lays out one page of fiscal notes as table rows or as cards, depending on the width of the
 * window. Each note is first turned into a set of ready elements (checkbox, status, XML button,
 * menu), and the row or card then places them, so the rules for what is enabled or clickable exist
 * once for both layouts. Ticks and file downloads live in objects handed in by the parent. The
 * list itself holds just the rejected note whose details are open, which a click on that note's
 * status sets and closing the dialog clears.
 */
import { Download, LoaderCircle } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { formatCentavos } from '../../data/money.ts';
import type { NotaFiscal } from '../../sales/relatorio-fiscal-record.ts';
import { NOTA_AVULSA_KIND_LABELS } from '../../sales/standalone-nfe/nota-avulsa-record.ts';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Cell, HeadCell, Table, TableHead, TableRow } from '../../shell/ui/tables/table.tsx';
import { mediaQueryHook } from '../../shell/use-media-query.ts';
import { CopyAccessKeyButton } from './copy-access-key-button.tsx';
import { FiscalStatusBadge, FiscalTypeBadge } from './fiscal-badges.tsx';
import { formatNotaDateTime, isNotaSelectable, noteCustomer, noteName } from './fiscal-notes.ts';
import { NoteMenu } from './note-menu.tsx';
import { SefazRejectionDialog } from './sefaz-rejection-dialog.tsx';
import type { useNoteFiles } from './use-note-files.ts';

/**
 * The parent owns the selection and the file state, because its own ZIP button works with the same
 * two objects.
 */
interface FiscalNoteListProps {
  notas: readonly NotaFiscal[];
  /** Over those that have an XML. */
  selection: RowSelection<NotaFiscal>;
  files: ReturnType<typeof useNoteFiles>;
}

/**
 * Created once at module level, since a hook made during render would be a new function each time.
 */
const useNarrowWindow = mediaQueryHook('(width < 1200px)');

/** One page of notes: a table, and cards where its many columns have no room beside the menu. */
export function FiscalNoteList({ notas, selection, files }: FiscalNoteListProps) {
  // Kept in the list and not in a row, so one dialog serves all the notes and stays open when the
  // layout switches between table and cards. Null means closed.
  const [rejected, setRejected] = useState<NotaFiscal | null>(null);
  const showsCards = useNarrowWindow();
  // Both components take the same props, which lets the mapping below ignore the layout. They are
  // different component types, so crossing 1200px makes React mount the rows anew.
  const Row = showsCards ? FiscalNoteCard : FiscalNoteRow;
  // noteParts is called as a plain function within the loop, so it must not use hooks: their
  // number would change with the number of notes.
  const rows = notas.map((nota) => (
    <Row key={nota.id} nota={nota} parts={noteParts(nota, { selection, files, onRejection: setRejected })} />
  ));
  // One element for both layouts. Cards add a visible text because they have no header row to
  // explain the box; in the table the aria-label alone names it.
  const selectAll = (
    <Checkbox
      aria-label="Selecionar todas as notas com XML disponível"
      checked={selection.coverage}
      disabled={!selection.canToggleAll}
      onCheckedChange={selection.toggleAll}
    >
      {showsCards && 'Selecionar todas'}
    </Checkbox>
  );
  return (
    <>
      {showsCards ? (
        <div>
          {selectAll}
          <ul className="grid grid-cols-[repeat(auto-fill,minmax(min(20rem,100%),1fr))] gap-3">{rows}</ul>
        </div>
      ) : (
        <Table className="**:[td,th]:px-1.5">
          <TableHead>
            <HeadCell className="w-12 pr-0 first:pl-2">{selectAll}</HeadCell>
            <HeadCell>Venda</HeadCell>
            <HeadCell>Tipo</HeadCell>
            <HeadCell>Nº</HeadCell>
            <HeadCell>Emissão</HeadCell>
            <HeadCell>Cliente</HeadCell>
            <HeadCell align="right">Valor</HeadCell>
            <HeadCell>Status</HeadCell>
            <HeadCell>Chave</HeadCell>
            <HeadCell>XML</HeadCell>
            <HeadCell aria-label="Ações" />
          </TableHead>
          <tbody>{rows}</tbody>
        </Table>
      )}
      {rejected && <SefazRejectionDialog nota={rejected} onClose={() => setRejected(null)} />}
    </>
  );
}

/**
 * Derived from the function's result, so a new piece reaches row and card without a second
 * declaration.
 */
type NoteParts = ReturnType<typeof noteParts>;

interface NoteProps {
  nota: NotaFiscal;
  parts: NoteParts;
}

/** The pieces that table and cards arrange in their own way. */
function noteParts(
  nota: NotaFiscal,
  { selection, files, onRejection }: Omit<FiscalNoteListProps, 'notas'> & { onRejection: (nota: NotaFiscal) => void },
) {
  // True for 'autorizada' and 'cancelada'. It governs both the tick box and the download button,
  // so a note without an XML can't be ticked for the ZIP.
  const hasXml = isNotaSelectable(nota);
  // Built once, because it appears either bare or inside the button that opens the rejection
  // details.
  const badge = <FiscalStatusBadge status={nota.status} />;
  // The status becomes a button only for a rejected note that carries a message, as there would be
  // little to open otherwise. The box is also disabled while the selection is waiting, when the
  // rows on the screen may still be those of the previous query. The XML piece is false without an
  // XML: the table then prints a dash, and the card prints nothing.
  return {
    isSelected: selection.has(nota),
    box: (
      <Checkbox
        aria-label={`Selecionar nota ${noteName(nota)}`}
        checked={selection.has(nota)}
        disabled={!hasXml || selection.isWaiting}
        onCheckedChange={() => selection.toggle(nota)}
      />
    ),
    status:
      nota.status === 'rejeitada' && nota.erro_mensagem ? (
        <button
          type="button"
          title="Ver detalhes do erro"
          className="rounded-badge hover:underline max-md:min-h-10"
          onClick={() => onRejection(nota)}
        >
          {badge}
        </button>
      ) : (
        badge
      ),
    xml: hasXml && (
      <IconButton label="Baixar XML" disabled={files.isDownloading(nota)} onClick={() => files.downloadNotaXml(nota)}>
        {files.isDownloading(nota) ? <LoaderCircle className="animate-spin" /> : <Download />}
      </IconButton>
    ),
    menu: <NoteMenu nota={nota} onOpenDanfe={() => files.openDanfe(nota)} />,
  };
}

function FiscalNoteRow({ nota, parts }: NoteProps) {
  // Used twice: as the cell's text, which may be cut off, and as the title that shows it in full.
  const customer = noteCustomer(nota);
  return (
    <TableRow selected={parts.isSelected}>
      <Cell className="pr-0 first:pl-2">{parts.box}</Cell>
      <Cell className="whitespace-nowrap">
        <NoteOrigin nota={nota} />
      </Cell>
      <Cell>
        <FiscalTypeBadge tipo={nota.tipo} />
      </Cell>
      <Cell className="font-medium text-ink">{nota.numero || '—'}</Cell>
      <Cell className="whitespace-nowrap">{formatNotaDateTime(nota.autorizado_em || nota.criado_em)}</Cell>
      <Cell className="max-w-32 min-w-28 truncate" title={customer}>
        {customer}
      </Cell>
      <Cell align="right">{amountText(nota)}</Cell>
      <Cell className="py-1 whitespace-nowrap">
        {parts.status}
        <ReturnMark nota={nota} />
      </Cell>
      <Cell>{nota.chave ? <CopyAccessKeyButton chave={nota.chave} /> : '—'}</Cell>
      <Cell>{parts.xml || '—'}</Cell>
      <Cell className="last:pr-2">{parts.menu}</Cell>
    </TableRow>
  );
}

/**
 * Shows the same facts as the table row without column headings, so the number carries its own
 * 'nº', and a missing key or XML leaves no dash behind.
 */
function FiscalNoteCard({ nota, parts }: NoteProps) {
  return (
    <li className={classes('rounded-card p-3 shadow-card', parts.isSelected ? 'bg-accent-soft' : 'bg-surface')}>
      <div className="flex items-center gap-2">
        {parts.box}
        <FiscalTypeBadge tipo={nota.tipo} />
        <span className="font-semibold">nº {nota.numero || '—'}</span>
        <span className="ml-auto">{parts.menu}</span>
      </div>
      <div className="space-y-1.5 px-2.5 pb-1">
        <p className="flex items-baseline justify-between gap-3">
          <span className="min-w-0 truncate font-medium">{noteCustomer(nota)}</span>
          <span className="money font-semibold">{amountText(nota)}</span>
        </p>
        <p className="flex flex-wrap items-center justify-between gap-2 text-xs text-ink-muted">
          <span>{formatNotaDateTime(nota.autorizado_em || nota.criado_em)}</span>
          <span>
            <NoteOrigin nota={nota} />
          </span>
        </p>
        <div className="flex min-h-10 items-center gap-1">
          <div className="mr-auto">
            {parts.status}
            <ReturnMark nota={nota} />
          </div>
          {nota.chave && <CopyAccessKeyButton chave={nota.chave} />}
          {parts.xml}
        </div>
      </div>
    </li>
  );
}

function NoteOrigin({ nota: { numero_venda, operacao } }: { nota: NotaFiscal }): ReactNode {
  // A sale number wins over the operation: sale 120 reads #120. Without one, the operation's label
  // is shown, or 'Avulsa' for an operation that the labels lack, and a dash when there is neither.
  if (numero_venda) return `#${numero_venda}`;
  return operacao ? <Badge>{NOTA_AVULSA_KIND_LABELS[operacao] ?? 'Avulsa'}</Badge> : '—';
}

/** Whether goods sent for repair have come back. */
function ReturnMark({ nota: { status, operacao, retornado_em } }: { nota: NotaFiscal }) {
  // A shipment that was rejected or cancelled has no return to wait for, so the mark needs an
  // authorised one.
  if (status !== 'autorizada' || operacao !== 'remessa_conserto') return null;
  // The length of 'dd/mm' is 5, which cuts a date such as 20/03/2026 down to 20/03.
  return (
    <span className={classes('block text-xs', retornado_em ? 'text-success-ink' : 'text-warning-ink')}>
      {retornado_em ? `Retornou ${formatDateBR(retornado_em).slice(0, 'dd/mm'.length)}` : 'Aguardando retorno'}
    </span>
  );
}

function amountText({ total_centavos }: NotaFiscal): string {
  // The loose comparison catches both null and undefined, while a total of 0 is still printed as
  // an amount.
  return total_centavos == null ? '—' : formatCentavos(total_centavos);
}
