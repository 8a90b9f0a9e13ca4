import { LoaderCircle, Receipt } from 'lucide-react';
import { useState } from 'react';
import { formatCurrency, formatDecimal2 } from '../../data/money.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { refusesArticles } from '../../shell/keys/marks.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { AfterSaleDialogs } from '../after-sale/after-sale-dialogs.tsx';
import { UndoSaleButtons } from '../after-sale/undo-sale-buttons.tsx';
import { type AfterSale, useAfterSale } from '../after-sale/use-after-sale.ts';
import { CopyNumberButton } from '../copy-number-button.tsx';
import type { NoteCancelled } from '../nota-fiscal-record.ts';
import { totalWithPaidCharges, type VendaDetalhe } from '../venda-record.ts';
import { NotePanels } from './notes/note-panels.tsx';
import { type PrintModel, ReprintModelChooser } from './reprint-model-chooser.tsx';
import { SaleFacts } from './sale-facts.tsx';
import { SaleItems } from './sale-items.tsx';
import { SalePayments } from './sale-payments.tsx';
import { saleStanding } from './sale-standing.ts';
import { SaleStatusBanner } from './sale-status-banner.tsx';

export type SaleDetailsDialogProps = SaleToShow & (Reprint | ReadOnly);

interface SaleToShow {
  isOpen: boolean;
  onClose: () => void;
  sale: VendaDetalhe | null | undefined;
  isLoading?: boolean;
  /** Given when the sale could not be read. */
  onRetry?: () => void;
  onNoteCancelled?: NoteCancelled;
}

/** Nothing can be printed or changed. */
interface ReadOnly {
  isReadOnly: true;
}

/** Each tells the user of its own failure, and answers false or rejects then. */
interface Reprint {
  isReadOnly?: false;
  onPrint: () => Promise<unknown>;
  /** With it, a reprint asks for the model first. */
  onPrintComModelo?: (modelo: PrintModel) => Promise<unknown>;
}

/** A finished sale, as every screen shows it, with all that can still be done to it. Each opening starts afresh. */
export function SaleDetailsDialog({ isOpen, ...props }: SaleDetailsDialogProps) {
  return isOpen && <SaleDetails {...props} />;
}

function SaleDetails({
  onClose,
  sale,
  isLoading,
  onRetry,
  onNoteCancelled,
  ...purpose
}: Omit<SaleToShow, 'isOpen'> & (Reprint | ReadOnly)) {
  const afterSale = useAfterSale(sale, purpose.isReadOnly);
  const body = useDialogKeys((event): boolean => {
    // The focus rests on the reprint button, from where no key would scroll a long sale.
    const top = scrollSteps[event.key];
    if (top) body.current?.scrollBy({ top });
    return Boolean(top);
  });
  return (
    <Dialog
      open
      onOpenChange={(open) => !open && onClose()}
      size="lg"
      aria-label={sale ? `Detalhes da Venda - Recibo #${sale.numero_venda}` : 'Detalhes da Venda'}
      aria-labelledby={undefined}
      aria-description="Visualize as informações gerais, pagamentos e itens da venda selecionada."
      aria-describedby={undefined}
    >
      <SaleHeader sale={sale} />
      <DialogBody {...refusesArticles} ref={body} isSteady className="space-y-4">
        {isLoading ? (
          <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando detalhes..." />
        ) : sale ? (
          <SaleSections sale={sale} afterSale={afterSale} onLeave={onClose} />
        ) : onRetry ? (
          <ErrorState onRetry={onRetry} />
        ) : (
          <EmptyState icon={<Receipt />} title="Nenhuma venda selecionada" />
        )}
      </DialogBody>
      {sale && (
        <AfterSaleDialogs
          sale={sale}
          afterSale={afterSale}
          onCloseDetails={onClose}
          onNoteCancelled={onNoteCancelled}
        />
      )}
      {!purpose.isReadOnly && (
        <DialogFooter>
          <UndoSaleButtons sale={sale} afterSale={afterSale} />
          <ReprintButton {...purpose} hasSale={Boolean(sale)} />
        </DialogFooter>
      )}
    </Dialog>
  );
}

const scrollSteps: Record<string, number> = { ArrowDown: 60, ArrowUp: -60, PageDown: 360, PageUp: -360 };

function SaleHeader({ sale }: Pick<SaleToShow, 'sale'>) {
  if (!sale) return <DialogHeader icon={<Receipt />} title="Detalhes da Venda" />;
  const { state } = saleStanding(sale.pagamentos);
  return (
    <DialogHeader
      icon={<Receipt />}
      title="Detalhes da Venda"
      titleMark={
        (state === 'cancelled' && <Badge tone="danger">Cancelada</Badge>) ||
        (state === 'refunded' && <Badge tone="warning">Estornada</Badge>)
      }
      subtitle={`Recibo #${sale.numero_venda}`}
      subtitleAction={sale.numero_venda && <CopyNumberButton numero={sale.numero_venda} className="-my-1.5" />}
      actions={
        <p className="text-right max-sm:hidden">
          <span className="block text-xs text-ink-muted">Total</span>
          <span className="money text-xl leading-6 font-semibold">{formatCurrency(totalWithPaidCharges(sale))}</span>
        </p>
      }
    />
  );
}

function SaleSections({ sale, afterSale, onLeave }: { sale: VendaDetalhe; afterSale: AfterSale; onLeave: () => void }) {
  const standing = saleStanding(sale.pagamentos);
  const { percentualComissao, valorComissaoTotal } = sale;
  return (
    <>
      <SaleStatusBanner standing={standing} total={totalWithPaidCharges(sale)} />
      <SaleFacts sale={sale} onLeave={onLeave} />
      <NotePanels sale={sale} afterSale={afterSale} />
      <SaleItems sale={sale} afterSale={afterSale} />
      <SalePayments standing={standing} afterSale={afterSale} />
      {valorComissaoTotal > 0 && (
        <p className="flex justify-between gap-4 rounded-card bg-canvas px-4 py-2.5">
          Comissão{Number(percentualComissao) > 0 && ` (${formatDecimal2(percentualComissao)}%)`}
          <span className="money font-semibold">{formatCurrency(valorComissaoTotal)}</span>
        </p>
      )}
    </>
  );
}

function ReprintButton({ onPrint, onPrintComModelo, hasSale }: Reprint & { hasSale: boolean }) {
  const { state, isLoading, runWithFeedback } = useActionFeedback();
  const [isChoosing, setChoosing] = useState(false);

  function print(action: () => Promise<unknown>) {
    runWithFeedback(action).catch(() => {});
  }

  function press() {
    if (isLoading || !hasSale) return;
    if (onPrintComModelo) setChoosing(true);
    else print(onPrint);
  }

  return (
    <>
      {/* A disabled button would lose the focus, and with it the next Enter. */}
      <Button
        data-focus
        variant="primary"
        icon={<ActionFeedbackIcon state={state} />}
        aria-disabled={isLoading || !hasSale}
        className="aria-disabled:cursor-default aria-disabled:bg-sunken aria-disabled:text-ink-faint"
        onClick={press}
      >
        {reprintWords[state]}
      </Button>
      {onPrintComModelo && (
        <ReprintModelChooser
          isOpen={isChoosing}
          description="Escolha como deseja gerar a 2ª via."
          onClose={() => setChoosing(false)}
          onPrint={(modelo) => print(() => onPrintComModelo(modelo))}
          onSavePdf={() => onPrintComModelo('pdf')}
        />
      )}
    </>
  );
}

const reprintWords = { idle: 'Reimprimir', loading: 'Imprimindo...', success: 'Impresso' };
