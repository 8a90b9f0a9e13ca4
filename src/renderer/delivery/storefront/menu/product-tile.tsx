import type { StorefrontProduct } from '../api/public-store-record.ts';
import { ImageWithFallback } from '../kit/image-with-fallback.tsx';
import { DiscountBadge } from './discount-badge.tsx';
import { firstLetter } from './first-letter.ts';
import { productPrice } from './product-price.ts';
import { ProductPriceLine } from './product-price-line.tsx';

interface ProductTileProps {
  produto: StorefrontProduct;
  aberto: boolean;
  onClick: () => void;
}

export function ProductTile({ produto, aberto, onClick }: ProductTileProps) {
  const { desconto, aPartirDe } = productPrice(produto);
  return (
    <button
      type="button"
      disabled={!aberto}
      onClick={onClick}
      className="group flex w-38 shrink-0 flex-col gap-2 rounded-card text-left disabled:text-ink-faint sm:w-44"
    >
      <span className="relative block aspect-square w-full overflow-hidden rounded-card bg-sunken shadow-card">
        <ImageWithFallback
          src={produto.url_imagem}
          className="size-full object-cover group-disabled:grayscale"
          semFoto={
            <span className="flex size-full items-center justify-center text-total text-ink-faint">
              {firstLetter(produto.nome)}
            </span>
          }
        />
        {desconto && !aPartirDe && <DiscountBadge percent={desconto} className="absolute top-2 left-2" />}
      </span>
      <span className="flex flex-col gap-0.5">
        <span className="line-clamp-2 font-medium wrap-anywhere">{produto.nome}</span>
        <ProductPriceLine produto={produto} hidesDiscount />
      </span>
    </button>
  );
}
