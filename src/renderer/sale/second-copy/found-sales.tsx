import type { UseQueryResult } from '@tanstack/react-query';
import { LoaderCircle, Receipt } from 'lucide-react';
import { type UIEvent, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { CopyNumberButton } from '../../sales/copy-number-button.tsx';
import { formatSaleDateTime } from '../../sales/sale-date-time.ts';
import type { VendaBusca } from '../../sales/venda-record.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { type listTexts, salesCountText, undoneText } from './second-copy-filter.ts';

interface FoundSalesProps {
  search: UseQueryResult<VendaBusca[]>;
  texts: ReturnType<typeof listTexts>;
  /** The sale that the user comes back from; its row takes the focus. */
  visitedId?: string;
  onChoose: (id: string) => void;
}

/** One typed digit finds thousands of a year's sales: they are drawn as the list is scrolled. */
const PORTION = 50;

export function FoundSales({ search, texts, visitedId, onChoose }: FoundSalesProps) {
  const { data: sales = [], isPending, isError, isFetching, refetch } = search;
  const [drawn, setDrawn] = useState(() => sales.findIndex(({ id }) => id === visitedId) + 1 + PORTION);

  function drawMoreNearEnd({ currentTarget: { scrollTop, clientHeight, scrollHeight } }: UIEvent) {
    if (scrollTop + 2 * clientHeight > scrollHeight && drawn < sales.length) setDrawn(drawn + PORTION);
  }

  return (
    <>
      <div className="flex shrink-0 justify-between px-5 pt-3 pb-1">
        <h3 className="font-semibold">{texts.title}</h3>
        {sales.length > 0 && <span className="text-ink-muted">{salesCountText(sales.length)}</span>}
      </div>
      <DialogBody className="px-gutter-2 pt-0 pb-2 sm:h-96 sm:flex-auto" onScroll={drawMoreNearEnd}>
        {sales.length > 0 ? (
          <ul>
            {sales.slice(0, drawn).map((sale) => (
              <SaleRow
                key={sale.id}
                sale={sale}
                wasVisited={sale.id === visitedId}
                onChoose={() => onChoose(sale.id)}
              />
            ))}
          </ul>
        ) : isPending ? (
          <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Buscando vendas..." />
        ) : isError ? (
          <ErrorState onRetry={() => refetch()} retrying={isFetching} />
        ) : (
          <EmptyState icon={<Receipt />} title={texts.nothing} />
        )}
      </DialogBody>
    </>
  );
}

/** The number's button is stretched over the whole row, under the one that copies. */
function SaleRow({ sale, wasVisited, onChoose }: { sale: VendaBusca; wasVisited: boolean; onChoose: () => void }) {
  const { numero_venda, venda_ficha, dataCriacao, cliente, valorTotal } = sale;
  const undone = undoneText(sale);
  return (
    <li className="relative flex h-14 items-center gap-3 rounded-control px-3 hover:bg-canvas has-focus-visible:bg-accent-soft">
      <div className="min-w-44 max-sm:flex-1">
        <div className="flex h-6 items-center gap-1">
          <button
            type="button"
            data-row
            data-focus={wasVisited || undefined}
            onClick={onChoose}
            className="scroll-my-8 text-base font-medium outline-none after:absolute after:inset-0 after:rounded-control after:-outline-offset-2 after:outline-accent focus-visible:after:outline-2"
          >
            #{numero_venda}
          </button>
          {venda_ficha && <Badge tone="violet">Ficha</Badge>}
          {undone && <Badge tone="danger">{undone}</Badge>}
          <CopyNumberButton numero={numero_venda} className="relative" />
        </div>
        <p className="text-ink-muted tabular-nums">{formatSaleDateTime(dataCriacao)}</p>
      </div>
      <span className="min-w-0 flex-1 truncate text-ink-muted max-sm:hidden">{cliente}</span>
      <span className="money text-base font-semibold">{formatCurrency(valorTotal)}</span>
    </li>
  );
}
