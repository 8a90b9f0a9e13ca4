/*
 * Runs the adding of products to a quote as a loop over one state value, which is empty, the
 * picker, or the product that was picked. Confirming weighs the free stock against what the
 * quote's lines already hold, then adds the line and goes back to the picker; a refusal ends the
 * loop instead.
 */
import { useState } from 'react';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { freeStock } from '../../products/product-status-rules.ts';
import type { Produto } from '../../products/produto-record.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { QuoteLines } from '../pricing/use-quote-lines.ts';

/** Product after product: one is picked, then its quantity and price are entered, and the picker opens again. */
export function useProductAdding({ itens, addProduto }: QuoteLines, allowsBeyondStock: boolean) {
  // Null while neither is open. One value for both keeps the picker and the quantity entry from
  // being open together.
  const [step, setStep] = useState<'picker' | Produto | null>(null);
  const produto = step === 'picker' ? null : step;

  function confirm(quantidade: number, precoUnitario: number, descontoPorUnidade: number) {
    if (!produto) return;
    // A product may stand on several lines, so they are summed: with 3 and 2 in the quote and 6
    // free, 2 more are refused, as 6 < 7.
    const already = itens
      .filter(({ produtoId }) => produtoId === produto.id)
      .reduce((sum, line) => sum + (line.quantidade ?? 0), 0);
    if (!allowsBeyondStock && freeStock(produto) < already + quantidade) {
      setStep(null);
      toast.error('Sem estoque suficiente', stockText(produto, already));
      return;
    }
    addProduto(produto, quantidade, precoUnitario, descontoPorUnidade);
    toast.brief(`✓ ${produto.nome} adicionado`);
    setStep('picker');
  }

  return {
    isPicking: step === 'picker',
    /** The one whose quantity is being entered. */
    produto,
    start: () => setStep('picker'),
    pick: (picked: Produto) => setStep(picked),
    /** The picker also closes after a choice. */
    leavePicker: (open: boolean) => !open && setStep((now) => (now === 'picker' ? null : now)),
    confirm,
    cancel: () => setStep(null),
  };
}

function stockText(produto: Produto, already: number): string {
  const inQuote = already > 0 ? ` (${formatTrimmedDecimal(already)} já no orçamento)` : '';
  return `"${produto.nome}" tem ${formatTrimmedDecimal(freeStock(produto))} em estoque${inQuote}.`;
}
