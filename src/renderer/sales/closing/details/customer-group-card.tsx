import { ChevronDown, Eye } from 'lucide-react';
import { useState } from 'react';
import { formatCurrency } from '../../../data/money.ts';
import { formatNumberBR } from '../../../data/numbers.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { type CustomerGroup, saleTime } from './pending-sale-groups.ts';

/** One customer's pending sales, summed up; unfolded, one by one. */
export function CustomerGroupCard({ group, onOpen }: { group: CustomerGroup; onOpen: (saleId: string) => void }) {
  const [isExpanded, setExpanded] = useState(false);
  const { name, sales, total, items, lastTime } = group;
  return (
    <article aria-label={name} className="rounded-card bg-canvas px-4">
      <div className="grid grid-cols-[minmax(0,1fr)_auto] items-center gap-x-6 gap-y-2 py-3 md:grid-cols-[minmax(0,1fr)_auto_auto_8rem]">
        <div className="max-md:col-span-2">
          <p className="text-xs text-ink-muted">Cliente</p>
          <p className="flex items-center gap-2">
            <span className="truncate text-base font-medium" title={name}>
              {name}
            </span>
            <Badge tone="warning">PENDENTE</Badge>
          </p>
        </div>
        <div>
          <p className="text-xs text-ink-muted">Quantidade de Itens</p>
          <p className="font-medium">{formatNumberBR(items)} itens</p>
        </div>
        <div className="flex items-center gap-3 max-md:order-last max-md:col-span-2">
          <Button aria-expanded={isExpanded} onClick={() => setExpanded(!isExpanded)} className="rounded-full">
            {sales.length} vendas
            <ChevronDown className={classes(isExpanded && 'rotate-180')} />
          </Button>
          {lastTime && <span className="text-xs text-ink-muted tabular-nums">Última: {lastTime}</span>}
        </div>
        <div className="text-right">
          <p className="text-xs text-ink-muted">Total</p>
          <p className="money text-base font-semibold">{formatCurrency(total)}</p>
        </div>
      </div>
      {isExpanded && (
        <ul>
          {sales.map((sale) => (
            <li key={sale.id} className="flex h-12 items-center gap-3 border-t border-line max-sm:gap-2">
              <span className="font-medium">#{sale.numero_venda || sale.id.slice(-6)}</span>
              <span className="text-ink-muted tabular-nums">{saleTime(sale)}</span>
              <Badge tone="warning">Pendente</Badge>
              <span className="money ml-auto font-semibold">{formatCurrency(sale.valorTotal)}</span>
              <IconButton label="Abrir detalhes da venda" onClick={() => onOpen(sale.id)} className="-mr-2 text-accent">
                <Eye />
              </IconButton>
            </li>
          ))}
        </ul>
      )}
    </article>
  );
}
