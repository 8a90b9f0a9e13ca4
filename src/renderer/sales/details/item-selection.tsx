import type { KeyboardEvent } from 'react';
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { AfterSaleButton } from '../after-sale/after-sale-button.tsx';
import { cancelItemsWords, type ItemRemoval, itemRemoval } from '../after-sale/after-sale-rules.ts';
import type { AfterSale } from '../after-sale/use-after-sale.ts';
import type { ItemVendaDetalhe, VendaDetalhe } from '../venda-record.ts';
import { ItemLine } from './item-line.tsx';

interface ItemSelectionProps {
  sale: VendaDetalhe;
  afterSale: AfterSale;
}

/** A sale's items while those are marked that leave it. */
export function ItemSelection({ sale, afterSale }: ItemSelectionProps) {
  const removal = itemRemoval(sale, afterSale.markedIds ?? new Set());
  const selectable = sale.itens.filter(({ produtoComboId }) => !produtoComboId);
  const marked = removal.items;
  const mark = (items: readonly ItemVendaDetalhe[]) => afterSale.mark(items.map(({ id }) => String(id)));
  const toggle = (item: ItemVendaDetalhe) =>
    mark(marked.includes(item) ? marked.filter((other) => other !== item) : [...marked, item]);

  return (
    <div>
      <div className="flex flex-wrap items-center justify-between gap-x-4 px-2">
        <Checkbox
          className="font-medium"
          checked={marked.length > 0 && (marked.length >= selectable.length || 'mixed')}
          onCheckedChange={(checked) => mark(checked ? selectable : [])}
        >
          Marcar todos
        </Checkbox>
        <p className="text-xs text-ink-muted">Marque o que vai sair da venda</p>
      </div>
      <ul className="divide-y divide-line border-t border-line">
        {sale.itens.map((item) => (
          <li key={item.id}>
            <Checkbox
              className="w-full px-2 py-2 -outline-offset-2 aria-checked:bg-accent-soft"
              autoFocus={item === marked[0]}
              disabled={Boolean(item.produtoComboId)}
              checked={marked.includes(item)}
              onCheckedChange={() => toggle(item)}
              onKeyDown={({ key, repeat }: KeyboardEvent) => key === 'Enter' && !repeat && toggle(item)}
            >
              <ItemLine item={item} isStruck={marked.includes(item)}>
                {item.produtoComboId && <span className="text-xs">Combo não pode ser cancelado por item</span>}
              </ItemLine>
            </Checkbox>
          </li>
        ))}
      </ul>
      <RemovalBar sale={sale} afterSale={afterSale} removal={removal} />
    </div>
  );
}

function RemovalBar({ sale, afterSale, removal }: ItemSelectionProps & { removal: ItemRemoval }) {
  const count = removal.items.length;

  function goOn() {
    if (removal.isWholeSale) afterSale.endSelection();
    afterSale.begin(removal.isWholeSale ? { kind: 'cancel-sale' } : { kind: 'cancel-items', removal });
  }

  return (
    <div className="sticky -bottom-3 my-2 flex min-h-15 flex-wrap items-center gap-x-4 gap-y-2 rounded-card bg-warning-soft px-4 py-2.5 text-warning-ink">
      <div aria-live="polite" className="min-w-48 flex-1">
        <RemovalText removal={removal} total={sale.valorTotal} />
      </div>
      <AfterSaleButton
        variant="danger-outline"
        className="max-sm:w-full"
        disabled={count === 0 || afterSale.isHeld}
        onPress={goOn}
      >
        {removal.isWholeSale ? 'Cancelar venda inteira' : cancelItemsWords(count)}
      </AfterSaleButton>
    </div>
  );
}

function RemovalText({ removal, total }: { removal: ItemRemoval; total: number }) {
  const count = removal.items.length;
  if (count === 0) return 'Toque nos itens para marcar.';
  if (removal.isWholeSale) {
    return (
      <p>
        Você marcou <strong>todos</strong> os itens. Para tirar tudo, cancele a venda inteira.
      </p>
    );
  }
  return (
    <>
      <p className="font-semibold">
        {count} {count === 1 ? 'item marcado' : 'itens marcados'} · − {formatCentavos(removal.centavos)}
      </p>
      <p>
        Total da venda passa de {formatCurrency(total)} para {formatCentavos(removal.newTotalCentavos)}
      </p>
    </>
  );
}
