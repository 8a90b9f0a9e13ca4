import { useQuery } from '@tanstack/react-query';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import type { NoteCancelled } from '../nota-fiscal-record.ts';
import type { VendaDetalhe } from '../venda-record.ts';
import type { AfterSale } from './use-after-sale.ts';

interface AfterSaleDialogsProps {
  sale: VendaDetalhe;
  afterSale: AfterSale;
  onCloseDetails: () => void;
  onNoteCancelled?: NoteCancelled;
}

/** The dialogs of the task under way. The details are part of the counter, so each is loaded when it is first needed. */
export function AfterSaleDialogs({ sale, afterSale, onCloseDetails, onNoteCancelled }: AfterSaleDialogsProps) {
  const { data: formas = [] } = useQuery(formasPagamentoQuery());
  const { task, notes, end, endSelection } = afterSale;
  const hasNfe = notes.authorized.includes('nfe');

  function finish() {
    end();
    onCloseDetails();
  }

  switch (task?.kind) {
    case 'cancel-sale':
      return (
        <SaleCancelFlow
          sale={sale}
          notes={notes}
          onClose={end}
          onCancelled={finish}
          onNoteCancelled={onNoteCancelled}
        />
      );
    case 'cancel-items':
      return (
        <ItemCancelConfirmDialog
          sale={sale}
          removal={task.removal}
          hasNfe={hasNfe}
          onClose={end}
          onCancelled={endSelection}
        />
      );
    case 'refund':
      return <RefundFlow sale={sale} authorizedNotes={notes.authorized} onClose={end} onRefunded={finish} />;
    case 'exchange':
      return <ItemExchangeDialog sale={sale} item={task.item} formas={formas} hasNfe={hasNfe} onClose={end} />;
    case 'correction':
      return (
        <PaymentMethodFixDialog
          saleId={sale.id}
          numeroVenda={sale.numero_venda}
          pagamento={task.payment}
          formas={formas}
          onClose={end}
          onCorrigido={finish}
        />
      );
    case 'cancel-nfe':
      return <NfeOnlyCancelDialog saleId={sale.id} onClose={end} onNoteCancelled={onNoteCancelled} />;
    case 'return-note':
      return (
        <NotaAvulsaDialog aberto numeroVendaInicial={String(sale.numero_venda)} onFechar={end} onUnavailable={end} />
      );
    default:
      return null;
  }
}

const SaleCancelFlow = lazyDialog(() => import('../cancellation/sale-cancel-flow.tsx'), 'SaleCancelFlow');
const ItemCancelConfirmDialog = lazyDialog(
  () => import('../cancellation/item-cancel-confirm-dialog.tsx'),
  'ItemCancelConfirmDialog',
);
const NfeOnlyCancelDialog = lazyDialog(
  () => import('../cancellation/nfe-only-cancel-dialog.tsx'),
  'NfeOnlyCancelDialog',
);
const NotaAvulsaDialog = lazyDialog(() => import('../standalone-nfe/nota-avulsa-dialog.tsx'), 'NotaAvulsaDialog');
const RefundFlow = lazyDialog(() => import('../refund/refund-flow.tsx'), 'RefundFlow');
const ItemExchangeDialog = lazyDialog(() => import('../exchange/item-exchange-dialog.tsx'), 'ItemExchangeDialog');
const PaymentMethodFixDialog = lazyDialog(
  () => import('../correction/payment-method-fix-dialog.tsx'),
  'PaymentMethodFixDialog',
);
