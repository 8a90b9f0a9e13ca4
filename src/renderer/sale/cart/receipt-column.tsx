import { Wrench } from 'lucide-react';
import { memo, type ReactNode, useEffect, useRef } from 'react';
import { userInitials } from '../../shell/sidebar/user-initials.ts';
import { LiveReceiptPreview, type LiveReceiptPreviewProps } from './live-receipt-preview.tsx';
import { RemoveCustomerButton } from './remove-customer-button.tsx';

/** Beside the lines, where the panel has the room: the receipt, and whose sale it is. */
export const ReceiptColumn = memo(function ReceiptColumn(sale: LiveReceiptPreviewProps) {
  const { saleItems, selectedCustomer, osNumeroEmUso } = sale;
  const customerName = selectedCustomer && (selectedCustomer.nome_fantasia || selectedCustomer.nome);

  // Like paper from the printer, a long receipt shows its newest lines and the total.
  const paper = useRef<HTMLDivElement>(null);
  const lineCount = saleItems.length;
  useEffect(() => {
    if (lineCount > 0) paper.current?.scrollTo({ top: paper.current.scrollHeight });
  }, [lineCount]);

  return (
    <aside aria-label="Cupom" className="hidden w-67 shrink-0 flex-col border-l border-line bg-canvas @5xl:flex">
      <h2 className="px-6 pt-3 pb-1.75 font-semibold text-ink-muted">Cupom</h2>
      <div ref={paper} tabIndex={-1} className="min-h-0 flex-1 overflow-y-auto pt-px pb-4">
        <LiveReceiptPreview {...sale} />
      </div>
      {osNumeroEmUso !== undefined && <Party mark={<Wrench className="size-4" />} name={`OS nº ${osNumeroEmUso}`} />}
      {customerName && (
        <Party mark={userInitials(customerName)} name={customerName}>
          <RemoveCustomerButton className="-mr-1" />
        </Party>
      )}
    </aside>
  );
});

function Party({ mark, name, children }: { mark: ReactNode; name: string; children?: ReactNode }) {
  return (
    <div className="flex items-center gap-3 border-t border-line bg-surface px-4 py-3">
      <span
        aria-hidden="true"
        className="flex size-9 shrink-0 items-center justify-center rounded-full bg-accent-soft text-xs font-semibold text-accent-ink"
      >
        {mark}
      </span>
      <p className="min-w-0 flex-1 truncate text-base font-medium" title={name}>
        {name}
      </p>
      {children}
    </div>
  );
}
