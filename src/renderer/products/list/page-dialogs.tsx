/*
 * Turns the single `dialog` value into whichever dialog lies over the products page, and gives
 * each the callbacks that bring the page up to date afterwards. The value itself belongs to the
 * caller: dialogs change it through `open`, and null closes. Some dialogs are mounted only while
 * they are named, others stay mounted and are told by `isOpen` or by an empty list that they are
 * closed. Selected rows are records held by `list.selection`, so after a change they are read
 * again by id.
 */
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { useListedCopy } from '../../shell/page/use-listed-copy.ts';
import { BulkPriceDialog } from '../../stock/bulk-price/bulk-price-dialog.tsx';
import { LabelPrintDialog } from '../../stock/labels/label-print-dialog.tsx';
import { StockAdjustDialog } from '../../stock/movements/stock-adjust-dialog.tsx';
import { StockHistoryDialog } from '../../stock/movements/stock-history-dialog.tsx';
import { XmlImportDialog } from '../../stock/nfe-import/xml-import-dialog.tsx';
import { PromotionDialog } from '../../stock/promotion/promotion-dialog.tsx';
import { SpreadsheetImportDialog } from '../../stock/sheet-import/spreadsheet-import-dialog.tsx';
import { EventTicketsBatchDialog } from '../../stock/tickets/event-tickets-batch-dialog.tsx';
import { EventTicketsDialog } from '../../stock/tickets/event-tickets-dialog.tsx';
import { KeptTicketSales } from '../../stock/tickets/kept-ticket-sales.tsx';
import type { Combo } from '../combo-record.ts';
import { ComboFormDialog } from '../combos/combo-form-dialog.tsx';
import { ComboItemsDialog } from '../combos/combo-items-dialog.tsx';
import { useProductFormAccess } from '../form/product-form-access.ts';
import { ProductFormDialog } from '../form/product-form-dialog.tsx';
import { ComponentGroupsManagerDialog } from '../option-groups/component-groups-manager-dialog.tsx';
import type { Produto } from '../produto-record.ts';
import { buscarProdutoPorId } from '../produtos.ts';
import { refreshProducts } from '../refresh-products.ts';
import { CategoriesManagerDialog } from '../registries/categories-manager-dialog.tsx';
import { SuppliersManagerDialog } from '../registries/suppliers-manager-dialog.tsx';
import { ProductExportDialog } from '../report/product-export-dialog.tsx';
import { loadAllProducts } from './load-all-products.ts';
import { PictureViewer } from './picture-viewer.tsx';
import type { ProductList } from './use-product-list.ts';
import { wholeSearch } from './whole-search.ts';

/** The one dialog that lies over the products page, with the record that it was opened for. */
export type PageDialog =
  | { name: 'product'; product?: Produto }
  | { name: 'picture' | 'stock' | 'history' | 'promotion'; product: Produto }
  | { name: 'tickets'; product: Produto }
  | { name: 'prices' | 'labels' | 'ticketBatch'; products: Produto[] }
  | { name: 'combo'; combo?: Combo }
  | { name: 'comboItems'; combo: Combo }
  | { name: 'xmlImport' | 'sheetImport' }
  | { name: 'export' | 'categories' | 'suppliers' | 'components' };

/**
 * There is one value for all dialogs, so opening one replaces the one in view. The combo form uses
 * this: once a combo is created, it goes straight on to `comboItems` without a close between.
 */
export type OpenDialog = (dialog: PageDialog | null) => void;

interface PageDialogsProps {
  dialog: PageDialog | null;
  open: OpenDialog;
  /**
   * Supplies the selection, the rows in view, the filters and the shop's display settings; the
   * search text comes separately.
   */
  list: ProductList;
  /** As it stands in the box: an export doesn't wait for the list to follow. */
  search: string;
}

