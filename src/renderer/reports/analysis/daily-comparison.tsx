import { useQuery } from '@tanstack/react-query';
import { CalendarDays } from 'lucide-react';
import { ListStates } from '../../shell/page/list-states.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { DayRange } from '../../shell/ui/fields/period-fields.tsx';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { ChartCard, DayLines } from '../charts/lazy-charts.tsx';
import { resumoDiarioQuery } from '../dashboard.ts';

export function DailyComparison({ period }: { period: DayRange }) {
  const query = useQuery(resumoDiarioQuery(period.startDate, period.endDate));
  return (
    <ChartCard title="Comparativo dia a dia" note="Bruto, despesas e líquido por dia no período selecionado">
      <ListStates
        rows={query.data}
        query={query}
        skeleton={<SkeletonBlock className="h-75 animate-pulse" />}
        empty={<EmptyState icon={<CalendarDays />} title="Nenhum dado encontrado para o período" />}
      >
        {(days) => (
          <>
            <ul className="mb-2 flex flex-wrap gap-x-4 gap-y-1 text-xs font-medium">
              {series.map(({ nome, dot }) => (
                <li key={nome} className="flex items-center gap-1.5">
                  <span className={`size-2.5 rounded-full ${dot}`} />
                  {nome}
                </li>
              ))}
            </ul>
            <DayLines days={days} />
          </>
        )}
      </ListStates>
    </ChartCard>
  );
}

const series = [
  { nome: 'Bruto', dot: 'bg-accent' },
  { nome: 'Despesas', dot: 'bg-danger' },
  { nome: 'Líquido', dot: 'bg-success' },
];
