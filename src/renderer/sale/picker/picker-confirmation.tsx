import { useEffect, useRef } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import type { Produto } from '../../products/produto-record.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { keyHint } from '../../shell/ui/key-hint.ts';
import { chargedPrice, unitPriceOf } from '../ringing/article-price.ts';

export interface PickedProduct {
  product: Produto;
  /** By which a weighed product's amount was computed. */
  pricePerKg: number;
}

interface PickerConfirmationProps {
  picked: PickedProduct;
  onAdd: () => void;
  onBack: () => void;
}

export function PickerConfirmation({ picked, onAdd, onBack }: PickerConfirmationProps) {
  const addButton = useRef<HTMLButtonElement>(null);
  const sum = sumOf(picked);

  useEffect(() => addButton.current?.focus(), []);

  // The weight dialog that closed just before may have left the focus nowhere.
  const keys = useDialogKeys((event) => {
    if (event.key !== 'Enter' || event.repeat || event.target instanceof HTMLButtonElement) return false;
    onAdd();
    return true;
  });

  return (
    <>
      <DialogBody ref={keys} className="flex flex-col items-center justify-center gap-2 text-center">
        <p className="text-2xl font-semibold">{picked.product.nome}</p>
        {sum && <p className="money text-base text-ink-muted">{sum}</p>}
        <p className="money mt-2 text-total font-semibold">{formatCurrency(chargedPrice(picked.product))}</p>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onBack}>Voltar{keyHint(' (ESC)')}</Button>
        <Button ref={addButton} variant="primary" onClick={onAdd}>
          Adicionar{keyHint(' (Enter)')}
        </Button>
      </DialogFooter>
    </>
  );
}

function sumOf({ product, pricePerKg }: PickedProduct): string | null {
  if (isWeighedProduct(product)) {
    const weight = product.peso_kg_final ? `${product.peso_kg_final.toFixed(3)} kg × ` : '';
    return `${weight}${formatCurrency(pricePerKg)}/kg`;
  }
  if (!product.quantidade_final) return null;
  return `${product.quantidade_final} un × ${formatCurrency(unitPriceOf(product, null))}/un`;
}
