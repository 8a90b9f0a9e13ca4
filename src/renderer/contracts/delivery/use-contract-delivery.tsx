import { type ReactNode, useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { useCaixaGuard } from '../../sale/register/use-caixa-guard.tsx';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import type { PendingPaymentAllocation } from '../../sales/receivables/payment/allocation.ts';
import { tellRefusedPayment } from '../../sales/receivables/payment/pay-allocation.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import type { Action } from '../../shell/page/action.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { takesRest } from '../amount-rules.ts';
import type { Contrato, ContratoResumo } from '../contrato-record.ts';
import { atualizarStatusContrato, obterContrato } from '../contratos.ts';
import { refreshContracts } from '../refresh-contracts.ts';
import { findContractPendingSales } from './contract-debts.ts';
import { contractStatusAction } from './contract-status-action.ts';
import { DeliveryQuestion, FINISH_QUESTION } from './delivery-question.tsx';
import { payInTurn } from './settle-debts.ts';
import type { Settlement } from './settlement-dialogs.tsx';

const SettlementDialogs = lazyDialog(() => import('./settlement-dialogs.tsx'), 'SettlementDialogs');

/** Hands the pieces of a rental over, and takes them back once it is settled what the customer owes. */
export function useContractDelivery() {
  const [settlement, setSettlement] = useState<Settlement | null>(null);
  const moving = useSave();
  const checking = useSave();
  const paying = useSave();
  const { ensureCaixaAberto, caixaGuardModal } = useCaixaGuard();

  function changeStatus(id: string, status: string): void {
    void moving.run({
      row: id,
      write: () => atualizarStatusContrato(id, status),
      success: ['Status atualizado', 'O contrato foi atualizado com sucesso.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível atualizar o status do contrato.'),
      refresh: refreshContracts,
    });
  }

  function deliver(id: string): void {
    const moveOn = () => changeStatus(id, 'entregue');
    void checking.run({
      write: () => obterContrato(id),
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível atualizar o status do contrato.'),
      onSaved: (contrato) => void (takesRest(contrato) ? ensureCaixaAberto(moveOn) : moveOn()),
    });
  }

  function checkAndFinalizeContract(id: string): void {
    void checking.run({
      write: () => readWithDebts(id),
      failure: (error) =>
        toastApiError(
          toast.error,
          error,
          'Erro',
          'Não foi possível verificar as pendências antes de finalizar o contrato.',
        ),
      onSaved: (found) =>
        found.sales.length > 0 ? setSettlement({ ...found, step: 'debts', round: 0 }) : changeStatus(id, 'finalizado'),
    });
  }

  const pay = ({ contrato, round }: Settlement, entries: PendingPaymentAllocation[], metodo: string) =>
    paying.run({
      async write(once) {
        const { failure } = await payInTurn(entries, metodo, once);
        const found = await readAfterPayment(contrato);
        tellPayments(failure, found?.sales);
        return found;
      },
      failure: tellRefusedPayment,
      refresh: refreshContracts,
      onSaved: (found) =>
        setSettlement(found && { ...found, step: found.sales.length > 0 ? 'payment' : 'settled', round: round + 1 }),
    });

  /** For a row's menu. */
  function statusAction(contrato: ContratoResumo): Action[] {
    const action = contractStatusAction(contrato);
    if (!action) return [];
    const { status, label, icon, title } = action;
    const isDelivery = status === 'entregue';
    return [
      {
        label,
        icon,
        confirm: { title, description: isDelivery ? <DeliveryQuestion contrato={contrato} /> : FINISH_QUESTION },
        run: () => (isDelivery ? deliver(contrato.id) : checkAndFinalizeContract(contrato.id)),
      },
    ];
  }

  const settling: ReactNode = settlement && (
    <SettlementDialogs
      settlement={settlement}
      onUnavailable={() => setSettlement(null)}
      onStep={(step) => setSettlement({ ...settlement, step })}
      // A dialog closes itself after its answer too, which may have led on to the next one.
      onLeave={(step) => setSettlement((now) => (now?.step === step ? null : now))}
      onPay={(entries, metodo) => pay(settlement, entries, metodo)}
      onFinish={() => {
        setSettlement(null);
        changeStatus(settlement.contrato.id, 'finalizado');
      }}
    />
  );

  const dialogs = (
    <>
      {settling}
      {caixaGuardModal}
    </>
  );
  return { statusAction, dialogs };
}

async function readWithDebts(id: string) {
  const contrato = await obterContrato(id);
  return { contrato, sales: await findContractPendingSales(contrato) };
}

/** Null when the debts can't be read: nobody is asked to pay them from memory. */
async function readAfterPayment(before: Contrato) {
  const contrato = await obterContrato(before.id).catch(() => before);
  const sales = await findContractPendingSales(contrato).catch(() => null);
  return sales && { contrato, sales };
}

/** `open` is undefined when nobody knows what is left. */
function tellPayments(failure: unknown, open: readonly VendaPendente[] | undefined): void {
  if (open?.length === 0) {
    toast.success('Pendências quitadas', 'Os pagamentos pendentes deste contrato foram abatidos com sucesso.');
  } else if (failure) {
    tellRefusedPayment(failure);
  } else if (open) {
    toast.success('Pagamento registrado', 'Ainda restam pendências relacionadas a este contrato.');
  } else {
    toast.success('Pagamento registrado');
  }
}
