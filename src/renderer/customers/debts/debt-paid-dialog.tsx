/*
 * Confirms a recorded debt payment and offers to print its receipts or issue the notes that are
 * missing. The texts are derived from the batch: question words the prompt and facts builds the
 * rows. Both tell lines from sales, since several lines of a batch can belong to one sale.
 * Printing and issuing keep separate states, so one doesn't block the other.
 */
import { FileText } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { SuccessDialog, type SuccessInfoItem } from '../../shell/success-dialog.tsx';
import { printReceipts, tellPrintFailure } from './batch-receipts.ts';
import { issueMissingNotes } from './missing-notes.ts';
import { type PaymentBatch, paidSales } from './payment-batch.ts';

export function DebtPaidDialog({ batch, onClose }: { batch: PaymentBatch; onClose: () => void }) {
  const printing = useActionFeedback();
  const issuing = useSave();

  // Clicks are ignored unless the state is idle. printReceipts stops at the first receipt that
  // fails, and a new run begins again with the first line.
  function print() {
    // A quick printer has finished before the second click of a double one.
    if (printing.state === 'idle') printing.runWithFeedback(() => printReceipts(batch)).catch(tellPrintFailure);
  }

  return (
    <SuccessDialog
      isOpen
      onClose={onClose}
      showConfetti={false}
      title="Abatimento registrado com sucesso!"
      description={question(batch)}
      infoItems={facts(batch)}
      primaryAction={{
        label: batch.lines.length === 1 ? 'Imprimir recibo' : 'Imprimir recibos',
        icon: <ActionFeedbackIcon state={printing.state} />,
        hotkey: 'Enter',
        onClick: print,
      }}
      secondaryAction={{ label: 'Fechar', hotkey: 'Esc', onClick: onClose }}
      extraActions={[
        {
          label: issuing.isSaving ? 'Emitindo...' : 'Emitir NF',
          icon: <FileText />,
          disabled: issuing.isSaving,
          // The button is disabled while this runs, and the sales data is refreshed through
          // refreshAfterSale.
          onClick: () =>
            issuing.run({
              write: () => issueMissingNotes(batch),
              failure: 'Erro ao emitir NF',
              refresh: refreshAfterSale,
            }),
        },
      ]}
    />
  );
}

/**
 * Counts sales first and lines second. Two sales give 'os recibos das 2 vendas pagas', one sale
 * with two lines gives 'os recibos do abatimento', and a single line gives 'o recibo'.
 */
function question(batch: PaymentBatch): string {
  const { size } = paidSales(batch);
  if (size > 1) return `Deseja imprimir os recibos das ${size} vendas pagas?`;
  return `Deseja imprimir ${batch.lines.length === 1 ? 'o recibo' : 'os recibos'} do abatimento?`;
}

function facts(batch: PaymentBatch): SuccessInfoItem[] {
  const { clienteNome, lines, trocoCentavos } = batch;
  // An empty list when there is no change to give, so that spreading it below adds no row.
  const change: SuccessInfoItem[] =
    trocoCentavos > 0 ? [{ label: 'Troco', value: formatCentavos(trocoCentavos), color: 'success' }] : [];
  const sales = paidSales(batch);
  const customer = { label: 'Cliente', value: clienteNome || 'Não informado' };
  const numbers = [...sales.values()].map((numero) => `#${numero}`).join(', ');
  // Adds up what was paid off on each line, without the change: lines of 2000 and 1500 centavos
  // give R$ 35,00.
  const paid = formatCentavos(lines.reduce((sum, line) => sum + line.valorAbatidoCentavos, 0));
  // Decided by lines, not sales, so two lines of one sale also take this form and show a count of
  // 1. There is no 'Restante' row here, as each line has a remainder of its own.
  if (lines.length > 1) {
    return [
      { label: 'Vendas pagas', value: `${sales.size} (${numbers})` },
      customer,
      { label: 'Valor total abatido', value: paid, highlight: true },
      ...change,
    ];
  }
  // The fallback to 0 covers a batch without lines, which also ends up here.
  return [
    { label: 'Venda', value: numbers },
    customer,
    { label: 'Valor abatido', value: paid, highlight: true },
    ...change,
    { label: 'Restante', value: formatCentavos(lines[0]?.valorRestanteCentavos ?? 0) },
  ];
}
