import { type ReactNode, useCallback, useState } from 'react';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import { useRemovalGuard } from '../authorization/use-removal-guard.tsx';
import { billedLine, tellLeftOut } from '../billing/left-out.ts';
import { changeItems } from '../current-sale.ts';
import { isInStock, lacksStock } from '../ringing/stock-limit.ts';
import type { CartItem } from './cart-item-record.ts';
import { ItemDiscountDialog } from './item-discount-dialog.tsx';
import { type LineEdit, type RunLineAction, removesLine } from './line-actions.ts';
import { withQuantity } from './line-changes.ts';
import { ObservationDialog } from './observation-dialog.tsx';
import { UnitPriceDialog } from './unit-price-dialog.tsx';

interface CartActions {
  /** Stays the same from one drawing to the next, so that lines that didn't change aren't drawn again. */
  run: RunLineAction;
  /** Runs a removal at once, or after the owner's password where the company wants it. */
  guard: (removal: () => void) => void;
  canEditPrice: boolean;
  dialogs: ReactNode;
}

export function useCartActions(items: readonly CartItem[], company: Empresa | null | undefined): CartActions {
  const canEditPrice = usePermissions().temPermissao('vendas:editar_preco_livre');
  const { guard, dialog: passwordDialog } = useRemovalGuard();
  const [editing, setEditing] = useState<{ edit: LineEdit; key: string } | null>(null);

  const run = useCallback<RunLineAction>(
    (action, item) => {
      const key = item.productId;
      if (action === 'discount' || action === 'note' || action === 'price') {
        if (action !== 'price' || canEditPrice) setEditing({ edit: action, key });
      } else if (action === 'remove' || !isWeighedProduct(item.product)) {
        if (removesLine(action, item)) guard(() => removeLine(key));
        else if (action === 'decrease') takeOneOff(item);
        else if (!lacksStock(company, item.product, 1)) stepBy(key, 1);
        else void isInStock(company, item.product, 1).then((isThere) => isThere && stepBy(key, 1));
      }
    },
    [guard, canEditPrice, company],
  );

  const edited = editing && items.find(({ productId }) => productId === editing.key);
  if (editing && !edited) setEditing(null);
  const EditDialog = editing && editDialogs[editing.edit];
  const dialogs = (
    <>
      {edited && EditDialog && (
        <EditDialog
          item={edited}
          onChange={(change) => {
            changeLine(edited.productId, change);
            setEditing(null);
          }}
          onClose={() => setEditing(null)}
        />
      )}
      {passwordDialog}
    </>
  );
  return { run, guard, canEditPrice, dialogs };
}

const editDialogs = { discount: ItemDiscountDialog, price: UnitPriceDialog, note: ObservationDialog };

function removeLine(key: string) {
  changeItems((items) => items.filter(({ productId }) => productId !== key));
  // None after the last line: then nothing is billed.
  if (billedLine(key)) tellLeftOut('sem este item', 'o item');
}

function takeOneOff({ productId, quantity }: CartItem) {
  stepBy(productId, -1);
  if (billedLine(productId)?.quantity === quantity) tellLeftOut('com menos deste item', 'o resto');
}

function stepBy(key: string, step: 1 | -1) {
  changeLine(key, (line) => withQuantity(line, stepped(line.quantity, step)));
}

function changeLine(key: string, change: (item: CartItem) => CartItem) {
  changeItems((items) => items.map((item) => (item.productId === key ? change(item) : item)));
}

/** A quote's line may hold a fraction, and 2.3 - 1 is 1.2999999999999998. */
function stepped(quantity: number, step: number): number {
  return Number((quantity + step).toFixed(6));
}
