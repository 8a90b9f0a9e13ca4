import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query';
import { Search } from 'lucide-react';
import { useState } from 'react';
import { formatCurrency } from '../../../data/money.ts';
import { getCompanyId } from '../../../data/session/session.ts';
import type { Produto } from '../../../products/produto-record.ts';
import { buscarProdutoPorCodigoBarras, listarProdutos, produtosKey } from '../../../products/produtos.ts';
import { chargedPrice } from '../../../sale/ringing/article-price.ts';
import { isDigitsOnly } from '../../../sale/search/look-up-code.ts';
import { useDialogKeys } from '../../../shell/keys/dialog-keys.ts';
import { scannedCode } from '../../../shell/keys/scanned-codes.ts';
import { takeScan } from '../../../shell/keys/stray-scans.ts';
import { useKeysAhead } from '../../../shell/keys/type-ahead.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { bringIntoView } from '../../../shell/ui/bring-into-view.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { useSearchedList } from '../../../shell/ui/fields/use-searched-list.ts';
import { menuRowClasses } from '../../../shell/ui/menu-classes.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { useDebounced } from '../../../shell/use-debounced.ts';

/** The arrows and Enter choose among the products found; Escape closes their list and leaves the dialog open. */
export function ProductSearch({ onChoose }: { onChoose: (product: Produto) => void }) {
  const client = useQueryClient();
  const [typed, setTyped] = useState('');
  const wanted = typed.trim();
  const isOpen = wanted.length >= 2;
  const isTyping = useDebounced(wanted, 200) !== wanted;
  const search = useQuery({ ...foundQuery(wanted), enabled: isOpen && !isTyping });
  const found = (isOpen && search.data) || [];
  const list = useSearchedList(found.length);

  function type(text: string) {
    setTyped(text);
    list.point(0);
  }

  function choose(product: Produto | undefined) {
    if (!product) return;
    onChoose(product);
    type('');
  }

  /** The next article may be scanned before this one has been found, and would join its digits in the field. */
  async function takeScanned(code: string) {
    type('');
    const matches = await client.fetchQuery(foundQuery(code)).catch(() => null);
    if (matches?.[0]) onChoose(matches[0]);
    else toast.error(matches ? 'Produto não encontrado' : 'Não foi possível consultar o código.', `Código: ${code}`);
  }

  const isAhead = useKeysAhead(isOpen && (isTyping || search.isPending));
  const box = useDialogKeys((event): boolean => {
    const { key, target } = event;
    const field = box.current?.querySelector('input');
    // The note is being issued.
    if (!field?.matches(':enabled')) return false;
    const isSearched = isOpen && target === field;
    const code = isSearched ? scannedCode(event) : takeScan(event);
    if (code) void takeScanned(code);
    else if (!isSearched) return false;
    else if (isAhead(event)) return true;
    else if (key === 'Escape') type('');
    else if (key === 'Enter') choose(found[list.active]);
    else if (key === 'ArrowDown') list.step(1);
    else if (key === 'ArrowUp') list.step(-1);
    else return false;
    return true;
  }, 'scans');

  return (
    <div ref={box}>
      <TextField
        {...list.field}
        aria-label="Buscar produto pelo nome ou código"
        placeholder="Buscar produto pelo nome ou código"
        icon={<Search />}
        value={typed}
        onChange={(event) => type(event.target.value)}
      />
      {isOpen && (
        <div className="mt-1 rounded-card bg-surface p-1 shadow-menu">
          {found.length > 0 ? (
            <div id={list.id} role="listbox">
              {found.map((product, index) => (
                <button
                  key={product.id}
                  ref={index === list.active ? bringIntoView : undefined}
                  id={list.row(index).id}
                  type="button"
                  role="option"
                  tabIndex={-1}
                  aria-selected={index === list.active}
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

/** A code's own article comes first: the digits may stand in the barcodes of many others. */
const foundQuery = (wanted: string) =>
  queryOptions({
    queryKey: [...produtosKey, getCompanyId(), 'nota-avulsa', wanted],
    async queryFn() {
      const [coded, listed] = await Promise.all([
        isDigitsOnly(wanted) ? buscarProdutoPorCodigoBarras(wanted).catch(() => null) : null,
        listarProdutos(wanted, 1, MOST_FOUND),
      ]);
      return coded ? [coded, ...listed.filter(({ id }) => id !== coded.id)].slice(0, MOST_FOUND) : listed;
    },
  });

const MOST_FOUND = 8;
