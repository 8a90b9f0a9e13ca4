/*
 * Offers selecting, printing and exporting for the sales that a search has found. Both actions
 * take their rows from chosenSales, which gives the selected sales or, with none selected, all of
 * them; the button labels follow the same rule. Both are blocked while the list still belongs to
 * the previous filter, since a click would then take the wrong sales.
 */
import { Download } from 'lucide-react';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { downloadWorkbook } from '../../data/workbook.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { PageButton } from '../../shell/page/page-button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import { printSales } from './receipt/print-sales.ts';
import { countText } from './sale-labels.ts';
import { salesSheet } from './sales-sheet.ts';
import type { SalesSearch } from './use-sales-search.ts';

export function SearchToolbar({ search, formas }: { search: SalesSearch; formas: readonly FormaPagamento[] }) {
  const { sales, selection, filter, query, chosenSales } = search;
  const printing = useActionFeedback();
  const exporting = useSave();
  const isMounted = useIsMounted();
  // Zero while no answer has arrived, which hides both buttons just as an empty result does.
  const listed = sales?.length ?? 0;
  const selected = selection.rows.length;
  // Keyed by the feedback's state, so the button's text changes while printing. The idle text
  // counts the selection: 'Imprimir (3)' for three sales, 'Imprimir todas' for none.
  const printLabels = {
    idle: selected > 0 ? `Imprimir (${selected})` : 'Imprimir todas',
    loading: 'Imprimindo...',
    success: 'Impresso',
  };
  // Until a search is answered, the rows on the screen are those of the filter before.
  const isOutdated = query.isPlaceholderData;

  // The mounted state is handed over as a function, so that printSales can ask for it at any later
  // moment. A plain value would be fixed at the time of the click.
  function print() {
    void printing.runWithFeedback(() => printSales(chosenSales(), () => isMounted.current));
  }

  // The name carries the filter's days, while the rows may be just a selection from them. The
  // sheet is built inside write, so it is made when the save runs it.
  function exportSales() {
    const fileName = `vendas-${filter.startDate}-a-${filter.endDate}.xlsx`;
    void exporting.run({
      write: () => downloadWorkbook(fileName, salesSheet(chosenSales(), formas)),
      failure: 'Erro ao exportar',
    });
  }

  // The label turns to 'Desmarcar' with the number listed only when coverage is exactly true; any
  // other coverage still offers to select all. The status text waits for sales to exist, so
  // nothing is counted before the first answer.
  return (
    <div className={classes('flex items-center gap-1 rounded-control pr-3', selected > 0 && 'bg-accent-soft')}>
      <Checkbox
        checked={selection.coverage}
        disabled={!selection.canToggleAll}
        onCheckedChange={selection.toggleAll}
        className={classes(
          'shrink-0 rounded-control pr-2 pl-3.75 font-medium whitespace-nowrap sm:w-44',
          selected > 0 ? 'text-accent-ink' : 'text-ink-muted',
        )}
      >
        {selection.coverage === true ? `Desmarcar ${listed}` : 'Selecionar todas'}
      </Checkbox>
      {listed > 0 && (
        <>
          <PageButton
            variant="quiet"
            icon={<ActionFeedbackIcon state={printing.state} />}
            disabled={printing.isLoading || isOutdated}
            className="disabled:bg-transparent"
            onClick={print}
          >
            {printLabels[printing.state]}
          </PageButton>
          <PageButton
            variant="quiet"
            icon={<Download />}
            title="Exportar para Excel — útil para enviar ao contador"
            disabled={exporting.isSaving || isOutdated}
            className="disabled:bg-transparent"
            onClick={exportSales}
          >
            {selected > 0 ? `Exportar (${selected})` : 'Exportar vendas'}
          </PageButton>
        </>
      )}
      <p role="status" className="ml-auto text-right text-ink-muted max-sm:text-xs">
        {sales && countText(listed, selected)}
      </p>
    </div>
  );
}
