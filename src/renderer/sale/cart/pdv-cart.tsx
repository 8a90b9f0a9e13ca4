import { type ReactNode, useRef } from 'react';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { Notice } from '../../shell/ui/notice.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { useCurrentSale } from '../current-sale.ts';
import { calcPdvTotals, type SaleInProgress } from '../sale-in-progress.ts';
import { CartFooter } from './cart-footer.tsx';
import { LineCards } from './line-cards.tsx';
import { LineTable } from './line-table.tsx';
import { ReceiptColumn } from './receipt-column.tsx';
import { RemoveCustomerButton } from './remove-customer-button.tsx';
import { useCartActions } from './use-cart-actions.tsx';
import { useLineSelection } from './use-line-selection.ts';

interface PdvCartProps {
  search: ReactNode;
  actionButtons: ReactNode;
  company: Empresa | null | undefined;
  onFinalize: () => void;
  /** Called once the removal is allowed. */
  onCancel: () => void;
}

/** The counter's three bands: search and function keys, the lines beside their receipt, the total. */
export function PdvCart({ search, actionButtons, company, onFinalize, onCancel }: PdvCartProps) {
  const sale = useCurrentSale();
  const { items } = sale;
  const isPhone = useMobileViewport();
  const searchArea = useRef<HTMLDivElement>(null);
  const { run, guard, canEditPrice, dialogs } = useCartActions(items, company);
  const selection = useLineSelection(run, searchArea);
  const { total, discountValue } = calcPdvTotals(items, sale.desconto);
  const Lines = isPhone ? LineCards : LineTable;

  return (
    // Until Chrome 129 no box around a `@container` scrolls to what stands out of it.
    <div className="@container isolate flex min-h-0 min-w-0 flex-1 flex-col max-md:overflow-y-auto">
      <div className="flex shrink-0 max-md:flex-col-reverse max-md:gap-2 max-md:p-3 max-md:pb-2 md:h-strip md:items-center md:gap-3 md:border-b md:border-line md:bg-surface md:px-4">
        <div ref={searchArea} className="md:min-w-56 md:flex-[1_1_27.5rem]">
          {search}
        </div>
        <div className="md:-m-1 md:max-w-[calc(100%-14rem)] md:flex-[99_0_auto] md:overflow-x-auto md:p-1">
          {actionButtons}
        </div>
      </div>
      <div className="flex min-h-0 flex-1 max-md:landscape:not-in-data-typing:min-h-40">
        <section className="flex min-w-0 flex-1 flex-col md:bg-surface">
          <LinesHeading sale={sale} />
          {sale.isRestored && items.length > 0 && (
            <Notice tone="warning" className="mx-3 mb-2 shrink-0 max-md:text-xs md:mx-5 md:my-1">
              Atenção: tem uma venda em andamento recuperada automaticamente. Caso seja de outro cliente, não esqueça de
              cancelar ou finalizar antes de continuar.
            </Notice>
          )}
          <Lines items={items} run={run} canEditPrice={canEditPrice} {...selection} />
        </section>
        {!isPhone && (
          <ReceiptColumn
            saleItems={items}
            saleTotal={total}
            company={company}
            selectedCustomer={sale.cliente}
            osNumeroEmUso={sale.os?.numero}
          />
        )}
      </div>
      <CartFooter
        total={total}
        generalDiscount={discountValue}
        hasLines={items.length > 0}
        onCancel={() => guard(onCancel)}
        onFinalize={onFinalize}
      />
      {dialogs}
    </div>
  );
}

/** Without the receipt column it also tells whose sale it is. */
function LinesHeading({ sale: { items, os, cliente } }: { sale: SaleInProgress }) {
  const firstName = cliente && (cliente.nome_fantasia || cliente.nome).split(' ')[0];
  return (
    <div className="flex shrink-0 justify-between gap-4 px-4 pb-2 text-base md:px-5 md:pt-3 md:pb-1">
      <h1 className="shrink-0 font-semibold">
        Itens da Venda {items.length > 0 && <span className="money font-normal text-ink-muted">({items.length})</span>}
      </h1>
      <div className="flex min-w-0 items-center gap-1 @5xl:hidden">
        <p className="truncate font-medium text-ink-muted">
          {[os && `OS ${os.numero}`, firstName].filter(Boolean).join(' · ')}
        </p>
        {cliente && <RemoveCustomerButton className="-my-1" />}
      </div>
    </div>
  );
}
