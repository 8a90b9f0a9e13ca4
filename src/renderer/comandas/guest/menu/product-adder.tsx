import { Plus } from 'lucide-react';
import { useState } from 'react';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { CountMark } from '../count-mark.tsx';
import type { CardapioPublicoProduto } from '../mesa-publica-record.ts';
import { addToPublicCart, cartCount, linesOf, type PublicCart, takeOneOf } from '../public-cart.ts';
import { QuantityStepper } from '../quantity-stepper.tsx';
import { OptionsSheet } from './options-sheet.tsx';

interface ProductAdderProps {
  produto: CardapioPublicoProduto;
  cart: PublicCart;
  onCartChange: (cart: PublicCart) => void;
}

/** The buttons on a product's card that put it into the cart, by way of its options if it has any. */
export function ProductAdder({ produto, cart, onCartChange }: ProductAdderProps) {
  const [isChoosing, setIsChoosing] = useState(false);
  const count = cartCount(linesOf(cart, produto.id));

  if (produto.grupos_componentes.length === 0) {
    const step = (by: number) => onCartChange(by > 0 ? addToPublicCart(cart, produto) : takeOneOf(cart, produto.id));
    return <QuantityStepper name={produto.nome} count={count} onStep={step} />;
  }
  return (
    <span className="relative shrink-0">
      <IconButton label={`Adicionar ${produto.nome}`} variant="row-filled" onClick={() => setIsChoosing(true)}>
        <Plus />
      </IconButton>
      <span aria-live="polite">
        <CountMark count={count} />
      </span>
      {isChoosing && (
        <OptionsSheet
          // Choices made before the menu changed may name options that are gone, or their old prices.
          key={JSON.stringify(produto.grupos_componentes)}
          produto={produto}
          onClose={() => setIsChoosing(false)}
          onAdd={(componentes, extra) => {
            onCartChange(addToPublicCart(cart, produto, componentes, extra));
            setIsChoosing(false);
          }}
        />
      )}
    </span>
  );
}
