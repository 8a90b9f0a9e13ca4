/*
 * Asks for the amount of cash and decides whether it can be confirmed. The typed text belongs to
 * the owner; each render parses it and compares it with the order's total, which drives the error,
 * the main button and the Enter key alike. Declining change is a separate answer with its own
 * callback.
 */
import { Banknote } from 'lucide-react';
import { formatCentavos, parseReaisText } from '../../../data/money.ts';
import { LayerTitle } from '../kit/storefront-layer.tsx';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontTextField } from '../kit/storefront-text-field.tsx';
import { QuietButton } from './quiet-button.tsx';
import { ReviewPanel } from './review-panel.tsx';

interface ChangeAmountSheetProps {
  open: boolean;
  /** Of the order, in centavos. */
  total: number;
  /**
   * The text as typed, such as "50,00", not a number of centavos.
   */
  valorTroco: string;
  /**
   * True once the customer has answered. Together with a blank text it means that no change is
   * wanted, which the hint under the field then says.
   */
  trocoDefinido: boolean;
  onChangeValor: (text: string) => void;
  onConfirm: () => void;
  onSkipTroco: () => void;
  onClose: () => void;
}

/** Asks with how much cash the customer pays, so that the courier brings the change. */
export function ChangeAmountSheet({
  open,
  total,
  valorTroco,
  trocoDefinido,
  onChangeValor,
  onConfirm,
  onSkipTroco,
  onClose,
}: ChangeAmountSheetProps) {
  const isBlank = !valorTroco.trim();
  // Compares in centavos. For a total of 4590, "50,00" becomes 5000 and passes, while "40,00"
  // becomes 4000 and shows the error; paying the exact total passes too. A blank field is no
  // error, it only can't be confirmed.
  const isTooLow = !isBlank && parseReaisText(valorTroco) < total;
  const canConfirm = !isBlank && !isTooLow;
  // Enter in the field calls onConfirm directly and not through the button, so it needs canConfirm
  // itself; the button's disabled state wouldn't stop it.
  return (
    <ReviewPanel
      open={open}
      isTall
      onClose={onClose}
      header={
        <>
          <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-(--delivery-primary-soft) text-(--delivery-primary)">
            <Banknote className="size-5" />
          </span>
          <span className="min-w-0 flex-1">
            <LayerTitle className="truncate text-base font-semibold">Troco para quanto?</LayerTitle>
            <span className="block text-xs text-ink-muted">Pagamento em dinheiro</span>
          </span>
        </>
      }
      footer={
        <>
          <StorefrontPrimaryButton desabilitado={!canConfirm} onClick={onConfirm}>
            Confirmar troco
          </StorefrontPrimaryButton>
          <QuietButton onClick={onSkipTroco}>Não quero troco</QuietButton>
        </>
      }
    >
      <p className="text-ink-muted">
        Se quiser troco, diga com quanto vai pagar em dinheiro para que o entregador leve o valor certo.
      </p>
      <p className="my-4 flex items-baseline justify-between rounded-card bg-canvas px-4 py-3">
        <span className="text-ink-muted">Total do pedido</span>
        <span className="money text-lg font-semibold">{formatCentavos(total)}</span>
      </p>
      {/* A number field would take "50,00" for 5000 on a phone set to English. */}
      <StorefrontTextField
        rotulo="Valor pago"
        inputMode="decimal"
        autoComplete="off"
        placeholder="Ex: 50,00"
        erro={isTooLow ? `O valor deve ser maior ou igual a ${formatCentavos(total)}` : undefined}
        dica={trocoDefinido && isBlank ? 'Pedido marcado sem troco.' : undefined}
        valor={valorTroco}
        onValueChange={onChangeValor}
        onKeyDown={(event) => event.key === 'Enter' && canConfirm && onConfirm()}
      />
    </ReviewPanel>
  );
}
