import { useQuery } from '@tanstack/react-query';
import { Search, Users } from 'lucide-react';
import { useMemo, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { ListStates } from '../../shell/page/list-states.tsx';
import { VirtualList } from '../../shell/page/virtual-list.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { DayRange } from '../../shell/ui/fields/period-fields.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { clientesResultadoQuery } from '../dashboard.ts';
import { rankCustomers } from './result-rows.ts';
import { RowsSkeleton } from './result-table.tsx';

const views = [
  { value: 'produto', label: 'Produtos' },
  { value: 'servico', label: 'Serviços' },
] as const;

interface CustomerRankingProps {
  period: DayRange;
  podeVerResultadoServicos: boolean;
}

/** Who bought most. The ranking has no pages: it scrolls by itself. */
export function CustomerRanking({ period, podeVerResultadoServicos }: CustomerRankingProps) {
  const [chosenKind, setKind] = useState<'produto' | 'servico'>('produto');
  const [search, setSearch] = useState('');
  const kind = podeVerResultadoServicos ? chosenKind : 'produto';
  const query = useQuery(clientesResultadoQuery(period.startDate, period.endDate, kind));
  const rows = useMemo(() => query.data && rankCustomers(query.data, search), [query.data, search]);
  const isMobile = useMobileViewport();
  const bought = kind === 'produto' ? 'produtos' : 'serviços';

  return (
    <Card aria-label="Resultado por Cliente" className="min-w-0 overflow-hidden p-0">
      <header className="flex flex-wrap items-center gap-x-4 gap-y-2 px-4 py-3">
        <h3 className="flex-1 text-base font-semibold whitespace-nowrap">Resultado por Cliente</h3>
        <ViewSwitch
          label="Compras de"
          choices={podeVerResultadoServicos ? views : views.slice(0, 1)}
          value={kind}
          onValueChange={setKind}
        />
        <div className="w-full sm:w-72">
          <TextField
            type="search"
            icon={<Search />}
            aria-label="Buscar cliente"
            placeholder="Buscar cliente..."
            value={search}
            onChange={(event) => setSearch(event.target.value)}
          />
        </div>
      </header>
      <ListStates
        rows={rows}
        query={query}
        skeleton={<RowsSkeleton />}
        empty={<EmptyState icon={<Users />} title={`Nenhum cliente com compras de ${bought} no período.`} />}
      >
        {(shown) => (
          <div data-page-scroll className="relative max-h-112 overflow-y-auto">
            <div
              className={classes(
                rowClasses,
                'sticky top-0 z-10 h-9 items-center bg-sunken text-xs font-medium text-ink-muted',
              )}
            >
              <span className="flex-1 max-md:hidden">Cliente</span>
              <span className={countWidth}>Compras</span>
              <span className={countWidth}>Qtd. itens</span>
              <span className={totalWidth}>Total comprado</span>
            </div>
            <VirtualList
              rows={shown}
              rowHeight={isMobile ? 61 : 45}
              gap={0}
              filter={`${kind} ${search} ${period.startDate}`}
            >
              {({ place, nome, compras, quantidade, total }) => (
                <div
                  className={classes(
                    rowClasses,
                    'min-h-11 items-center border-t border-line py-1 max-md:py-2',
                    place % 2 === 0 && 'bg-canvas',
                  )}
                >
                  <span className="flex min-w-0 flex-1 items-center gap-2 font-medium max-md:col-span-3">
                    <span className="flex h-6 min-w-6 shrink-0 items-center justify-center rounded-full bg-accent-soft px-1.5 text-xs font-semibold text-accent-ink">
                      {place}
                    </span>
                    <span className="truncate" title={nome}>
                      {nome}
                    </span>
                  </span>
                  <span className={classes(countWidth, 'money text-ink-muted')}>{formatNumberBR(compras)}</span>
                  <span className={classes(countWidth, 'money text-ink-muted')}>{formatNumberBR(quantidade)}</span>
                  <span className={classes(totalWidth, 'money font-semibold text-success-ink')}>
                    {formatCurrency(total)}
                  </span>
                </div>
              )}
            </VirtualList>
          </div>
        )}
      </ListStates>
    </Card>
  );
}

/** On a phone the figures stand below the name. */
const rowClasses = 'flex gap-x-3 px-4 max-md:grid max-md:grid-cols-3';
const countWidth = 'shrink-0 text-right max-md:text-xs md:w-24';
const totalWidth = 'shrink-0 text-right max-md:text-xs md:w-32';
