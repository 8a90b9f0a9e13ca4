import { memo, useState } from 'react';
import { formatCurrency } from '../../../data/money.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { CatalogPicture } from '../catalog-picture.tsx';
import { catalogPrice, type ProdutoCatalogo } from '../catalogo-record.ts';

/** A catalogue has no pages: a card is drawn again only for another product, and laid out only near the screen. */
export const CatalogProductCard = memo(function CatalogProductCard({ produto }: { produto: ProdutoCatalogo }) {
  const { price, before, percentOff } = catalogPrice(produto);
  return (
    <li className="flex flex-col overflow-hidden rounded-card bg-surface shadow-card [contain-intrinsic-height:auto_17rem] [content-visibility:auto]">
      <CatalogPicture url={produto.url_imagem} />
      <div className="flex flex-1 flex-col gap-1 p-3">
        <h3 className="line-clamp-2 font-medium wrap-anywhere" title={produto.nome}>
          {produto.nome}
        </h3>
        {produto.descricao && <Description text={produto.descricao} />}
        <p className="mt-auto flex flex-wrap items-center gap-x-2 pt-1">
          <span className="money w-full text-base font-semibold">{formatCurrency(price)}</span>
          {before !== undefined && <s className="money text-xs text-ink-muted">{formatCurrency(before)}</s>}
          {percentOff && <Badge tone="success">-{percentOff.toLocaleString('pt-BR')}%</Badge>}
        </p>
      </div>
    </li>
  );
});

const SHORT_DESCRIPTION = 80;

function Description({ text }: { text: string }) {
  const [isWhole, setWhole] = useState(false);
  return (
    <div className="text-xs text-ink-muted">
      <p className={classes('wrap-anywhere', !isWhole && 'line-clamp-2')}>{text}</p>
      {text.length > SHORT_DESCRIPTION && (
        <button
          type="button"
          aria-expanded={isWhole}
          className="-m-2 p-2 font-medium text-accent-ink hover:underline"
          onClick={() => setWhole(!isWhole)}
        >
          {isWhole ? ' menos' : ' mais'}
        </button>
      )}
    </div>
  );
}
