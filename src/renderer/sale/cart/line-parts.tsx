import { MessageSquareText, Minus, Percent, Plus, Tag, Trash } from 'lucide-react';
import { useLayoutEffect, useRef } from 'react';
import { formatCurrency, toCentavos } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { Amount } from '../../shell/ui/amount.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { CartItem } from './cart-item-record.ts';
import { LINE_EDITS, type LineEdit, type RunLineAction } from './line-actions.ts';
import { isOffTablePrice } from './line-changes.ts';

export function LineName({ item }: { item: CartItem }) {
  const { product, observacao, componentes = [] } = item;
  const options = componentes.map(({ nome }) => nome).join(', ');
  return (
    <>
      <p className="truncate text-base leading-5 font-medium" title={product.nome}>
        {product.nome}
      </p>
      {(options || observacao) && (
        <p className="line-clamp-2 text-xs text-ink-muted" title={`${options} ${observacao ?? ''}`.trim()}>
          {options} {observacao && <em>{observacao}</em>}
        </p>
      )}
    </>
  );
}

export function LineTotal({ item, className }: { item: CartItem; className: string }) {
  return (
    <>
      <p className={`leading-5 font-semibold ${className}`}>
        <Amount centavos={toCentavos(item.total)} />
      </p>
      {item.discount > 0 && <p className="money text-xs text-success-ink">-{formatCurrency(item.discount)}</p>}
    </>
  );
}

interface LineControlProps {
  item: CartItem;
  run: RunLineAction;
  tabIndex?: number;
}

export function QuantityStepper({ item, run, tabIndex }: LineControlProps) {
  const button = { type: 'button', tabIndex, className: stepClasses } as const;
  return (
    <div className="inline-flex items-center rounded-control border border-line-strong bg-surface">
      <button {...button} aria-label="Diminuir" onClick={() => run('decrease', item)}>
        <Minus className="size-4" />
      </button>
      <span className="money min-w-7 text-center text-base font-semibold">{formatNumberBR(item.quantity)}</span>
      <button {...button} aria-label="Aumentar" onClick={() => run('increase', item)}>
        <Plus className="size-4" />
      </button>
    </div>
  );
}

const stepClasses =
  'flex size-10 items-center justify-center rounded-control text-ink-muted hover:bg-sunken hover:text-ink';

interface LineMarksProps extends LineControlProps {
  canEditPrice: boolean;
  /** Their tips name the keys. */
  withKeys?: boolean;
}

/** The buttons of discount, price and note; blue where the line holds one. */
export function LineMarks({ item, run, tabIndex, canEditPrice, withKeys }: LineMarksProps) {
  const edits: LineEdit[] = canEditPrice ? ['discount', 'price', 'note'] : ['discount', 'note'];
  return edits.map((edit) => {
    const { label, letter } = LINE_EDITS[edit];
    const { Icon, isHeld } = marks[edit];
    return (
      <IconButton
        key={edit}
        label={withKeys ? `${label} (Ctrl+${letter})` : label}
        variant={isHeld(item) ? 'row-filled' : 'row'}
        tabIndex={tabIndex}
        onClick={() => run(edit, item)}
      >
        <Icon />
      </IconButton>
    );
  });
}

const marks = {
  discount: { Icon: Percent, isHeld: (item: CartItem) => item.discount > 0 },
  price: { Icon: Tag, isHeld: isOffTablePrice },
  note: { Icon: MessageSquareText, isHeld: (item: CartItem) => Boolean(item.observacao) },
};

export function RemoveLineButton({ item, run, tabIndex }: LineControlProps) {
  return (
    <IconButton label="Remover" variant="row" tabIndex={tabIndex} onClick={() => run('remove', item)}>
      <Trash />
    </IconButton>
  );
}

/** The ref of a line, which comes into view when it is selected and whenever it changes then. */
export function useKeptInSight<Line extends HTMLElement>(item: CartItem, isSelected: boolean) {
  const line = useRef<Line>(null);
  useLayoutEffect(() => {
    if (isSelected) line.current?.scrollIntoView({ block: 'nearest' });
  }, [item, isSelected]);
  return line;
}