export function PageDialogs({ dialog, open, list, search }: PageDialogsProps) {
  const close = () => open(null);
  // Decides in `loadForExport` whether the exported records are marked as having their cost
  // hidden.
  const { maySeeCost } = useProductFormAccess();

  // The selection gets the record that it may hold and a function that fetches it anew by id. What
  // `readAgain` returns is passed on, so `sixAtATime` and the dialogs' callbacks receive it too.
  const renewSelected = (product: Produto) => list.selection.readAgain(product, () => buscarProdutoPorId(product.id));
  // The list's next answer leaves them out, and a label would still be printed with the price before the import.
  const renewUnlisted = () => sixAtATime(list.selection.unlisted, renewSelected);
  // After a lost answer, the stock that is read again shows whether the movement was taken.
  const product = useListedCopy(dialog && 'product' in dialog ? dialog.product : null, list.shown);

  // `product` here is the record that the form was opened with, not the followed copy above; it is
  // undefined when a new product was being entered. The form's closing brings no result along, so
  // an existing product is read again on each close, whether or not it was saved.
  function closeForm(product?: Produto) {
    close();
    // Not awaited: the form is already gone while the answer is on its way.
    if (product) void renewSelected(product);
  }

  // The selection is cleared on every close of the price dialog, also where no price was changed.
  function closePrices() {
    close();
    list.selection.clear();
  }

  // A selection goes before the search: with three rows marked, just those three are exported and
  // nothing is requested. With none marked, all pages of the search are loaded under the list's
  // filters, and `signal` can stop that between two pages. With 450 matches, 200 to a request,
  // that makes three requests.
  async function loadForExport(signal: AbortSignal): Promise<Produto[]> {
    const selected = list.selection.rows;
    const products = selected.length > 0 ? selected : await loadAllProducts(search, list.filtros, { signal });
    // Without a connection the list may be the one that the owner left on this station.
    return maySeeCost ? products : products.map((product) => ({ ...product, custo_oculto: true }));
  }

  // The picture, stock, history and ticket dialogs get the copy that follows the list, while the
  // form and the promotion keep the record as it was when they were opened. A dialog behind a
  // `name` check is unmounted on closing and loses its local state; the ones below that take
  // `isOpen` or a list stay mounted.
  return (
    <>
      {dialog?.name === 'product' && (
        <ProductFormDialog isOpen product={dialog.product} onClose={() => closeForm(dialog.product)} />
      )}
      {dialog?.name === 'picture' && product && <PictureViewer product={product} onClose={close} />}
      {dialog?.name === 'stock' && product && (
        <StockAdjustDialog
          isOpen
          product={product}
          onAdjusted={(adjusted) => renewSelected(adjusted.product)}
          onClose={close}
        />
      )}
      {dialog?.name === 'history' && product && <StockHistoryDialog isOpen product={product} onClose={close} />}
      {dialog?.name === 'promotion' && (
        <PromotionDialog
          isOpen
          produto={dialog.product}
          onSuccess={() => renewSelected(dialog.product)}
          onClose={close}
        />
      )}
      {dialog?.name === 'combo' && (
        <ComboFormDialog
          combo={dialog.combo}
          onCreated={(combo) => open({ name: 'comboItems', combo })}
          onClose={close}
        />
      )}
      {dialog?.name === 'comboItems' && <ComboItemsDialog combo={dialog.combo} onClose={close} />}
      {dialog?.name === 'prices' && (
        <BulkPriceDialog
          produtos={dialog.products}
          todosDaBusca={wholeSearch(list)}
          onAlterado={refreshProducts}
          onClose={closePrices}
        />
      )}
      {dialog?.name === 'tickets' && product && <EventTicketsDialog product={product} onClose={close} />}
      <EventTicketsBatchDialog produtos={dialog?.name === 'ticketBatch' ? dialog.products : []} onClose={close} />
      <KeptTicketSales />
      <LabelPrintDialog produtos={dialog?.name === 'labels' ? dialog.products : []} onClose={close} />
      <ProductExportDialog
        isOpen={dialog?.name === 'export'}
        onClose={close}
        carregarProdutos={loadForExport}
        incluirTamanho={list.shop.showsSizes}
      />
      <XmlImportDialog isOpen={dialog?.name === 'xmlImport'} onSuccess={renewUnlisted} onClose={close} />
      <SpreadsheetImportDialog isOpen={dialog?.name === 'sheetImport'} onClose={close} />
      <CategoriesManagerDialog isOpen={dialog?.name === 'categories'} onClose={close} />
      <SuppliersManagerDialog isOpen={dialog?.name === 'suppliers'} onClose={close} />
      <ComponentGroupsManagerDialog isOpen={dialog?.name === 'components'} onClose={close} />
    </>
  );
}
