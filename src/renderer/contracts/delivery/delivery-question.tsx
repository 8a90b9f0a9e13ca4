/*
 * Holds the texts that ask before a rental is delivered or finished. The delivery text works from
 * a list row, which carries no payment methods, so it names amounts only.
 */
import { formatCentavos } from '../../data/money.ts';
import { contractRestCentavos } from '../amount-rules.ts';
import type { ContratoResumo } from '../contrato-record.ts';

export const FINISH_QUESTION = 'Confirme somente se os itens deste contrato já foram devolvidos pelo cliente.';

/** What delivering a rental will bill. */
export function DeliveryQuestion({ contrato }: { contrato: ContratoResumo }) {
  // The deposit is not part of the billed amount: a total of R$ 300,00 with a deposit of R$ 100,00
  // shows R$ 200,00. Its own line is left out when it is 0.
  const { valor_caucao_centavos } = contrato;
  return (
    <div className="space-y-3">
      <p>
        Ao confirmar a entrega, <strong className="text-ink">uma venda será gerada automaticamente</strong> para este
        contrato.
      </p>
      <div className="rounded-card bg-accent-soft px-4 py-3 text-accent-ink">
        <p className="font-medium">Será faturado:</p>
        <p>
          Locação: <strong className="money text-base">{formatCentavos(contractRestCentavos(contrato))}</strong>
        </p>
        {valor_caucao_centavos > 0 && (
          <p>Caução de {formatCentavos(valor_caucao_centavos)} já foi cobrada na criação.</p>
        )}
      </div>
      <p>Deseja continuar com a entrega?</p>
    </div>
  );
}
