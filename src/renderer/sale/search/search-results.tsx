import { type MouseEvent, memo } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { pointedOption } from '../../shell/ui/fields/option-list.tsx';
import { menuClasses } from '../../shell/ui/menu-classes.ts';
import { ResultRow, type ResultRowPlace } from '../../shell/ui/tables/result-row.tsx';
import type { Article } from '../cart/cart-item-record.ts';
import { chargedPrice } from '../ringing/article-price.ts';

interface SearchResultsProps {
  id: string;
  rows: readonly Article[];
  highlighted: number;
  onChoose: (row: Article) => void;
  onClose: () => void;
}

/** Drops down from the search box, which keeps the focus and steers it. */
export function SearchResults({ id, rows, highlighted, onChoose, onClose }: SearchResultsProps) {
  function choosePointed(event: MouseEvent) {
    const row = rows[pointedOption(event) ?? -1];
    if (row) onChoose(row);
  }

  return (
    <div className={panelClasses}>
      <div className="flex items-center justify-between pl-3">
        <span className="text-xs font-medium text-ink-muted">Resultados:</span>
        <Button variant="quiet" onMouseDown={keepFocus} onClick={onClose}>
          Fechar
        </Button>
      </div>
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the keys are those of the search box. */}
      <div
        id={id}
        role="listbox"
        aria-label="Resultados"
        tabIndex={-1}
        data-testid="product-options"
        onMouseDown={keepFocus}
        onClick={choosePointed}
        className="max-h-[min(22.75rem,45dvh)] overflow-y-auto overscroll-contain"
      >
        {rows.map((row, index) => (
          <ArticleRow
            key={row.id}
            id={`${id}-${index}`}
            index={index}
            row={row}
            isHighlighted={index === highlighted}
          />
        ))}
      </div>
    </div>
  );
}

export function SearchFailure({ onRetry }: { onRetry: () => void }) {
  return (
    <div className={panelClasses}>
      <ErrorState title="Não foi possível buscar os produtos" onRetry={onRetry} />
    </div>
  );
}

const panelClasses = classes(menuClasses, 'absolute inset-x-0 top-full z-30 mt-1');

const keepFocus = (event: MouseEvent) => event.preventDefault();

// Up to two hundred of them, of which a key changes two.
const ArticleRow = memo(({ row, ...place }: ResultRowPlace & { row: Article }) => (
  <ResultRow {...place}>
    <div className="min-w-0 flex-1">
      <p className="truncate text-base font-medium" title={row.nome}>
        {row.nome}
      </p>
      <p className="flex flex-wrap gap-x-3 text-xs text-ink-muted">
        <span className={classes(row.codigo_barras && 'font-mono')}>{row.codigo_barras || row.categoria}</span>
        {row.cor && <span>{row.cor}</span>}
        {row.tamanho && <span>{row.tamanho}</span>}
      </p>
    </div>
    {row.promocao && <s className="money text-xs text-ink-muted">{formatCurrency(row.preco)}</s>}
    <span className="money text-base font-semibold">
      {formatCurrency(chargedPrice(row))}
      {isWeighedProduct(row) && <span className="text-xs font-normal text-ink-muted">/kg</span>}
    </span>
  </ResultRow>
));
