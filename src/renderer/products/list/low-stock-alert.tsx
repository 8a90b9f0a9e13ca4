/*
 * Draws a warning panel in two parts: three counts, and beside them a scrolling list of products
 * with an action button in each row. The counts come from `figures` and the rows from `products`;
 * nothing here compares the two, so the number under "Baixo Estoque" can differ from the number of
 * rows. No state is kept: `adjustStock` supplies a row's button anew at each render.
 */
import { TriangleExclamationPoint } from 'lucide-react';
import { formatNumberBR } from '../../data/numbers.ts';
import { type Action, ActionButton } from '../../shell/page/action.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import type { Produto, ResumoProdutos } from '../produto-record.ts';

interface LowStockAlertProps {
  products: readonly Produto[];
  figures: ResumoProdutos;
  /**
   * Called while rendering, once for each row, so it must only build the action; the work belongs
   * in the action's `run`.
   */
  adjustStock: (product: Produto) => Action;
}

export function LowStockAlert({ products, figures, adjustStock }: LowStockAlertProps) {
  // Without rows the whole panel goes, counts included: with `products` empty, three expired
  // products aren't announced here either.
  if (products.length === 0) return null;
  return (
    <section className="grid gap-x-4 gap-y-2 rounded-card bg-warning-soft p-3 xl:grid-cols-[2fr_3fr]">
      <div className="flex flex-col gap-2">
        <h2 className="flex items-center gap-2 font-semibold text-warning-ink">
          <TriangleExclamationPoint className="size-4 shrink-0" />
          Atenção: Produtos com Baixo Estoque
        </h2>
        <div className="grid flex-1 grid-cols-3 gap-2">
          <Figure label="Baixo Estoque" count={figures.baixo_estoque} caption="Produtos abaixo do mínimo" />
          <Figure label="Vencidos" count={figures.vencidos} caption="Produtos vencidos" />
          <Figure label="Total Ativos" count={figures.ativos} caption="Produtos ativos no sistema" />
        </div>
      </div>
      <div className="flex min-w-0 flex-col gap-2">
        <h3 className="font-medium text-warning-ink">Produtos que Precisam de Reposição</h3>
        <ul className="max-h-25 flex-auto divide-y divide-line overflow-y-auto rounded-control bg-surface">
          {products.map((product) => (
            <LowStockRow key={product.id} product={product} adjust={adjustStock(product)} />
          ))}
        </ul>
      </div>
    </section>
  );
}

/**
 * `count` is printed as it comes, without the number formatting that the rows give their amounts.
 * Below `sm` the caption is left to screen readers.
 */
function Figure({ label, count, caption }: { label: string; count: number; caption: string }) {
  return (
    <div className="rounded-control bg-surface px-2.5 py-1.5">
      <div className="flex flex-col md:max-xl:flex-row md:max-xl:items-center md:max-xl:justify-between">
        <p className="text-xs font-medium">{label}</p>
        <p className="money text-lg font-semibold">{count}</p>
      </div>
      <p className="text-xs text-ink-muted max-sm:sr-only">{caption}</p>
    </div>
  );
}

function LowStockRow({ product, adjust }: { product: Produto; adjust: Action }) {
  // An empty category drops its label as well. The name is cut to one line, and its title holds it
  // in full.
  const { nome, estoque, estoque_minimo, categoria } = product;
  return (
    <li className="flex items-center gap-3 px-3 py-1.5">
      <div className="min-w-0 flex-1">
        <p className="truncate font-medium" title={nome}>
          {nome}
        </p>
        <p className="flex flex-wrap gap-x-3 text-xs text-ink-muted">
          <span>
            Estoque atual: {formatNumberBR(estoque)} | Mínimo: {formatNumberBR(estoque_minimo)}
          </span>
          {categoria && <span>Categoria: {categoria}</span>}
        </p>
      </div>
      <Badge tone="warning" className="max-sm:hidden">
        Baixo Estoque
      </Badge>
      <ActionButton action={adjust} className="md:h-8" />
    </li>
  );
}
