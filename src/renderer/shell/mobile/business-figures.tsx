import { useQuery } from '@tanstack/react-query';
import { formatCentavos, formatCurrency, toCentavos } from '../../data/money.ts';
import { dashboardOverviewQuery } from '../../reports/dashboard.ts';
import type { DashboardOverview } from '../../reports/dashboard-record.ts';
import type { ContaReceber } from '../../sales/conta-receber-record.ts';
import { contasReceberQuery } from '../../sales/contas-receber.ts';
import type { ComissaoAPagar } from '../../staff/comissao-record.ts';
import { comissoesAPagarQuery } from '../../staff/comissoes.ts';
import { type Figure, FigureCard } from './figure-card.tsx';
import { lowStockCountQuery } from './low-stock.ts';

/** How the business stands today, for everyone but staff. */
export function BusinessFigures({ today }: { today: string }) {
  return (
    <>
      <FigureCard
        title="Vendidos Hoje"
        figure={useQuery({ ...dashboardOverviewQuery(today, today), select: salesFigure })}
      />
      <FigureCard title="Estoque Baixo" figure={useQuery({ ...lowStockCountQuery(), select: lowStockFigure })} />
      <FigureCard
        title="Fiados Pendente"
        figure={useQuery({ ...contasReceberQuery({ status: 'pendente' }), select: creditSalesFigure })}
      />
      <FigureCard
        title="Comissões a Pagar"
        figure={useQuery({ ...comissoesAPagarQuery(), select: commissionsFigure })}
      />
    </>
  );
}

function salesFigure({ dailySales: { total, count } }: DashboardOverview): Figure {
  return { value: formatCurrency(total), detail: `${count} venda(s)` };
}

function lowStockFigure(count: number): Figure {
  return count > 0
    ? { value: String(count), detail: 'item(ns)', tone: 'warning' }
    : { value: '0', detail: 'Sem alertas', tone: 'success' };
}

function creditSalesFigure(sales: ContaReceber[]): Figure {
  const open = sales.reduce((sum, { valorPendente }) => sum + toCentavos(Number(valorPendente)), 0);
  return { value: formatCentavos(open), detail: `${sales.length} registro(s)` };
}

function commissionsFigure(members: ComissaoAPagar[]): Figure {
  // Who had more in advance than they earned lowers nobody else's pay.
  const toPay = members.reduce((sum, { total_comissao_centavos }) => sum + Math.max(0, total_comissao_centavos), 0);
  return { value: formatCentavos(toPay), detail: `${members.length} colaborador(es)` };
}
