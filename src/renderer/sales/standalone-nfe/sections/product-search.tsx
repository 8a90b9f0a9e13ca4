import { useQuery } from '@tanstack/react-query';
import { Search } from 'lucide-react';
import { useId, useState } from 'react';
import { formatCurrency } from '../../../data/money.ts';
import type { Produto } from '../../../products/produto-record.ts';
import { produtosQuery } from '../../../products/produtos.ts';
import { chargedPrice } from '../../../sale/ringing/article-price.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { bringIntoView } from '../../../shell/ui/bring-into-view.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { useDialogKeys } from '../../../shell/ui/dialogs/dialog-keys.ts';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { menuRowClasses } from '../../../shell/ui/menu-classes.ts';
import { useDebounced } from '../../../shell/use-debounced.ts';

/** The arrows and Enter choose among the products found; Escape closes their list and leaves the dialog open. */
export function ProductSearch({ onChoose }: { onChoose: (product: Produto) => void }) {
  const listId = useId();
  const [typed, setTyped] = useState('');
  const [active, setActive] = useState(0);
  const wanted = typed.trim();
  const isOpen = wanted.length >= 2;
  const isTyping = useDebounced(wanted, 200) !== wanted;
  const search = useQuery({ ...produtosQuery(wanted, 1, 8), enabled: isOpen && !isTyping });
  const found = (isOpen && search.data?.data) || [];

  function type(text: string) {
    setTyped(text);
    setActive(0);
  }

  function choose(product: Produto | undefined) {
    if (!product) return;
    onChoose(product);
    type('');
  }

  const box = useDialogKeys(({ key, target }): boolean => {
    if (!isOpen || target !== box.current?.querySelector('input')) return false;
    if (key === 'Escape') type('');
    else if (key === 'Enter') choose(found[active]);
    else if (key === 'ArrowDown') setActive(active < found.length - 1 ? active + 1 : active);
    else if (key === 'ArrowUp') setActive(Math.max(active - 1, 0));
    else return false;
    return true;
  });

  return (
    <div ref={box}>
      <TextField
        role="combobox"
        aria-label="Buscar produto pelo nome ou código"
        aria-expanded={found.length > 0}
        aria-controls={found.length > 0 ? listId : undefined}
        aria-activedescendant={found[active] && `${listId}-${active}`}
        placeholder="Buscar produto pelo nome ou código"
        icon={<Search />}
        value={typed}
        onChange={(event) => type(event.target.value)}
      />
      {isOpen && (
        <div className="mt-1 rounded-card bg-surface p-1 shadow-menu">
          {found.length > 0 ? (
            <div id={listId} role="listbox">
              {found.map((product, index) => (
                <button
                  key={product.id}
                  ref={index === active ? bringIntoView : undefined}
                  id={`${listId}-${index}`}
                  type="button"
                  role="option"
                  tabIndex={-1}
                  aria-selected={index === active}
                  className={classes(menuRowClasses, 'hover:bg-sunken aria-selected:bg-sunken')}
                  onMouseDown={(event) => event.preventDefault()}
                  onClick={() => choose(product)}
                >
                  <span className="flex-1 truncate font-medium" title={product.nome}>
                    {product.nome}
                  </span>
                  {!product.ncm && <Badge tone="warning">Sem NCM no cadastro</Badge>}
                  <span className="money">{formatCurrency(chargedPrice(product))}</span>
                </button>
              ))}
            </div>
          ) : search.isError ? (
            <ErrorState onRetry={() => search.refetch()} retrying={search.isFetching} />
          ) : (
            <p role="status" className="px-3 py-2.5 text-ink-muted">
              {search.isPending ? 'Buscando…' : 'Nenhum produto encontrado.'}
            </p>
          )}
        </div>
      )}
    </div>
  );
}
