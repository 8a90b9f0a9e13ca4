/*
 * Lists how a stored quote or service order gets from its subtotal through its discounts to its
 * total, with cost and margin below when the caller passes them. The sums come ready from
 * `storedTotals`, and here they are only formatted.
 */
import type { ReactNode } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { type StoredQuote, storedTotals } from '../pricing/quote-pricing-rules.ts';
import type { Margin } from './quote-margins.ts';
import { MarginText } from './saved-lines.tsx';

interface SavedTotalsProps {
  stored: StoredQuote;
  /** Shown below the total. */
  margin?: Margin | null;
}

/** How the lines of a stored quote or service order come to its total. */
export function SavedTotals({ stored, margin }: SavedTotalsProps) {
  // Discounts are positive amounts of centavos; the minus sign is written in the row.
  const { subtotal, descontosItens, descontoGeral, descontoGeralPercentual, total } = storedTotals(stored);
  // A share of 3.64 becomes ` (3.6%)` in the label, and zero adds nothing. The row itself hangs on
  // `descontoGeral`, while the one for item discounts is shown even at zero.
  const percentage = descontoGeralPercentual > 0 ? ` (${descontoGeralPercentual.toFixed(1)}%)` : '';
  return (
    <dl className="space-y-1 rounded-card bg-canvas px-4 py-3">
      <Row label="Subtotal">{formatCentavos(subtotal)}</Row>
      <Row label="Descontos (itens)">- {formatCentavos(descontosItens)}</Row>
      {descontoGeral > 0 && <Row label={`Desconto geral${percentage}`}>- {formatCentavos(descontoGeral)}</Row>}
      <div className="flex items-baseline justify-between gap-4 border-t border-line pt-2 font-semibold">
        <dt>Total</dt>
        <dd className="money text-2xl">{formatCentavos(total)}</dd>
      </div>
      {margin && (
        <>
          <Row label="Custo total">{formatCentavos(margin.custo)}</Row>
          <Row label="Margem">
            <MarginText {...margin} decimals={1} />
          </Row>
        </>
      )}
    </dl>
  );
}

function Row({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className="flex justify-between gap-4">
      <dt className="text-ink-muted">{label}</dt>
      <dd className="money">{children}</dd>
    </div>
  );
}
