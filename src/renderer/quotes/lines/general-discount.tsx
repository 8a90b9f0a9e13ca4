import { formatCentavos, toCentavos } from '../../data/money.ts';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import type { QuoteLines } from '../pricing/use-quote-lines.ts';
import { DiscountKindSwitch, PercentageField } from './percentage-field.tsx';

interface GeneralDiscountProps {
  lines: QuoteLines;
  travarValor: boolean;
}

/** What comes off the whole, and what is left to pay: it stays in sight below many lines. */
export function GeneralDiscount({ lines, travarValor }: GeneralDiscountProps) {
  const { itens, descontoGeral, totals, setDescontoGeral } = lines;
  const { tipo, valor } = descontoGeral;
  const base = totals.subtotal - totals.descontosItens;
  const field = { 'aria-label': 'Desconto geral', disabled: travarValor || base <= 0 };
  return (
    <div className="sticky -bottom-4 z-10 -mx-5 -mb-5 flex flex-wrap items-center gap-x-6 gap-y-3 rounded-b-card border-t border-line bg-surface px-5 py-4 max-md:-mx-4 max-md:-mb-4 max-md:px-4 max-md:py-3">
      <div className="flex items-center gap-2">
        <span className="text-ink-muted">Desconto geral:</span>
        <DiscountKindSwitch
          label="Tipo do desconto geral"
          disabled={travarValor}
          value={tipo}
          onValueChange={(next) => setDescontoGeral({ tipo: next, valor: null })}
        />
        <div className="w-28">
          {tipo === 'percentual' ? (
            <PercentageField
              {...field}
              value={valor}
              onValueChange={(next) => setDescontoGeral({ tipo, valor: next })}
            />
          ) : (
            <MoneyField
              {...field}
              value={valor === null ? null : toCentavos(valor)}
              onValueChange={(centavos) =>
                setDescontoGeral({ tipo, valor: centavos === null ? null : Math.min(centavos, base) / 100 })
              }
            />
          )}
        </div>
      </div>
      {totals.descontoGeral > 0 && (
        <span className="money font-medium text-danger-ink">- {formatCentavos(totals.descontoGeral)}</span>
      )}
      <p className="ml-auto flex items-baseline gap-3">
        <span className="text-ink-muted">
          {itens.length} {itens.length === 1 ? 'item' : 'itens'}
        </span>
        <span className="font-medium">Total</span>
        <span className="money text-2xl font-semibold">{formatCentavos(totals.total)}</span>
      </p>
    </div>
  );
}
