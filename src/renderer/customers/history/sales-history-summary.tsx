/*
 * Shows the sums of a customer's sales and the filters that choose among them. Both parts add up
 * the same classified sales with `sumSales`. The choices are kept in the `view` they are given, so
 * a press goes there and comes back as new props.
 */
import { RadioGroup } from 'radix-ui';
import { formatCentavos } from '../../data/money.ts';
import { classes } from '../../shell/ui/classes.ts';
import { softTone } from '../../shell/ui/tone.ts';
import { type Choice, ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { HistorySummary } from './history-dialog.tsx';
import { SALE_CLASSES } from './sale-classes.ts';
import { type HistorySale, type Period, type SaleClass, sumSales } from './sales-history.ts';
import type { HistoryView } from './use-sales-history.ts';

/** Those of the chosen period. */
type Sales = { sales: readonly HistorySale[] };

/**
 * Cancelled sales count neither as bought nor as open. Open and paid needn't add up to the
 * purchases, as interest counts as paid: a sale of 300 can have 200 open and 115 paid.
 */
export function OpenSum({ sales }: Sales) {
  const standing = sales.filter(({ saleClass }) => saleClass !== 'cancelled');
  const { count, totalCentavos, openCentavos, paidCentavos } = sumSales(standing);
  const bought = `${formatCentavos(totalCentavos)} de compras (${count} ${count === 1 ? 'venda' : 'vendas'}, sem as canceladas)`;
  return (
    <HistorySummary
      label="Em aberto"
      tone={openCentavos > 0 ? 'warning' : 'success'}
      note={`em ${bought} · ${formatCentavos(paidCentavos)} já pago`}
    >
      {formatCentavos(openCentavos)}
    </HistorySummary>
  );
}

/**
 * `sales` has to hold all classes of the period, not just the chosen one, or the other chips would
 * read zero. The cast of `chosen` holds because the items' values are the keys of `SALE_CLASSES`.
 */
export function SalesHistoryFilters({ sales, view }: Sales & { view: HistoryView }) {
  return (
    <div className="flex flex-wrap items-center justify-between gap-2">
      <RadioGroup.Root
        aria-label="Situação"
        value={view.saleClass}
        onValueChange={(chosen) => view.setSaleClass(chosen as SaleClass)}
        className="-m-1 flex gap-1 overflow-x-auto p-1 pointer-coarse:scrollbar-none"
      >
        {Object.entries(SALE_CLASSES).map(([name, { chip, tone }]) => {
          // The pending chip shows what is still owed, the others their full totals: a sale of 300
          // with 200 open adds 200 to "Pendentes".
          const { count, totalCentavos, openCentavos } = sumSales(sales.filter(({ saleClass }) => saleClass === name));
          return (
            <RadioGroup.Item
              key={name}
              value={name}
              className={classes(
                'shrink-0 rounded-control px-3 py-1 text-left',
                name === view.saleClass ? softTone[tone] : 'text-ink-muted hover:bg-sunken',
              )}
            >
              <span className="block font-medium">{chip}</span>{' '}
              <span className="money block text-xs">
                {count} · {formatCentavos(name === 'pending' ? openCentavos : totalCentavos)}
              </span>
            </RadioGroup.Item>
          );
        })}
      </RadioGroup.Root>
      <ViewSwitch label="Período" choices={periods} value={view.period} onValueChange={view.setPeriod} />
    </div>
  );
}

/**
 * `salesOfPeriod` reads '7' and '30' as numbers of days, and the other two by name.
 */
const periods: Choice<Period>[] = [
  { value: 'today', label: 'Hoje' },
  { value: '7', label: '7 dias' },
  { value: '30', label: '30 dias' },
  { value: 'all', label: 'Tudo' },
];
