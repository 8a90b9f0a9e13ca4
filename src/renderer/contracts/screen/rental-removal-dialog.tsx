import { useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import type { ContratoResumo } from '../contrato-record.ts';

interface RentalRemovalDialogProps {
  contrato: ContratoResumo;
  /** Closes the dialog once the contract is gone. */
  onConfirm: (withSales: boolean) => Promise<unknown>;
  onClose: () => void;
}

/** Asks whether a rental's sales and held pieces go with it. It stays open until the contract is gone. */
export function RentalRemovalDialog({ contrato, onConfirm, onClose }: RentalRemovalDialogProps) {
  const [running, setRunning] = useState<'alone' | 'withSales' | null>(null);
  const isMounted = useIsMounted();

  async function remove(how: 'alone' | 'withSales') {
    setRunning(how);
    await onConfirm(how === 'withSales');
    if (isMounted.current) setRunning(null);
  }

  return (
    <Confirmation
      open
      isWide
      onOpenChange={onClose}
      title="Excluir contrato de locação"
      description={`O contrato ${contrato.numero_contrato} é de locação. Você pode excluir somente o contrato ou também liberar a alocação dos itens no estoque (caso estejam entregues) e excluir as vendas faturadas relacionadas a esta locação.`}
    >
      <ConfirmationCancel />
      <Button
        variant="danger-outline"
        busy={running === 'alone' && 'Excluindo...'}
        disabled={running !== null}
        onClick={() => remove('alone')}
      >
        Somente excluir contrato
      </Button>
      <Button
        variant="danger"
        busy={running === 'withSales' && 'Excluindo...'}
        disabled={running !== null}
        onClick={() => remove('withSales')}
      >
        Liberar alocação e excluir vendas
      </Button>
    </Confirmation>
  );
}
