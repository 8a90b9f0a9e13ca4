import { memo } from 'react';
import { formatCentavos, formatCurrency, toCentavos } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import { componentsStartingPrice } from '../../products/grupo-componentes-record.ts';
import type { Produto } from '../../products/produto-record.ts';
import { Badge, StatusDot } from '../../shell/ui/badge.tsx';
import { ResultRow, type ResultRowPlace } from '../../shell/ui/tables/result-row.tsx';
import { chargedPrice } from '../ringing/article-price.ts';

export const ProductCard = memo(({ product, ...place }: ResultRowPlace & { product: Produto }) => (
  <ResultRow {...place}>
    <div className="min-w-0 flex-1">
      <p className="flex items-center gap-2">
        <span className="truncate text-base font-medium" title={product.nome}>
          {product.nome}
        </span>
        {product.promocao && <Badge tone="violet">PROMOÇÃO</Badge>}
      </p>
      <p className="flex flex-wrap items-center gap-x-3 text-xs text-ink-muted">
        {product.codigo_barras && <span className="font-mono">{product.codigo_barras}</span>}
        {product.cor && <span>{product.cor}</span>}
        {product.tamanho && <span>{product.tamanho}</span>}
        {product.categoria && <span>{product.categoria}</span>}
        <Stock estoque={product.estoque} />
      </p>
    </div>
    <Price product={product} />
  </ResultRow>
));

function Stock({ estoque }: { estoque: number }) {
  const text = `Estoque: ${formatNumberBR(estoque)} un.`;
  if (estoque > 10) return <StatusDot>{text}</StatusDot>;
  return <Badge tone={estoque > 0 ? 'warning' : 'danger'}>{text}</Badge>;
}

function Price({ product }: { product: Produto }) {
  const { promocao, preco, desconto_percentual, grupos_componentes } = product;
  const starting = promocao ? null : componentsStartingPrice(toCentavos(preco), grupos_componentes);
  return (
    <div className="money shrink-0 text-right text-xs text-ink-muted">
      {promocao && (
        <p>
          <s>{formatCurrency(preco)}</s>
          {desconto_percentual ? (
            <span className="ml-2 font-medium text-success-ink">-{desconto_percentual.toFixed(0)}%</span>
          ) : null}
        </p>
      )}
      {starting !== null && <p>a partir de</p>}
      <p>
        <span className="text-base font-semibold text-ink">
          {starting === null ? formatCurrency(promocao ? chargedPrice(product) : preco) : formatCentavos(starting)}
        </span>
        {isWeighedProduct(product) && '/kg'}
      </p>
    </div>
  );
}
