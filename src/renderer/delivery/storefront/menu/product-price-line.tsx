import { formatCentavos } from '../../../data/money.ts';
import { classes } from '../../../shell/ui/classes.ts';
import type { StorefrontProduct } from '../api/public-store-record.ts';
import { DiscountBadge } from './discount-badge.tsx';
import { productPrice } from './product-price.ts';

interface ProductPriceLineProps {
  produto: StorefrontProduct;
  /** Where a photo carries it already. */
  hidesDiscount?: boolean;
  /** Once the chosen options have a price. */
  hidesStartingPrice?: boolean;
}

export function ProductPriceLine({
  produto,
  hidesDiscount = false,
  hidesStartingPrice = false,
}: ProductPriceLineProps) {
  const { preco, precoOriginal, emPromocao, aPartirDe, desconto } = productPrice(produto);
  if (aPartirDe && !hidesStartingPrice)
    return <span className="money text-ink-muted">{`a partir de ${formatCentavos(aPartirDe)}`}</span>;
  return (
    <span className="flex flex-wrap items-center gap-x-2 gap-y-1">
      <span className={classes('money font-semibold', emPromocao && 'text-success-ink')}>{formatCentavos(preco)}</span>
      {precoOriginal !== undefined && <s className="money text-xs text-ink-faint">{formatCentavos(precoOriginal)}</s>}
      {desconto && !hidesDiscount && <DiscountBadge percent={desconto} />}
    </span>
  );
}
