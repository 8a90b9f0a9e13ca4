import { CalendarRange, Package, ReceiptText, TrendingUp, Wallet, Wrench } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { classes } from '../../shell/ui/classes.ts';
import { softTone, type Tone } from '../../shell/ui/tone.ts';
import type { DashboardOverview } from '../dashboard-record.ts';
import { averageTicket } from './sales-figures.ts';

/** The figures that the tab is opened for. */
export function SalesCards({ overview }: { overview: DashboardOverview }) {
  const { dailySales, salesPeriod, topProductsPeriod, topServicesPeriod = [] } = overview;
  return (
    <div className="grid grid-cols-2 gap-3 md:grid-cols-3 xl:flex xl:*:flex-1">
      <SalesCard icon={<Wallet />} title="Vendas hoje" value={dailySales.total} tone="success">
        {dailySales.count} {dailySales.count === 1 ? 'transação' : 'transações'}
      </SalesCard>
      <SalesCard icon={<CalendarRange />} title="Total no período" value={salesPeriod.total} tone="accent">
        {salesPeriod.count} vendas
      </SalesCard>
      <SalesCard icon={<ReceiptText />} title="Ticket médio" value={averageTicket(salesPeriod)} tone="violet">
        Valor médio por venda
      </SalesCard>
      <SalesCard icon={<Package />} title="Produtos" value={overview.totalProdutosPeriod ?? 0}>
        <Highlight word="Vendidos" nome={topProductsPeriod[0]?.nome} />
      </SalesCard>
      {topServicesPeriod.length > 0 && (
        <SalesCard icon={<Wrench />} title="Serviços" value={overview.totalServicosPeriod ?? 0}>
          <Highlight word="Realizados" nome={topServicesPeriod[0]?.nome} />
        </SalesCard>
      )}
    </div>
  );
}

interface SalesCardProps {
  icon: ReactNode;
  title: string;
  value: number | string;
  tone?: Tone;
  children: ReactNode;
}

function SalesCard({ icon, title, value, tone = 'neutral', children }: SalesCardProps) {
  return (
    <section
      aria-label={title}
      className="min-w-0 rounded-card bg-surface p-3 shadow-card max-md:last:odd:col-span-2 sm:p-4"
    >
      <h3 className="flex items-center justify-between gap-2 text-xs font-medium text-ink-muted">
        {title}
        <span
          className={classes(
            'flex size-7 shrink-0 items-center justify-center rounded-control [&>svg]:size-4',
            softTone[tone],
          )}
        >
          {icon}
        </span>
      </h3>
      <p className="money mt-1 text-lg leading-7 font-semibold sm:text-xl">{formatCurrency(value)}</p>
      <p className="truncate text-xs text-ink-muted">{children}</p>
    </section>
  );
}

function Highlight({ word, nome }: { word: string; nome: string | undefined }) {
  if (!nome) return 'Sem destaque no período';
  return (
    <span title={nome}>
      {word}: <TrendingUp aria-hidden className="inline size-3.5 align-[-2px] text-success" /> {nome}
    </span>
  );
}
