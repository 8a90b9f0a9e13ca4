/*
 * Draws one sale as a row that unfolds to show what was bought. Number, date and amounts come from
 * the classified sale and are there at once; the class badge and the items wait for `detail`. The
 * card holds no state: the parent says whether it is open and hears of a press through `onToggle`.
 * Opened without a detail, it shows a loading text, or an error with a retry button when `onRetry`
 * is given.
 */
import { ChevronDown } from 'lucide-react';
import { memo } from 'react';
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { itemName } from '../../sales/details/sale-texts.ts';
import type { VendaDetalhe } from '../../sales/venda-record.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { pressableRowClasses } from '../../shell/ui/tables/row-keys.ts';
import { momentText } from './moment-text.ts';
import { SALE_CLASSES } from './sale-classes.ts';
import { boughtQuantity, type HistorySale } from './sales-history.ts';

interface SaleHistoryCardProps extends HistorySale {
  detail?: VendaDetalhe;
  /** What the company calls the detail's payment method. */
  method: string;
  /**
   * Kept by the parent, so it outlasts a card that is filtered away and comes back.
   */
  isOpen: boolean;
  /**
   * Takes the id so that one function can serve all the cards. A new closure for each card on each
   * render would defeat the memo.
   */
  onToggle: (saleId: string) => void;
  /** Given when the detail could not be read. */
  onRetry?: () => void;
}

/** Memoised: a regular's hundreds of cards stay as they are while the details of the others come in. */
export const SaleHistoryCard = memo(function SaleHistoryCard(props: SaleHistoryCardProps) {
  const { sale, saleClass, totalCentavos, openCentavos, detail, method, isOpen, onToggle, onRetry } = props;
  // The badge waits for the detail because a cancellation may be known only from its payments: a
  // sale could otherwise read RECEBIDO first and CANCELADO a moment later. "falta" appears only
  // for a pending sale that is partly paid: with 30000 centavos in total and 20000 open it shows
  // the 20000, while a sale with nothing paid shows its total alone.
  const { badge, tone } = SALE_CLASSES[saleClass];
  return (
    <li className="border-b border-line py-0.5 [contain-intrinsic-size:auto_3.8rem] [content-visibility:auto] last:border-0">
      <button type="button" aria-expanded={isOpen} onClick={() => onToggle(sale.id)} className={pressableRowClasses}>
        <span className="min-w-0 flex-1">
          <span className="flex min-h-6 items-center gap-2">
            <span className="font-semibold">#{sale.numero_venda}</span>
            {detail && <Badge tone={tone}>{badge}</Badge>}
            {sale.statusPagamento === 'estornado' && <Badge tone="danger">ESTORNADO</Badge>}
            <span className="truncate text-ink-muted" title={method}>
              {method}
            </span>
          </span>
          <span className="block text-ink-muted tabular-nums">{momentText(sale.dataCriacao)}</span>
        </span>
        <span className="money text-right">
          <span className="block text-base font-semibold">{formatCentavos(totalCentavos)}</span>
          {saleClass === 'pending' && openCentavos < totalCentavos && (
            <span className="block font-medium text-warning-ink">falta {formatCentavos(openCentavos)}</span>
          )}
        </span>
        <ChevronDown className={classes('size-4 shrink-0 text-edge', isOpen && 'rotate-180')} />
      </button>
      {isOpen && (
        <div className="mx-3 mb-2 rounded-card bg-canvas px-4 py-2.5">
          {detail ? <BoughtItems detail={detail} /> : <MissingItems onRetry={onRetry} />}
        </div>
      )}
    </li>
  );
});

/**
 * These amounts are in reais and go through `formatCurrency`, unlike the card's own, which are
 * centavos. A sale without items says so and ends there, without a discount line. A discount of
 * zero isn't listed.
 */
function BoughtItems({ detail: { itens, desconto = 0 } }: { detail: VendaDetalhe }) {
  if (itens.length === 0) return <p className="text-ink-muted">Sem itens</p>;
  return (
    <ul aria-label="Itens" className="space-y-1.5">
      {itens.map((item) => (
        <li key={item.id} className="flex flex-wrap justify-between gap-x-4">
          <span className="min-w-0 flex-1 truncate max-sm:basis-full" title={itemName(item)}>
            {itemName(item)}
          </span>
          <span className="money text-ink-muted">
            {boughtQuantity(item)} × {formatCurrency(item.valorUnitario)}
          </span>
          <span className="money min-w-20 text-right font-medium">{formatCurrency(item.valorTotal)}</span>
        </li>
      ))}
      {desconto > 0 && (
        <li className="flex justify-between gap-4 text-success-ink">
          Desconto <span className="money font-medium">-{formatCurrency(desconto)}</span>
        </li>
      )}
    </ul>
  );
}

/**
 * `onRetry` doubles as the sign of failure: as long as it is absent, the items count as still
 * loading.
 */
function MissingItems({ onRetry }: Pick<SaleHistoryCardProps, 'onRetry'>) {
  if (!onRetry) return <p className="text-ink-muted">Carregando itens...</p>;
  return (
    <p role="alert" className="flex items-center justify-between gap-3 text-danger-ink">
      Não foi possível carregar os itens.
      <Button size="sm" onClick={onRetry}>
        Tentar Novamente
      </Button>
    </p>
  );
}
