import { Search, X } from 'lucide-react';
import { Button } from '../../shell/ui/button.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import {
  type HistoryFilter,
  isFilterActive,
  noHistoryFilter,
  STOCK_HISTORY_ORIGINS,
  STOCK_HISTORY_PERIODS,
} from './history-filter.ts';

interface HistoryFilterBarProps {
  filter: HistoryFilter;
  onChange: (filter: HistoryFilter) => void;
}

export function HistoryFilterBar({ filter, onChange }: HistoryFilterBarProps) {
  const { periodo, de, ate, origem, busca } = filter;
  const change = (changes: Partial<HistoryFilter>) => onChange({ ...filter, ...changes });
  return (
    <search className="flex flex-wrap items-center gap-2">
      <div className="min-w-40 max-sm:flex-1">
        <Select
          aria-label="Período"
          options={STOCK_HISTORY_PERIODS}
          value={periodo}
          onValueChange={(periodo) => change({ periodo })}
        />
      </div>
      {periodo === 'personalizado' && (
        <div className="flex items-center gap-2 text-ink-muted max-sm:w-full">
          <DateField aria-label="De" {...(ate && { max: ate })} value={de} onValueChange={(de) => change({ de })} />
          até
          <DateField aria-label="Até" min={de} value={ate} onValueChange={(ate) => change({ ate })} />
        </div>
      )}
      <div className="min-w-40 max-sm:flex-1 sm:w-54">
        <Select
          aria-label="Origem"
          options={STOCK_HISTORY_ORIGINS}
          value={origem}
          onValueChange={(origem) => change({ origem })}
        />
      </div>
      <div className="min-w-64 flex-1">
        <TextField
          type="search"
          aria-label="Buscar na origem"
          placeholder="Buscar nota, venda, fornecedor..."
          icon={<Search />}
          value={busca}
          onChange={({ target }) => change({ busca: target.value })}
        />
      </div>
      {isFilterActive(filter) && (
        <Button variant="quiet" icon={<X />} onClick={() => onChange(noHistoryFilter)}>
          Limpar filtros
        </Button>
      )}
    </search>
  );
}
