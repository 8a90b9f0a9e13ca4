import { useRemovalGuard } from './authorization/use-removal-guard.tsx';
import { BudgetLoaderDialog } from './billing/budget-loader-dialog.tsx';
import { useBillingAddress } from './billing/use-billing-address.ts';
import { AvulsoItemDialog } from './cart/avulso-item-dialog.tsx';
import type { Article } from './cart/cart-item-record.ts';
import { changeItems, loadSale } from './current-sale.ts';
import { ProductPickerDialog } from './picker/product-picker-dialog.tsx';
import { PreSalesDialog } from './pre-sales/pre-sales-dialog.tsx';
import { CashEntryDialog, CashWithdrawalDialog } from './register/cash-movement-dialog.tsx';
import { avulsoLine } from './ringing/new-lines.ts';
import { chooseCustomerForReceipt } from './sale-customer.ts';
import { SaleCustomerDialogs } from './sale-customer-dialogs.tsx';
import { endMultiplier } from './search/search-box.ts';
import { type Counter, chooseRow } from './search/search-entries.ts';
import { SecondCopyDialog } from './second-copy/second-copy-dialog.tsx';
import type { CounterActions, CounterDialogName } from './use-counter-actions.ts';

interface ActionDialogsProps {
  actions: CounterActions;
  onProductSelect: Counter['ringUp'];
  /** A pre-sale, a quote or a service order has filled the cart. */
  onLoaded: () => void;
}

/** What the buttons of the action bar open. */
export function ActionDialogs({ actions, onProductSelect, onLoaded }: ActionDialogsProps) {
  const { guardCart, dialog: guardDialog } = useRemovalGuard();
  useBillingAddress((loaded) =>
    guardCart(() => {
      loadSale(loaded);
      onLoaded();
    }),
  );
  const dialog = (name: CounterDialogName) => ({
    isOpen: actions.openDialog === name,
    onOpenChange: (open: boolean) => (open ? actions.run(name) : actions.close(name)),
  });

  /** So many times as the search box says. The picker has weighed what is sold by weight. */
  function addPicked(article: Article) {
    chooseRow(article, { ringUp: onProductSelect, askWeight: async () => null });
  }

  function addAvulso(nome: string, valor: number) {
    endMultiplier();
    changeItems((items) => [...items, avulsoLine(nome, valor)]);
  }

  return (
    <>
      <PreSalesDialog {...dialog('preSales')} onLoaded={onLoaded} />
      <CashEntryDialog {...dialog('cashEntry')} />
      <CashWithdrawalDialog {...dialog('cashWithdrawal')} />
      <SecondCopyDialog {...dialog('secondCopy')} />
      <ProductPickerDialog {...dialog('products')} onProductSelect={addPicked} />
      <AvulsoItemDialog {...dialog('avulso')} onAdd={addAvulso} />
      <SaleCustomerDialogs {...dialog('customers')} onPick={chooseCustomerForReceipt} />
      <BudgetLoaderDialog
        open={actions.openDialog === 'quotes'}
        onClose={() => actions.close('quotes')}
        onCarregar={(loaded) => guardCart(() => loadSale(loaded))}
      />
      {guardDialog}
    </>
  );
}
