import type { Produto } from '../products/produto-record.ts';
import { CountField } from './count-field.tsx';

/** By the product's id. */
export type Counts = Readonly<Record<string, number>>;

interface CountListProps {
  headers: [product: string, count: string];
  produtos: readonly Produto[];
  priceText: (produto: Produto) => string;
  counts: Counts;
  onCountChange: (produtoId: string, count: number) => void;
}

/** Products, each with the number of its labels or tickets. */
export function CountList({ headers, produtos, priceText, counts, onCountChange }: CountListProps) {
  return (
    <div>
      <div className="flex h-9 items-center justify-between rounded-control bg-sunken px-3 text-xs text-ink-muted">
        <span>{headers[0]}</span>
        <span>{headers[1]}</span>
      </div>
      <ul className="divide-y divide-line">
        {produtos.map((produto) => (
          <li key={produto.id} className="flex items-center gap-3 py-2 pl-3">
            <div className="min-w-0 flex-1">
              <p className="truncate font-medium" title={produto.nome}>
                {produto.nome}
              </p>
              <p className="money text-ink-muted">{priceText(produto)}</p>
            </div>
            <CountField
              label={`${headers[1]}: ${produto.nome}`}
              value={counts[produto.id] ?? 1}
              onValueChange={(count) => onCountChange(produto.id, count)}
            />
          </li>
        ))}
      </ul>
    </div>
  );
}
