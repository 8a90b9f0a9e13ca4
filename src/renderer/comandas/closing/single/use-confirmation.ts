import { useCreditLimitCheck } from '../../../sale/authorization/use-credit-limit-check.ts';
import { useCaixaGuard } from '../../../sale/register/use-caixa-guard.tsx';
import type { FecharComanda } from '../bill.ts';
import { debtorsOf, pagamentoOf } from './closing-payment.ts';
import type { ClosingForm } from './use-closing-form.ts';

export type Confirmation = ReturnType<typeof useConfirmation>;

interface Caller {
  onFechar: FecharComanda;
  /** The caller's own close is under way. */
  isLoading?: boolean;
  /** A confirmed close has succeeded. */
  onSuccess: () => void;
}

/** The way of a confirmed payment to the caller: past each debtor's limit, and only with an open register. */
export function useConfirmation({ sources, lines, bill, dueCentavos }: ClosingForm, caller: Caller) {
  const { verificarLimite, modalProps } = useCreditLimitCheck();
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();

  async function confirm() {
    for (const cliente of debtorsOf(lines)) {
      const sale = { temPrazo: true, cliente, valorVendaReais: dueCentavos / 100 };
      if (!(await verificarLimite({ ...sale, onProceed: () => true }))) return;
    }
    await ensureCaixaAberto(async () => {
      const isClosed = await caller.onFechar(sources.comanda.id, lines.map(pagamentoOf), bill.adicionais);
      if (isClosed) caller.onSuccess();
    });
  }

  return {
    confirm,
    isBusy: checkingStatus || Boolean(caller.isLoading),
    creditLimitProps: modalProps,
    caixaGuardModal,
  };
}
