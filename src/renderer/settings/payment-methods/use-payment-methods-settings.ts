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
  const { queryKey } = todasFormasPagamentoQuery();
  const registerKey = formasPagamentoQuery().queryKey;
  const list = useSettingsRead(todasFormasPagamentoQuery());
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

  const feeOf = ({ codigo }: FormaPagamento) => form.values[codigo] ?? NO_FEE;
  const activate = (method: FormaPagamento, fee = feeOf(method)) =>
    ativarFormaPagamento(method.id, feeToSend(method, fee), fee.kind);

  function changeListed({ id }: FormaPagamento, changes: Partial<FormaPagamento>) {
    queryClient.setQueryData(queryKey, (methods) =>
      methods?.map((method) => (method.id === id ? { ...method, ...changes } : method)),
    );
  }

  function readAgain() {
    void queryClient.invalidateQueries({ queryKey: registerKey });
    return queryClient.invalidateQueries({ queryKey });
  }

  function switchInStore(method: FormaPagamento, ativo: boolean) {
    // Saving a fee switches its method on, and could overtake this call.
    if (form.state === 'saving' || singleFee.isSavingRow(method.id)) return;
    // A wrong fee is out of sight while its method is off: it is corrected once the method is on again.
    const fee = feeError(method, feeOf(method)) ? storedFees([method])[method.codigo] : feeOf(method);
    void inStoreSwitch.run({
      async write() {
        await queryClient.cancelQueries({ queryKey });
        changeListed(method, { ativo });
        await (ativo ? activate(method, fee) : desativarFormaPagamento(method.id));
      },
      success: ativo ? 'Ativada' : 'Desativada',
      failure() {
        changeListed(method, { ativo: !ativo });
        toast.error('Erro', `Não foi possível ${ativo ? 'ativar' : 'desativar'} a forma de pagamento.`);
      },
      refresh: [queryKey, registerKey],
    });
  }

  function switchOnline({ id }: FormaPagamento, isWanted: boolean) {
    void onlineSwitch.run({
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
    const taxa_mensal = feeToSend(method, fee) || null;
    void singleFee.run({
      row: method.id,
      async write() {
        await ativarFormaPagamento(method.id, taxa_mensal, fee.kind);
        changeListed(method, { taxa_mensal, taxa_mensal_tipo: fee.kind });
      },
      success: 'Taxa salva',
      failure: gatewayFailure('Erro', 'Erro ao salvar taxa'),
      refresh: [registerKey],
    });
  }

  function saveAllFees() {
    void form.save({
      write: () => Promise.all(withFee.map((method) => activate(method))),
      success: 'Alterações salvas',
      failure: gatewayFailure('Erro ao salvar', 'Falha ao salvar alterações.'),
      refresh: readAgain,
    });
  }

  return {
    list,
    form,
    feeOf,
    changeFee: (method: FormaPagamento, changes: Partial<TypedFee>) =>
      form.change({ [method.codigo]: { ...feeOf(method), ...changes } }),
    saveFee,
    saveAllFees,
    switchInStore,
    switchOnline,
    isSwitchingInStore: inStoreSwitch.isSaving || form.state === 'saving',
    isSwitchingOnline: onlineSwitch.isSaving,
  };
}
