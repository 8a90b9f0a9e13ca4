/*
 * Draws one line of the bag with its picture, options, note, price and quantity buttons. It keeps
 * no state: a press calls back to the parent, and the new quantity shows when the parent passes a
 * changed line.
 */
import { Minus, Plus, ShoppingBag, Trash2 } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { ImageWithFallback } from '../kit/image-with-fallback.tsx';
import type { DeliveryBagLine } from '../page/storefront-state.ts';

interface CartLineRowProps {
  line: DeliveryBagLine;
  /**
   * Disables both quantity buttons, so that the line can't change under an order that is being
   * sent.
   */
  isLocked: boolean;
  /**
   * Takes no argument: the parent has already bound the line's place in the bag to it.
   */
  onRemover: () => void;
  /**
   * A step to add to the quantity, not the new quantity.
   */
  onMudarQuantidade: (delta: 1 | -1) => void;
}

export function CartLineRow({ line, isLocked, onRemover, onMudarQuantidade }: CartLineRowProps) {
  const { produto, quantidade, observacoes, componentes } = line;
  // At 1 the left button turns from a minus into a bin and calls `onRemover`, so this row never
  // asks for a quantity of 0. At 2 it still asks for -1.
  const isLast = quantidade <= 1;
  // The price shown is for the whole line: 3 units at 1250 centavos make 3750. The options are
  // listed by name only and add nothing here, so any surcharge has to be in the unit price
  // already.
  return (
    <li className="flex gap-3 py-3 first:pt-0">
      <span className="flex size-16 shrink-0 items-center justify-center overflow-hidden rounded-control bg-sunken text-ink-faint">
        <ImageWithFallback
          src={produto.url_imagem}
          semFoto={<ShoppingBag className="size-6" />}
          className="size-full object-cover"
        />
      </span>
      <div className="min-w-0 flex-1">
        <p className="font-medium wrap-break-word">{produto.nome}</p>
        {componentes.length > 0 && (
          <p className="text-xs text-ink-muted">
            {componentes.map(({ componente_nome }) => componente_nome).join(', ')}
          </p>
        )}
        {observacoes && <p className="text-xs wrap-break-word text-ink-muted italic">“{observacoes}”</p>}
        <div className="mt-1 flex flex-wrap items-center justify-between gap-2">
          <span className="money font-semibold">{formatCentavos(line.preco_unitario_centavos * quantidade)}</span>
          <span className="flex items-center rounded-full border border-line-strong">
            <IconButton
              label={`${isLast ? 'Remover' : 'Diminuir'} ${produto.nome}`}
              className="rounded-full"
              disabled={isLocked}
              onClick={() => (isLast ? onRemover() : onMudarQuantidade(-1))}
            >
              {isLast ? <Trash2 /> : <Minus />}
            </IconButton>
            <span aria-live="polite" className="min-w-6 text-center font-semibold tabular-nums">
              {quantidade}
            </span>
            <IconButton
              label={`Aumentar ${produto.nome}`}
              className="rounded-full text-(--delivery-primary)"
              disabled={isLocked}
              onClick={() => onMudarQuantidade(1)}
            >
              <Plus />
            </IconButton>
          </span>
        </div>
      </div>
    </li>
  );
}
