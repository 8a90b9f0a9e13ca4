import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import type { Produto } from '../../products/produto-record.ts';
import { ProductPickerDialog } from '../../sale/picker/product-picker-dialog.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { Comanda } from '../comanda-record.ts';
import { comandaQuery } from '../comandas.ts';
import { comandasConfiguracoesQuery } from '../comandas-configuracoes.ts';
import { type ComandaCartLine, type ItemDraft, newItemDraft, stockRefusal } from './cart-line.ts';
import { ItemStep } from './item-step.tsx';
import { OrderSummary } from './order-summary.tsx';
import type { OrderCart } from './use-order-cart.ts';

interface OrderFlowProps {
  cart: OrderCart;
  comanda: Comanda;
  /** Otherwise it starts at the summary when the cart holds lines of the comanda. */
  startsAtPicker?: boolean;
  /** The server checks the stock in any case, when the order is sent. */
  checksStock?: boolean;
  onClose: () => void;
}

/** From the product through its details to the summary, one dialog at a time. Mounted once per opening. */
export function OrderFlow({ cart, comanda, startsAtPicker = false, checksStock = false, onClose }: OrderFlowProps) {
  const lines = cart.linesOf(comanda.id);
  const [step, setStep] = useState<'picker' | ItemDraft | 'summary'>(
    startsAtPicker || lines.length === 0 ? 'picker' : 'summary',
  );
  const settings = useQuery({ ...comandasConfiguracoesQuery(), staleTime: 60_000 }).data;
  const stored = useQuery({ ...comandaQuery(comanda.id), enabled: checksStock }).data ?? comanda;

  function add(line: ComandaCartLine) {
    const refusal = checksStock && stockRefusal(line, stored.itens ?? [], lines);
    if (refusal) return void toast.error('Sem estoque suficiente', refusal);
    cart.add(line);
    setStep('summary');
  }

  if (step === 'picker') return <PickerStep onPicked={setStep} onCancel={onClose} />;
  if (step === 'summary') {
    return (
      <OrderSummary
        cart={cart}
        comanda={comanda}
        goesToKitchen={settings?.enviar_para_cozinha !== false}
        onAddMore={() => setStep('picker')}
        onClose={onClose}
      />
    );
  }
  return (
    <ItemStep
      comandaId={comanda.id}
      initial={step}
      offersGift={settings?.habilitar_brinde !== false}
      onAdd={add}
      onCancel={onClose}
    />
  );
}

function PickerStep({ onPicked, onCancel }: { onPicked: (draft: ItemDraft) => void; onCancel: () => void }) {
  // The picker also closes itself after a choice.
  const hasPicked = useRef(false);

  function pick(produto: Produto, quantity: number) {
    hasPicked.current = true;
    onPicked(newItemDraft(produto, quantity));
  }

  return (
    <ProductPickerDialog
      isOpen
      skipConfirmation
      onProductSelect={pick}
      onOpenChange={() => hasPicked.current || onCancel()}
    />
  );
}
