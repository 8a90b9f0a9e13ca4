import { useState } from 'react';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';

/** What goes with a pedido. */
export interface DeletedLinks {
  excluirOrcamento: boolean;
  excluirOS: boolean;
}

interface DeleteOrderWithLinksDialogProps {
  orcamentoVinculado: boolean;
  osVinculada: boolean;
  onConfirm: (links: DeletedLinks) => void;
  onClose: () => void;
}

export function DeleteOrderWithLinksDialog({
  orcamentoVinculado,
  osVinculada,
  onConfirm,
  onClose,
}: DeleteOrderWithLinksDialogProps) {
  const [excluirOrcamento, setExcluirOrcamento] = useState(false);
  const [excluirOS, setExcluirOS] = useState(false);
  return (
    <Confirmation
      open
      onOpenChange={(open) => !open && onClose()}
      title="Excluir pedido com vínculos"
      description={
        <div className="space-y-3">
          <p>Este pedido possui:</p>
          <ul className="list-disc pl-5 empty:hidden">
            {orcamentoVinculado && <li>Orçamento vinculado</li>}
            {osVinculada && <li>Ordem de Serviço vinculada</li>}
          </ul>
          <div className="text-ink empty:hidden">
            {orcamentoVinculado && (
              <Checkbox checked={excluirOrcamento} onCheckedChange={setExcluirOrcamento}>
                Excluir orçamento vinculado
              </Checkbox>
            )}
            {osVinculada && (
              <Checkbox checked={excluirOS} onCheckedChange={setExcluirOS}>
                Excluir ordem de serviço vinculada
              </Checkbox>
            )}
          </div>
        </div>
      }
    >
      <ConfirmationCancel />
      <ConfirmationAction variant="danger" onClick={() => onConfirm({ excluirOrcamento, excluirOS })}>
        Excluir pedido
      </ConfirmationAction>
    </Confirmation>
  );
}
