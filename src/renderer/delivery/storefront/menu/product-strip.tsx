import type { ReactNode } from 'react';
import type { StorefrontProduct } from '../api/public-store-record.ts';
import { ProductTile } from './product-tile.tsx';

interface ProductStripProps {
  titulo: string;
  icone: ReactNode;
  produtos: readonly StorefrontProduct[];
  aberto: boolean;
  onSelect: (produto: StorefrontProduct) => void;
}

export function ProductStrip({ titulo, icone, produtos, aberto, onSelect }: ProductStripProps) {
  if (produtos.length === 0) return null;
  return (
    <section aria-label={titulo}>
      <h2 className="mb-3 flex items-center gap-2 text-lg font-semibold [&>svg]:size-5 [&>svg]:text-(--delivery-primary)">
        {icone}
        {titulo}
      </h2>
      <ul className="-mx-4 flex pointer-coarse:scrollbar-none gap-3 overflow-x-auto px-4 py-1">
        {produtos.map((produto) => (
          <li key={produto.id}>
            <ProductTile produto={produto} aberto={aberto} onClick={() => onSelect(produto)} />
          </li>
        ))}
      </ul>
    </section>
  );
}
