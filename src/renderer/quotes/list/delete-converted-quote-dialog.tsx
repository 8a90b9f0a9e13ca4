/*
 * Looks up the service order made from a quote and shapes the deletion dialog by the answer. Null
 * gives the plain question, an order adds a checkbox for deleting it too, and as long as there is
 * no answer the confirming button stays disabled. Nothing is deleted here: the quote, with the
 * order or null, goes to the caller through onConfirm.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import type { Orcamento } from '../orcamento-record.ts';
import type { OrdemServico } from '../ordem-servico-record.ts';
import { ordemServicoDoOrcamentoQuery } from '../ordens-servico.ts';

interface DeleteOrcamentoWithOsDialogProps {
  /** One that was converted. */
  quote: Orcamento;
  /** Gets the service order if that is to go too. */
  onConfirm: (quote: Orcamento, ordem: OrdemServico | null) => void;
  onClose: () => void;
}

/** Asks what to do with the service order that was made from a quote. Open while it is mounted. */
export function DeleteOrcamentoWithOsDialog({ quote, onConfirm, onClose }: DeleteOrcamentoWithOsDialogProps) {
  const query = useQuery(ordemServicoDoOrcamentoQuery(quote.id));
  // Starts unticked, so the service order stays unless the user asks for its deletion.
  const [deletesOrder, setDeletesOrder] = useState(false);
  // Undefined until something has been read, null when there is no order. The comparisons below
  // are strict to keep the two apart: a loose one would show the plain question while the answer
  // is still unknown.
  const ordem = query.data;
  return (
    <Confirmation
      open
      onOpenChange={(open) => !open && onClose()}
      title={ordem === null ? 'Excluir orçamento' : 'Excluir orçamento com OS vinculada'}
      description={
        ordem === null ? (
          `Deseja realmente excluir o orçamento ${quote.numero}?`
        ) : (
          <div className="space-y-2">
            <p>Este orçamento possui uma Ordem de Serviço vinculada.</p>
            <FailedReadNotice query={query}>Não foi possível verificar a ordem de serviço.</FailedReadNotice>
            {ordem && (
              <Checkbox checked={deletesOrder} onCheckedChange={setDeletesOrder} className="text-ink">
                Excluir também a ordem de serviço vinculada
              </Checkbox>
            )}
          </div>
        )
      }
    >
      <ConfirmationCancel>Cancelar</ConfirmationCancel>
      <ConfirmationAction
        variant="danger"
        disabled={ordem === undefined}
        onClick={() => onConfirm(quote, deletesOrder && ordem ? ordem : null)}
      >
        Excluir orçamento
      </ConfirmationAction>
    </Confirmation>
  );
}
