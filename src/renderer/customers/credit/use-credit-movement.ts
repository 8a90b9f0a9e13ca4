/*
 * Sends loads and withdrawals of store credit and keeps the figures right when a try gets no
 * answer. Both writes share one useSave, so isSaving covers either of them. A load remembers the
 * balance from before its first try for the receipt, and a withdrawal remembers the highest
 * balance that an unanswered try started from. Afterwards the customer list and the credit history
 * are refreshed.
 */
import { isAxiosError, isCancel } from 'axios';
import { useState } from 'react';
import { apiErrorMessage, mayHaveBeenTaken, refusalMessage } from '../../data/api-error.ts';
import { toCentavos } from '../../data/money.ts';
import { queryClient } from '../../data/query-client.ts';
import type { CreditReceiptData } from '../../printing/receipts/credit-receipt.ts';
import { refreshCaixa } from '../../sale/register/refresh-caixa.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Cliente, CreditoClientePayload, CreditoClienteResultado } from '../cliente-record.ts';
import { carregarCredito, clientesKey, movimentosCreditoClienteQuery, retirarCredito } from '../clientes.ts';
import { loadReceipt } from './credit-form.ts';

/** The two writes of a customer's store credit. */
export function useCreditMovement(customer: Cliente) {
  const saving = useSave();
  // A try whose answer was lost may be in the list's balance by the time of the next one.
  const [balanceAtFirstTry] = useState(() => new Map<string, number>());
  // Suppose a withdrawal of 3000 from 3000 gets no answer and the refreshed balance is 0. This
  // still holds 3000, so the form's check lets the same withdrawal be sent again.
  const [beforeUnanswered, setBeforeUnanswered] = useState(0);
  const balance = toCentavos(customer.saldo_credito);
  const history = movimentosCreditoClienteQuery(customer.id).queryKey;

  function load(body: CreditoClientePayload, onLoaded: (receipt: CreditReceiptData) => void) {
    return saving.run({
      async write(once) {
        const sent = once(body);
        const before = balanceAtFirstTry.get(sent.offline_id) ?? balance;
        // Stored before the request goes out, so it survives a failure. If 1000 is loaded on top
        // of 500 and the answer is lost, a retry under the same offline_id still prints 500 as the
        // earlier balance, even if the list already says 1500.
        balanceAtFirstTry.set(sent.offline_id, before);
        const answer = await carregarCredito(customer.id, sent);
        showOfflineMovement(answer);
        return loadReceipt(customer.nome, before, sent, answer);
      },
      failure: tellFailure,
      refresh() {
        for (const queryKey of [clientesKey, history]) void queryClient.invalidateQueries({ queryKey });
        void refreshCaixa();
      },
      onSaved: onLoaded,
    });
  }

  function withdraw(body: CreditoClientePayload, onWithdrawn: () => void) {
    return saving.run({
      write: (once) => retirarCredito(customer.id, once(body)),
      success: ({ mensagem }) => ['Crédito retirado', mensagem || 'O crédito foi retirado com sucesso!'],
      failure(error) {
        // The maximum keeps a later try, made when the balance has already dropped, from lowering
        // the limit.
        if (mayHaveBeenTaken(error)) setBeforeUnanswered(Math.max(balance, beforeUnanswered));
        tellFailure(error);
      },
      refresh: [clientesKey, history],
      onSaved: onWithdrawn,
    });
  }

  // Puts a movement recorded offline at the top of the cached history. Nothing changes if no
  // history is cached yet, or if the id is already listed, so a repeated answer adds no second
  // row.
  function showOfflineMovement({ offline, movimento_credito: movement }: CreditoClienteResultado) {
    if (!offline || !movement) return;
    queryClient.setQueryData(history, (known) =>
      !known || known.some(({ id }) => id === movement.id) ? known : [movement, ...known],
    );
  }

  return {
    load,
    withdraw,
    isSaving: saving.isSaving,
    balance,
    /** A withdrawal whose answer was lost may be off the balance already, and can be sent again all the same. */
    withdrawable: Math.max(balance, beforeUnanswered),
  };
}

/** What the desktop edition refuses by itself comes with words of its own. */
function tellFailure(error: unknown): void {
  // Errors from a request that wasn't cancelled go through refusalMessage; cancelled requests and
  // other errors go through apiErrorMessage.
  const reasonOf = isAxiosError(error) && !isCancel(error) ? refusalMessage : apiErrorMessage;
  toast.error('Erro', reasonOf(error, 'Falha ao salvar a movimentação. Tente novamente.'));
}
