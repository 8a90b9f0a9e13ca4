/*
 * Offers the menu entries that bill, deliver and finish a rental, and renders the dialogs these
 * need. Each entry first reads the contract afresh. Billing then asks for the amount and writes
 * the status with it; finishing looks for open sales and either writes 'finalizado' at once or
 * opens a settlement, which moves through its steps until it is paid, finished or left. Two pieces
 * of state drive the dialogs, `billed` and `settlement`, and null closes either. The functions
 * below the hook do the reading and paying without touching that state.
 */
import { Receipt } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { buscarClientePorId } from '../../customers/clientes.ts';
import { toastApiError } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import { isUnanswered } from '../../data/network-failure.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { withinTime } from '../../data/time-limit.ts';
import { useCaixaGuard } from '../../sale/register/use-caixa-guard.tsx';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import {
  type ConfirmedPayment,
  payAllocations,
  tellChange,
  tellRefusedPayment,
} from '../../sales/receivables/payment/pay-allocation.ts';
import type { Once } from '../../shell/form/retry-ids.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import type { Action } from '../../shell/page/action.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { takesRest, takesUnbilled } from '../amount-rules.ts';
import { type Contrato, type ContratoResumo, contractLabel } from '../contrato-record.ts';
import { atualizarStatusContrato, obterContrato } from '../contratos.ts';
import { refreshContracts } from '../refresh-contracts.ts';
import { BillingQuestion, type BillingQuestionProps } from './billing-question.tsx';
import { findContractPendingSales } from './contract-debts.ts';
import { contractStatusAction } from './contract-status-action.ts';
import type { Settlement } from './settlement-dialogs.tsx';

/**
 * Fetched by a dynamic import when it is needed; the static import above brings in only a type, so
 * it doesn't load the dialogs early.
 */
const SettlementDialogs = lazyDialog(() => import('./settlement-dialogs.tsx'), 'SettlementDialogs');

/**
 * How long the billing question may be held up by the customer's credit, counted from the moment
 * the contract has been read.
 */
const LONGEST_CREDIT_WAIT_MS = 3000;

/** Hands the pieces of a rental over, and takes them back once it is settled what the customer owes. */
export function useContractDelivery() {
  // Null while nothing is being settled. A change puts a new object here instead of altering the
  // old one, which `showDebtsAgain` relies on when it compares by identity.
  const [settlement, setSettlement] = useState<Settlement | null>(null);
  /** About to be delivered, or billed again. */
  const [billed, setBilled] = useState<Pick<BillingQuestionProps, 'contrato' | 'creditoCentavos'> | null>(null);
  // Status writes run through `moving`, the readings before them through `checking`. A reading may
  // start a write from its own `onSaved`, so the two are kept apart.
  const moving = useSave();
  const checking = useSave();
  const { ensureCaixaAberto, caixaGuardModal } = useCaixaGuard();

  // `centavos` goes along only when something is billed; finishing leaves it undefined.
  function changeStatus(id: string, status: string, centavos?: number): void {
    void moving.run({
      row: id,
      write: () => atualizarStatusContrato(id, status, centavos),
      success: ['Status atualizado', 'O contrato foi atualizado com sucesso.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível atualizar o status do contrato.'),
      refresh: refreshContracts,
    });
  }

  /** The list's row may be old: the question names what the contract comes to by now. */
  function askToBill(id: string): void {
    void checking.run({
      write: () => readWithCredit(id),
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível carregar o contrato.'),
      onSaved(read) {
        // Judged by the contract just read: either the delivery is still ahead, or an amount is
        // left to bill. With neither there is nothing to ask, and the refresh brings the outdated
        // list up to date.
        const isToDeliver = contractStatusAction(read.contrato)?.status === 'entregue';
        if (isToDeliver || read.contrato.valor_a_faturar_centavos > 0) return setBilled(read);
        toast.info('Nada a faturar', 'Este contrato já foi entregue e faturado.');
        refreshContracts();
      },
    });
  }

  function bill(contrato: Contrato, centavos: number): void {
    // An amount left to bill marks a repeated billing, which writes the contract's present status
    // back along with the centavos. Without one this is the first billing, and the status becomes
    // 'entregue'.
    const isAgain = contrato.valor_a_faturar_centavos > 0;
    const moveOn = () => changeStatus(contrato.id, isAgain ? contrato.status : 'entregue', centavos);
    const takesMoney = isAgain ? takesUnbilled(contrato) : takesRest(contrato);
    // Only a billing that takes money depends on the cash register: `moveOn` is then handed to the
    // guard instead of being called here. With nothing to take, the status is written straight
    // away.
    void (takesMoney ? ensureCaixaAberto(moveOn) : moveOn());
  }

  // The debts are read before anything is written, so a failed reading ends in a message and
  // leaves the status as it was.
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

  // The error is thrown on, because the payment dialog has to learn of it. Reading the debts again
  // isn't awaited, so that answer doesn't wait for another request.
  function pay(open: Settlement, payment: ConfirmedPayment, once: Once): Promise<Settlement | null> {
    return paySettlement(open, payment, once).catch((error: unknown) => {
      if (isUnanswered(error)) void showDebtsAgain(open);
      throw error;
    });
  }

  /** After a missing answer: what was paid isn't asked for twice. The same dialog goes on, as it knows what it has sent. */
  async function showDebtsAgain(open: Settlement): Promise<void> {
    // A station may lack the contract's sales, and would call them paid.
    if (isOfflineMode()) return;
    const next = await readAfterPayment(open);
    // Replaces the settlement only if it is still the one that was paid from; when the user has
    // left or moved on meanwhile, the late reading is dropped. `readAfterPayment` raises the
    // round, say from 2 to 3, so the old 2 is put back: otherwise the new key would mount a fresh
    // payment dialog.
    if (next) setSettlement((now) => (now === open ? { ...next, round: open.round } : now));
  }

  /** For a row's menu. */
  function statusActions(contrato: ContratoResumo): Action[] {
    const { id, valor_a_faturar_centavos } = contrato;
    const next = contractStatusAction(contrato);
    const finishing = { title: 'Finalizar contrato', description: finishQuestion(contrato) };
    return [
      ...(valor_a_faturar_centavos > 0 ? [{ label: 'Faturar', icon: Receipt, run: () => askToBill(id) }] : []),
      ...(next?.status === 'entregue' ? [{ ...next, run: () => askToBill(id) }] : []),
      ...(next?.status === 'finalizado'
        ? [{ ...next, confirm: finishing, run: () => checkAndFinalizeContract(id) }]
        : []),
    ];
  }

  // Example for leaving: choosing to pay in the debts question sets the step to 'payment'; when
  // that question then closes and reports 'debts', the steps differ and the settlement stays.
  // Closed without an answer, the step is still 'debts' and the settlement goes.
  const settling: ReactNode = settlement && (
    <SettlementDialogs
      settlement={settlement}
      onUnavailable={() => setSettlement(null)}
      onStep={(step) => setSettlement({ ...settlement, step })}
      // A dialog closes itself after its answer too, which may have led on to the next one.
      onLeave={(step) => setSettlement((now) => (now?.step === step ? null : now))}
      onPay={(payment, once) => pay(settlement, payment, once)}
      onPaid={setSettlement}
      onFinish={() => {
        // Cleared first, so no dialog stands open during the write. The id still comes from this
        // render's settlement, and a later `onLeave` finds null and changes nothing.
        setSettlement(null);
        changeStatus(settlement.contrato.id, 'finalizado');
      }}
    />
  );

  const dialogs = (
    <>
      {settling}
      {billed && (
        <BillingQuestion
          {...billed}
          onConfirm={(centavos) => bill(billed.contrato, centavos)}
          onClose={() => setBilled(null)}
        />
      )}
      {caixaGuardModal}
    </>
  );
  return { statusActions, dialogs };
}

