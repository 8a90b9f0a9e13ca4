import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import type { PagamentoVenda } from '../venda-payload-record.ts';

interface NoChargeQuestionProps {
  onConfirm: () => void;
  onClose: () => void;
}

/** Takes the payment's place where nothing is to be paid. The sale is saved with `nothingPaid`. */
export function NoChargeQuestion({ onConfirm, onClose }: NoChargeQuestionProps) {
  return (
    <ConfirmDialog
      title="Fechar sem cobrar?"
      description="O total é R$ 0,00: não há pagamento a receber."
      confirmText="Fechar sem cobrar"
      onConfirm={onConfirm}
      onClose={onClose}
    />
  );
}

/** A sale without any payment could never be shown as cancelled. */
export const nothingPaid: PagamentoVenda = { metodo: 'dinheiro', valor_centavos: 0, troco_centavos: 0 };
