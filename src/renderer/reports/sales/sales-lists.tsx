import { Banknote, CreditCard, QrCode, Receipt } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { Card } from '../../shell/ui/card.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { DashboardOverview } from '../dashboard-record.ts';

interface RankingProps {
  title: string;
  items: readonly { nome: string; totalFaturado?: number | string; quantidade: string }[];
  empty?: string;
}

export function SoldRanking({ title, items, empty }: RankingProps) {
  return (
    <ListCard title={title}>
      {items.length === 0 ? (
        <p className="py-10 text-center text-ink-muted">{empty}</p>
      ) : (
        <ol className="divide-y divide-line">
          {items.map(({ nome, totalFaturado, quantidade }, place) => (
            <li key={place} className="flex items-center gap-3 py-2">
              <span className="flex size-6 shrink-0 items-center justify-center rounded-full bg-sunken text-xs font-semibold text-ink-muted">
                {place + 1}
              </span>
              <span className="min-w-0 flex-1">
                <span className="block truncate font-medium" title={nome}>
                  {nome}
                </span>
                <span className="text-xs text-ink-muted">{quantidade}</span>
              </span>
              {totalFaturado != null && <span className="money font-semibold">{formatCurrency(totalFaturado)}</span>}
            </li>
          ))}
        </ol>
      )}
    </ListCard>
  );
}

interface RecentSalesProps {
  sales: NonNullable<DashboardOverview['recentSales']>;
  labelOf: (code: string) => string;
  onOpen: (saleId: string) => void;
}

export function RecentSales({ sales, labelOf, onOpen }: RecentSalesProps) {
  return (
    <ListCard title="Vendas Recentes">
      {sales.length === 0 ? (
        <EmptyState icon={<Receipt />} title="Nenhuma venda no período" />
      ) : (
        <ul className="-mx-2 space-y-px">
          {sales.map(({ id, numeroVenda, paymentMethod, createdAt, total, itemCount = 0 }) => {
            const Icon = methodIcons[paymentMethod] ?? CreditCard;
            return (
              <li key={id}>
                <button
                  type="button"
                  onClick={() => onOpen(id)}
                  className="flex min-h-13 w-full items-center gap-3 rounded-control px-2 py-1.5 text-left -outline-offset-2 hover:bg-canvas"
                >
                  <span className="min-w-0 flex-1">
                    <span className="block font-medium">#{numeroVenda || id.slice(-6)}</span>
                    <span className="block truncate text-xs text-ink-muted">
                      <Icon aria-hidden className="mr-1 inline size-3.5 align-[-2px]" />
                      {labelOf(paymentMethod)} · {createdAt}
                    </span>
                  </span>
                  <span className="shrink-0 text-right">
                    <span className="money block font-semibold">{formatCurrency(total)}</span>
                    <span className="text-xs text-ink-muted">{itemCount} itens</span>
                  </span>
                </button>
              </li>
            );
          })}
        </ul>
      )}
    </ListCard>
  );
}

const methodIcons: Record<string, typeof QrCode> = { pix: QrCode, dinheiro: Banknote };

function ListCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Card aria-label={title} className="flex min-w-0 flex-1 basis-72 flex-col p-0">
      <h3 className="px-4 pt-4 pb-1 text-base font-semibold">{title}</h3>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it. */}
      <div tabIndex={0} className="max-h-88 overflow-y-auto px-gutter-4 pb-3 -outline-offset-2">
        {children}
      </div>
    </Card>
  );
}
