import { ShoppingBag } from 'lucide-react';
import { createPortal } from 'react-dom';
import { formatCentavos } from '../../../data/money.ts';

interface BagBarProps {
  totalItens: number;
  /** In centavos, without delivery. */
  total: number;
  onClick: () => void;
}

export function BagBar({ totalItens, total, onClick }: BagBarProps) {
  const count = `${totalItens} ${totalItens === 1 ? 'item' : 'itens'}`;
  return (
    <>
      {/* Tells who doesn't see the bar that an article is in the bag. The page itself rests until the article's sheet is gone. */}
      {createPortal(
        <p aria-live="polite" className="sr-only">
          {totalItens > 0 && `${count} na sacola`}
        </p>,
        document.body,
      )}
      {totalItens > 0 && (
        <div className="fixed inset-x-0 bottom-0 z-10 p-3 pb-[max(0.75rem,env(safe-area-inset-bottom))] sm:right-6 sm:left-auto sm:min-w-75">
          <button
            type="button"
            aria-label={`Ver sacola: ${count}, total sem a entrega ${formatCentavos(total)}`}
            onClick={onClick}
            className="flex h-14 w-full items-center gap-3 rounded-card bg-(--delivery-primary) px-4 text-white shadow-[0_8px_24px_-8px_var(--delivery-primary-shadow)] transition-colors hover:bg-(--delivery-primary-hover)"
          >
            <span className="relative">
              <ShoppingBag className="size-6" />
              <span className="absolute -top-2 -right-2 flex h-5 min-w-5 items-center justify-center rounded-full bg-surface px-1 text-2xs font-semibold text-(--delivery-primary)">
                {totalItens}
              </span>
            </span>
            <span className="flex-1 text-left text-base font-semibold">Ver sacola</span>
            <span className="text-right">
              <span className="money block text-base leading-5 font-semibold">{formatCentavos(total)}</span>
              <span className="block text-2xs">sem a entrega</span>
            </span>
          </button>
        </div>
      )}
    </>
  );
}
