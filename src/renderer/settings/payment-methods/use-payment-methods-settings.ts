/*
 * Backs a settings screen where payment methods are switched on or off, in store and online, and
 * their fees are typed. The methods come from a query, while the typed fees live in a form keyed
 * by codigo that starts from the stored ones. Writes go through three separate saves and the
 * form's own, and isSaving joins all four so that no switch starts while one of them runs.
 * Switching in store and saving a single fee also patch the cached list, ahead of the refresh.
 */
import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import {
  ativarFormaPagamento,
  ativarFormaPagamentoOnline,
  desativarFormaPagamento,
  desativarFormaPagamentoOnline,
  formasPagamentoQuery,
  todasFormasPagamentoQuery,
} from '../../data/company/formas-pagamento.ts';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { useSettingsForm } from '../frame/use-settings-form.ts';
import { useSettingsRead } from '../frame/use-settings-read.ts';
import { gatewayFailure, toastGatewayError } from '../verification/gateway-texts.ts';
import {
  carriesFee,
  feeError,
  feeToSend,
  isActive,
  NO_FEE,
  storedFees,
  type TypedFee,
  type TypedFees,
} from './payment-method-rules.ts';

export type PaymentMethodsTab = ReturnType<typeof usePaymentMethodsSettings>;

/** Switches are saved at once. A typed fee waits for Enter or for the save button, whatever is switched meanwhile. */
export function usePaymentMethodsSettings() {
  // Two lists are cached under keys of their own, the one shown here and that of
  // formasPagamentoQuery, so a write has to refresh both.
  const { queryKey } = todasFormasPagamentoQuery();
  const registerKey = formasPagamentoQuery().queryKey;
  const list = useSettingsRead(todasFormasPagamentoQuery());
  // Only these fees are checked and sent in bulk. A wrong fee typed for a method that is now off
  // raises no error in the form.
  const withFee = (list.data ?? []).filter((method) => isActive(method) && carriesFee(method));
  const form = useSettingsForm({
    reads: [list],
    initial: storedFees(list.data ?? []),
    check: (fees: TypedFees) => ({
      body: fees,
      errors: Object.fromEntries(
        withFee.map((method) => [method.codigo, feeError(method, fees[method.codigo] ?? NO_FEE)]),
      ),
    }),
    showsErrorsAtOnce: true,
  });
  const inStoreSwitch = useSave();
  const onlineSwitch = useSave();
  const singleFee = useSave();
  const [switchedId, setSwitchedId] = useState('');
  const isSaving = inStoreSwitch.isSaving || onlineSwitch.isSaving || singleFee.isSaving || form.state === 'saving';

  const feeOf = ({ codigo }: FormaPagamento) => form.values[codigo] ?? NO_FEE;

  // A fee travels with the activation call, as an amount and its kind.
  async function sendFee(method: FormaPagamento): Promise<void> {
    const fee = feeOf(method);
    await ativarFormaPagamento(method.id, feeToSend(method, fee), fee.kind);
  }

  // Replaces the one method in a new array, as the cache must not be changed in place. While no
  // list is cached the updater gives undefined, and nothing is written.
  function changeListed({ id }: FormaPagamento, changes: Partial<FormaPagamento>) {
    queryClient.setQueryData(queryKey, (methods) =>
      methods?.map((method) => (method.id === id ? { ...method, ...changes } : method)),
    );
  }

  // Only the refresh of the list on screen is handed back to be awaited; the other one runs on its
  // own.
  function readAgain() {
    void queryClient.invalidateQueries({ queryKey: registerKey });
    return queryClient.invalidateQueries({ queryKey });
  }

  function switchInStore(method: FormaPagamento, ativo: boolean) {
    // Saving a fee switches its method on, and could overtake this call.
    if (isSaving) return;
    setSwitchedId(method.id);
    // A wrong fee is out of sight while its method is off: it is corrected once the method is on again.
    const fee = (feeError(method, feeOf(method)) ? storedFees([method])[method.codigo] : feeOf(method)) ?? NO_FEE;
    void inStoreSwitch.run({
      async write() {
        // A list still being fetched would arrive with the old state and undo the change made on
        // the next line.
        await queryClient.cancelQueries({ queryKey });
        changeListed(method, { ativo });
        await (ativo
          ? ativarFormaPagamento(method.id, feeToSend(method, fee), fee.kind)
          : desativarFormaPagamento(method.id));
      },
      success: ativo ? 'Ativada' : 'Desativada',
      failure(error) {
        // Turns back just this one field, so whatever else changed in the list meanwhile is kept.
        changeListed(method, { ativo: !ativo });
        const fallback = `Não foi possível ${ativo ? 'ativar' : 'desativar'} a forma de pagamento.`;
        toastApiError(toast.error, error, 'Erro', fallback);
      },
      refresh: [queryKey, registerKey],
    });
  }

  function switchOnline({ id }: FormaPagamento, isWanted: boolean) {
    if (isSaving) return;
    setSwitchedId(id);
    void onlineSwitch.run({
      // Unlike the in-store switch, nothing is changed in the list beforehand: the new state comes
      // with the refresh.
      write: () => (isWanted ? ativarFormaPagamentoOnline(id) : desativarFormaPagamentoOnline(id)),
      success: isWanted ? 'Online ativado' : 'Online desativado',
      failure: isWanted
        ? gatewayFailure('Erro', 'Não foi possível ativar.')
        : (error) => toastApiError(toastGatewayError, error, 'Erro', 'Não foi possível desativar.'),
      refresh: readAgain,
    });
  }

  function saveFee(method: FormaPagamento) {
    const fee = feeOf(method);
    if (feeError(method, fee)) return;
    void singleFee.run({
      row: method.id,
      async write() {
        await sendFee(method);
        // A fee that comes out as zero or empty is kept as null.
        const saved = { taxa_mensal: feeToSend(method, fee) || null, taxa_mensal_tipo: fee.kind };
        // Reached only once the request has succeeded. The form is then rewritten just if it still
        // holds the very same fee object: changeFee builds a new object at each edit, so what was
        // typed during the request stays.
        changeListed(method, saved);
        // Written as it is stored: a typed "1,50" would go on counting as a change of 1,5.
        form.change((fees) => (fees[method.codigo] === fee ? storedFees([{ ...method, ...saved }]) : {}));
      },
      success: 'Taxa salva',
      failure: (error) => toastApiError(toastGatewayError, error, 'Erro', 'Erro ao salvar taxa'),
      refresh: readAgain,
    });
  }

  function saveAllFees() {
    void form.save({
      // The requests run side by side. One refusal makes the whole save fail, though the others
      // are not called back.
      write: () => Promise.all(withFee.filter(({ codigo }) => codigo in form.changes()).map(sendFee)),
      success: 'Alterações salvas',
      failure: (error) => toastApiError(toastGatewayError, error, 'Erro ao salvar', 'Falha ao salvar alterações.'),
      refresh: readAgain,
    });
  }

  return {
    list,
    form,
    feeOf,
    // Merges into the current fee, so changing the kind alone keeps the typed amount.
    changeFee: (method: FormaPagamento, changes: Partial<TypedFee>) =>
      form.change({ [method.codigo]: { ...feeOf(method), ...changes } }),
    saveFee,
    saveAllFees,
    switchInStore,
    switchOnline,
    /** The control that was pressed stays enabled, or it would lose the focus. */
    isBusyBeside: ({ id }: FormaPagamento) => isSaving && switchedId !== id,
    isSwitching: isSaving,
  };
}
