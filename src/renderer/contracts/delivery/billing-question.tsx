/*
 * Asks the user to confirm what a rental bills, in one of two dialogs: handing the pieces over, or
 * billing again after a sale was undone. Both list the parts from `billedParts` and add the credit
 * advice if there is one. Nothing is saved here: the confirmed amount goes to `onConfirm`, and the
 * caller acts on it.
 */
import type { ReactNode } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { formatReferenceDateBr } from '../../staff/payment-dates.ts';
import { contractRestCentavos } from '../amount-rules.ts';
import { type Contrato, contractLabel } from '../contrato-record.ts';
import { type BilledPart, billedParts, creditAdvice } from './billed-parts.ts';

export interface BillingQuestionProps {
  /** Read for the question: its amount is what will be billed. */
  contrato: Contrato;
  /** What the customer has paid ahead, or 0 where it can't be read. */
  creditoCentavos: number;
  /**
   * Gets whole centavos: the open amount when billing again, the rental without its deposit at
   * delivery.
   */
  onConfirm: (centavos: number) => void;
  onClose: () => void;
}

/** What delivering a rental will bill or, once it is out, what has to be billed again. */
export function BillingQuestion({ contrato, creditoCentavos, onConfirm, onClose }: BillingQuestionProps) {
  const { valor_caucao_centavos, valor_a_faturar_centavos, data_inicio } = contrato;
  const parts = billedParts(contrato);
  const name = contractLabel(contrato, contrato.cliente?.nome);
  const advice = creditAdvice(contrato, creditoCentavos);
  // Null advice renders nothing, so both dialogs can place this without a check.
  const credit = advice && <p className="font-medium text-ink">{advice}</p>;
  // An open amount means that the pieces are already out, so this must be decided before the
  // delivery dialog. If only the deposit sale of 10,000 centavos was undone, the list shows the
  // deposit alone and 10,000 is confirmed.
  if (valor_a_faturar_centavos > 0) {
    return (
      <ConfirmDialog
        title="Faturar contrato de novo"
        description={
          <div className="space-y-3">
            <p className="font-medium text-ink">{name}</p>
            <p>Uma venda deste contrato foi desfeita. As peças não são movimentadas.</p>
            <Amounts parts={parts} />
            {credit}
          </div>
        }
        confirmText="Faturar"
        onConfirm={() => onConfirm(valor_a_faturar_centavos)}
        onClose={onClose}
      />
    );
  }
  // With no open amount, `billedParts` leaves the deposit out, so only the rental can be listed.
  // For a total of 30,000 centavos and a deposit of 10,000, 20,000 is confirmed and the deposit is
  // just mentioned as charged earlier. The sentence about the automatic sale goes away when there
  // is nothing to bill.
  return (
    <ConfirmDialog
      title="Marcar contrato como entregue"
      description={
        <div className="space-y-3">
          <p className="font-medium text-ink">
            {data_inicio ? `${name}, evento em ${formatReferenceDateBr(data_inicio)}` : name}
          </p>
          {parts.length > 0 && (
            <p>
              Ao confirmar a entrega, <strong className="text-ink">uma venda será gerada automaticamente</strong> para
              este contrato.
            </p>
          )}
          <Amounts parts={parts}>
            {valor_caucao_centavos > 0 && (
              <p>Caução de {formatCentavos(valor_caucao_centavos)} já foi cobrada na criação.</p>
            )}
          </Amounts>
          {credit}
          <p>Deseja continuar com a entrega?</p>
        </div>
      }
      confirmText="Entregar"
      onConfirm={() => onConfirm(contractRestCentavos(contrato))}
      onClose={onClose}
    />
  );
}

/**
 * The label can be the key because `billedParts` gives each label at most once. The children stay
 * visible when the list is empty, so the deposit note doesn't depend on a rental part.
 */
function Amounts({ parts, children }: { parts: readonly BilledPart[]; children?: ReactNode }) {
  return (
    <div className="rounded-card bg-accent-soft px-4 py-3 text-accent-ink">
      <p className="font-medium">{parts.length > 0 ? 'Será faturado:' : 'Não há valor a faturar.'}</p>
      {parts.map(({ label, centavos, method }) => (
        <p key={label}>
          {label}: <strong className="money text-base">{formatCentavos(centavos)}</strong> ({method})
        </p>
      ))}
      {children}
    </div>
  );
}
