import { useState } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { formatCentavos } from '../../../data/money.ts';
import { isUnanswered } from '../../../data/network-failure.ts';
import { changeText } from '../../../sale/payment/change-text.ts';
import { useCaixaGuard } from '../../../sale/register/use-caixa-guard.tsx';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { registrarPagamentosParciais } from '../../comanda-fechamento.ts';
import type { VendaDaComanda } from '../../comanda-fechamento-record.ts';
import { keepClosing } from '../follow-up/unfollowed-closings.ts';
import { issuesNotesItself, useFollowUpHabits } from '../follow-up/use-follow-up-habits.ts';
import type { ClosingForm } from '../single/use-closing-form.ts';
import {
  canRegister,
  emptyLine,
  linesForLater,
  type PartialPaymentLine,
  pagamentoParcialOf,
  paysNow,
  splitEvenly,
} from './partial-payment-lines.ts';
import { refreshPayments } from './refresh-payments.ts';

export type BillSplit = ReturnType<typeof useBillSplit>;

/** The payers' lines, from the even split to their registration. */
export function useBillSplit(
  { sources, bill, extras }: ClosingForm,
  onFechada: (venda: VendaDaComanda | null) => void,
) {
  const [lines, setLines] = useState<readonly PartialPaymentLine[]>([]);
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();
  const habits = useFollowUpHabits();
  const saving = useSave();
  const remaining = bill.saldo_restante_centavos;
  const split = (payers: readonly PartialPaymentLine[]) => setLines(splitEvenly(payers, remaining));

  const [splitBill, setSplitBill] = useState({ total: bill.total_centavos, extras });
  const [sharesChangedByOthers, setSharesChangedByOthers] = useState<readonly PartialPaymentLine[]>();
  if (splitBill.total !== bill.total_centavos || splitBill.extras !== extras) {
    setSplitBill({ total: bill.total_centavos, extras });
    if (splitBill.total !== bill.total_centavos) {
      const shares = splitEvenly(lines, remaining);
      setLines(shares);
      if (splitBill.extras === extras) setSharesChangedByOthers(shares);
    }
  }

  const paying = lines.filter(paysNow);
  const change = changeText(paying.map(pagamentoParcialOf));
  const register = () =>
    saving.run({
      async write(once) {
        const answer = await registrarPagamentosParciais(sources.comanda.id, {
          pagamentos: paying.map(pagamentoParcialOf),
          adicionais: bill.isFixed ? undefined : bill.adicionais,
          // Named by its lines alone: a try whose answer was lost has fixed the extras, so its retry comes without them.
          offline_id: once({ paying }).offline_id,
        });
        // Its note is still to come. Where nobody expects one by itself, a divided bill ends here.
        const { venda, comanda } = answer;
        if (venda && issuesNotesItself(habits)) keepClosing({ venda, comanda });
        return answer;
      },
      success: ({ fechada, saldo_restante_centavos }) =>
        fechada
          ? ['Comanda fechada!', `${change}Pagamentos registrados — a comanda foi fechada automaticamente.`]
          : ['Pagamento(s) registrado(s)', `${change}Restam ${formatCentavos(saldo_restante_centavos ?? 0)} a pagar.`],
      failure: (error) =>
        toast.error(
          'Não foi possível registrar o(s) pagamento(s)',
          isUnanswered(error)
            ? 'Confira quem já pagou antes de tentar de novo.'
            : apiErrorMessage(error, 'Tente novamente.'),
        ),
      refresh: refreshPayments,
      onSaved: ({ fechada, venda, saldo_restante_centavos }) =>
        fechada ? onFechada(venda) : setLines((all) => linesForLater(all, saldo_restante_centavos)),
    });

  return {
    bill,
    lines,
    /** Somebody ordered or paid meanwhile: the payers were told other amounts, and their cards may be charged. */
    isChangedByOthers: lines === sharesChangedByOthers,
    splitAmong: (payers: number) => split(Array.from({ length: payers }, emptyLine)),
    add: () => split([...lines, emptyLine()]),
    remove: (id: string) => split(lines.filter((line) => line.id !== id)),
    change: (id: string, changes: Partial<PartialPaymentLine>) =>
      setLines(lines.map((line) => (line.id === id ? { ...line, ...changes } : line))),
    payingCount: paying.length,
    canRegister: canRegister(lines, remaining),
    register: () => ensureCaixaAberto(register),
    isRegistering: checkingStatus,
    caixaGuardModal,
  };
}