function finishQuestion(contrato: ContratoResumo): string {
  // An unbilled amount doesn't prevent finishing, it is only pointed out: 2500 adds "Ainda falta
  // faturar R$ 25,00."
  const open = contrato.valor_a_faturar_centavos;
  const question = `${contractLabel(contrato, contrato.cliente_nome)}. Confirme somente se os itens deste contrato já foram devolvidos pelo cliente.`;
  return open > 0 ? `${question} Ainda falta faturar ${formatCentavos(open)}.` : question;
}

/** Answers how the settlement goes on: with what is still owed, with the end of the rental or, when nobody knows, not at all. */
async function paySettlement(
  settlement: Settlement,
  payment: ConfirmedPayment,
  once: Once,
): Promise<Settlement | null> {
  const taken = await payAllocations(payment, once);
  const { paid, refusals } = taken;
  // With nothing paid, the first refusal becomes the error of the whole payment. This counts on
  // `payAllocations` naming at least one refusal whenever `paid` is empty. Once a part is paid,
  // refusals no longer throw, since the debts have changed and must be read again.
  if (paid.length === 0) throw refusals[0];
  // Read before the user is told anything, as the message depends on what is left.
  const next = await readAfterPayment(settlement);
  tellOutcome(refusals[0], next?.sales);
  tellChange(taken);
  return next;
}

/** The credit is only named: a question without it is better than none. */
async function readWithCredit(id: string) {
  const contrato = await obterContrato(id);
  // Without a customer id no customer is asked for. That case, a failed reading and one that takes
  // too long all end with a credit of 0, whereas a contract that can't be read fails the whole
  // check.
  const reading = contrato.cliente_id && buscarClientePorId(contrato.cliente_id);
  const customer = reading && (await withinTime(reading, LONGEST_CREDIT_WAIT_MS).catch(() => null));
  return { contrato, creditoCentavos: customer ? customer.saldo_credito_centavos : 0 };
}

async function readWithDebts(id: string) {
  const contrato = await obterContrato(id);
  return { contrato, sales: await findContractPendingSales(contrato) };
}

/** Null when the debts can't be read: nobody is asked to pay them from memory. */
async function readAfterPayment({ contrato: before, round }: Settlement): Promise<Settlement | null> {
  // The earlier copy of the contract will do if a new one can't be had; the debts have no such
  // fallback.
  const contrato = await obterContrato(before.id).catch(() => before);
  const sales = await findContractPendingSales(contrato).catch(() => null);
  // An empty array is truthy, so "no debts" becomes 'settled' and only a failed reading gives
  // null. The raised round gives the next payment a dialog of its own.
  return sales && { contrato, sales, step: sales.length > 0 ? 'payment' : 'settled', round: round + 1 };
}

/** `open` is undefined when nobody knows what is left. */
function tellOutcome(failure: unknown, open: readonly VendaPendente[] | undefined): void {
  // Comes before the refusal on purpose: if nothing is owed any more, a refused part no longer
  // matters to the user. An undefined `open` doesn't match here and falls through to the refusal
  // or to the plain message.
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
