/*
 * Shows the one dialog that fits the current step of finishing a rental whose sales are not all
 * paid. It keeps no state of its own: the settlement comes in from the caller, and answers go back
 * through callbacks, after which the caller passes in a settlement with another step or takes it
 * away. The usual way is from the debts question to the payment and then to the closing question;
 * finishing in spite of the debts is a detour that ends in the same `onFinish`.
 */
import { formatCentavos } from '../../data/money.ts';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import type { ConfirmedPayment } from '../../sales/receivables/payment/pay-allocation.ts';
import { PendingSalesPaymentDialog } from '../../sales/receivables/payment/pending-sales-payment-dialog.tsx';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import type { Once } from '../../shell/form/retry-ids.ts';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { type Contrato, contractCustomerSnapshot } from '../contrato-record.ts';
import { summarizeContractPending } from './contract-debts.ts';

/** A rental that is to be finished while its sales still owe something. */
export interface Settlement {
  contrato: Contrato;
  /**
   * What was still open at the last reading. The debts question sums it up and the payment dialog
   * offers it, so both speak of the same sales.
   */
  sales: VendaPendente[];
  step: SettlementStep;
  /** Each gets a payment dialog of its own. */
  round: number;
}

/** The question about debts; the one about finishing in spite of them; their payment; nothing is owed any more. */
type SettlementStep = 'debts' | 'anyway' | 'payment' | 'settled';

interface SettlementDialogsProps {
  settlement: Settlement;
  onStep: (step: SettlementStep) => void;
  /** A step's dialog has closed. */
  onLeave: (step: SettlementStep) => void;
  /**
   * Resolves to the settlement that follows the payment, or to null when it isn't known how to go
   * on. A rejection means that this payment didn't get through as a whole, or that its answer is
   * missing.
   */
  onPay: (payment: ConfirmedPayment, once: Once) => Promise<Settlement | null>;
  onPaid: (next: Settlement | null) => void;
  onFinish: () => void;
}

export function SettlementDialogs({ settlement, onStep, onLeave, onPay, onPaid, onFinish }: SettlementDialogsProps) {
  const { contrato, sales, step, round } = settlement;
  const debtor = contractCustomerSnapshot(contrato.cliente);
  // Binds the step of this render, so that a dialog that closes late names the step it belonged to
  // and not the one that has replaced it.
  const leave = () => onLeave(step);
  switch (step) {
    case 'debts':
      return (
        <Confirmation
          open
          isWide
          onOpenChange={leave}
          title="Contrato com dívidas pendentes"
          description={debtsText(settlement)}
        >
          <ConfirmationCancel />
          <ConfirmationAction variant="secondary" onClick={() => onStep('anyway')}>
            Finalizar mesmo assim
          </ConfirmationAction>
          <ConfirmationAction onClick={() => onStep('payment')}>Seguir com os abatimentos</ConfirmationAction>
        </Confirmation>
      );
    case 'anyway':
      return (
        <ConfirmDialog
          title="Finalizar com pendências em aberto"
          description="Você pode abater essas pendências depois na tela de Clientes ou em Contas a Receber. Se quiser, ainda assim é possível finalizar este contrato agora."
          cancelText="Voltar"
          confirmText="Finalizar mesmo assim"
          onConfirm={onFinish}
          onClose={leave}
        />
      );
    // The round is the key: a higher one mounts a new dialog with fresh state, while new sales
    // under the same round reach the dialog that is already open and leave its state alone.
    case 'payment':
      return (
        <PendingSalesPaymentDialog
          key={round}
          isOpen
          subtitle={contrato.numero_contrato ? `Contrato #${contrato.numero_contrato}` : undefined}
          customer={{ ...debtor, id: contrato.cliente_id, nome: debtor?.nome ?? undefined }}
          sales={sales}
          onConfirm={onPay}
          onPaid={onPaid}
          onClose={leave}
        />
      );
    case 'settled':
      return (
        <ConfirmDialog
          title="Pendências do contrato quitadas"
          description="Todos os pagamentos pendentes relacionados a este contrato foram abatidos. Deseja finalizar o contrato agora?"
          cancelText="Depois"
          confirmText="Finalizar agora"
          onConfirm={onFinish}
          onClose={leave}
        />
      );
  }
}

function debtsText({ contrato, sales }: Settlement): string {
  const { vendasPendentes, parcelasPendentes, totalCentavos } = summarizeContractPending(sales);
  const name = contrato.numero_contrato ? `O contrato #${contrato.numero_contrato}` : 'Este contrato';
  // Instalments are named only when there are more of them than sales. Two sales with five open
  // instalments read "2 venda(s) com 5 parcela(s) pendente(s)"; two sales with one each read just
  // "2 venda(s) pendente(s)".
  const open = parcelasPendentes > vendasPendentes ? `com ${parcelasPendentes} parcela(s) pendente(s)` : 'pendente(s)';
  return `${name} ainda possui ${vendasPendentes} venda(s) ${open} somando ${formatCentavos(totalCentavos)} relacionadas a este contrato. Deseja seguir com os abatimentos agora ou finalizar o contrato mesmo assim?`;
}
