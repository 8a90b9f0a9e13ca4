import { useState } from 'react';
import { useOwnerPassword } from '../../shell/owner-password/use-owner-password.ts';
import { type CreditSale, type ExceededLimit, exceededLimit } from './credit-limit.ts';

/** A credit sale above the customer's limit waits for the owner's password; `modalProps` goes to `CreditLimitDialog`. */
export function useCreditLimitCheck({ onAutorizado }: { onAutorizado?: () => void } = {}) {
  const { solicitarSenha, modalProps } = useOwnerPassword();
  const [figures, setFigures] = useState<ExceededLimit | null>(null);

  /** Answers what `onProceed` answers, or false when the cashier gives up. */
  async function verificarLimite<Outcome>({
    onProceed,
    ...sale
  }: CreditSale & { onProceed: () => Outcome | Promise<Outcome> }): Promise<Outcome | false> {
    const exceeded = exceededLimit(sale);
    if (!exceeded) return onProceed();

    setFigures(exceeded);
    const isAuthorized = await new Promise<boolean>((answer) =>
      solicitarSenha(
        () => answer(true),
        () => answer(false),
      ),
    );
    if (!isAuthorized) return false;
    const outcome = onProceed();
    onAutorizado?.();
    return outcome;
  }

  return { verificarLimite, modalProps: { ...modalProps, ...figures } };
}
