import { Archive, Trash, User } from 'lucide-react';
import { formatCurrency } from '../../data/money.ts';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { PreVenda } from './pre-venda-record.ts';

interface PreSaleListProps {
  preVendas: readonly PreVenda[];
  onLoad: (preVenda: PreVenda) => void;
  onRemove: (preVenda: PreVenda) => void;
}

export function PreSaleList({ preVendas, onLoad, onRemove }: PreSaleListProps) {
  if (preVendas.length === 0) {
    return (
      <EmptyState
        icon={<Archive />}
        title="Nenhuma pré-venda salva"
        description="Adicione produtos e salve para acessar depois. As pré-vendas ficam só neste aparelho."
      />
    );
  }
  return (
    <ul className="-m-2">
      {preVendas.map((preVenda) => {
        const { id, nome, items, cliente, total } = preVenda;
        return (
          <li
            key={id}
            className="flex flex-wrap items-center gap-2 rounded-control p-2 has-focus-visible:bg-accent-soft max-sm:not-first:mt-2"
          >
            <div className="min-w-0 flex-1 max-sm:basis-full">
              <p className="truncate text-base font-medium" title={nome}>
                {nome}
              </p>
              <p className="flex items-center gap-1 text-ink-muted">
                <span className="mr-2 shrink-0">{items.length === 1 ? '1 item' : `${items.length} items`}</span>
                {cliente && <User className="size-4 shrink-0" />}
                <span className="truncate">{cliente?.nome}</span>
              </p>
            </div>
            <span className="money mr-2 text-base font-semibold max-sm:flex-1">{formatCurrency(total)}</span>
            <Button data-row data-focus onClick={() => onLoad(preVenda)}>
              Carregar
            </Button>
            <IconButton label="Excluir" variant="row" onClick={() => onRemove(preVenda)}>
              <Trash />
            </IconButton>
          </li>
        );
      })}
    </ul>
  );
}
