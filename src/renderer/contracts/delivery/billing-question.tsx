import type { ReactNode } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { contractRestCentavos } from '../amount-rules.ts';
import type { Contrato } from '../contrato-record.ts';

interface BillingQuestionProps {
  /** Read for this question: its amount is what will be billed. */
  contrato: Contrato;
  onConfirm: (centavos: number) => void;
  onClose: () => void;
}

/** What delivering a rental will bill or, once it is out, what has to be billed again. */
export function BillingQuestion({ contrato, onConfirm, onClose }: BillingQuestionProps) {
  const { valor_caucao_centavos, valor_a_faturar_centavos } = contrato;
  if (valor_a_faturar_centavos > 0) {
    return (
      <ConfirmDialog
        title="Faturar contrato de novo"
        description={
          <div className="space-y-3">
            <p>Uma venda deste contrato foi desfeita. As peças não são movimentadas.</p>
            <Amount label="Valor" centavos={valor_a_faturar_centavos} />
          </div>
        }
        confirmText="Faturar"
        onConfirm={() => onConfirm(valor_a_faturar_centavos)}
        onClose={onClose}
      />
    );
  }
  const rest = contractRestCentavos(contrato);
  return (
    <ConfirmDialog
      title="Marcar contrato como entregue"
      description={
        <div className="space-y-3">
          <p>
            Ao confirmar a entrega, <strong className="text-ink">uma venda será gerada automaticamente</strong> para
            este contrato.
          </p>
          <Amount label="Locação" centavos={rest}>
            {valor_caucao_centavos > 0 && (
              <p>Caução de {formatCentavos(valor_caucao_centavos)} já foi cobrada na criação.</p>
            )}
          </Amount>
          <p>Deseja continuar com a entrega?</p>
        </div>
      }
      confirmText="Entregar"
      onConfirm={() => onConfirm(rest)}
      onClose={onClose}
    />
  );
}

function Amount({ label, centavos, children }: { label: string; centavos: number; children?: ReactNode }) {
  return (
    <div className="rounded-card bg-accent-soft px-4 py-3 text-accent-ink">
      <p className="font-medium">Será faturado:</p>
      <p>
        {label}: <strong className="money text-base">{formatCentavos(centavos)}</strong>
      </p>
      {children}
    </div>
  );
}
