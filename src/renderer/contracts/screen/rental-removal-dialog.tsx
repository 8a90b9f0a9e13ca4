import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import type { ContratoResumo } from '../contrato-record.ts';
import { contratoQuery } from '../contratos.ts';

interface RentalRemovalDialogProps {
  contrato: ContratoResumo;
  /** Closes the dialog once the contract is gone. It gets the row as the contract stands by now. */
  onConfirm: (contrato: ContratoResumo, withSales: boolean) => Promise<unknown>;
  onClose: () => void;
}

/** Asks whether a rental's sales and held pieces go with it. It stays open until the contract is gone. */
export function RentalRemovalDialog({ contrato, onConfirm, onClose }: RentalRemovalDialogProps) {
  const { data: current, isFetching } = useQuery(contratoQuery(contrato.id));
  const [running, setRunning] = useState<'alone' | 'withSales' | null>(null);
  const isMounted = useIsMounted();
  // Another station may have delivered it since the list was read.
  const isWaiting = running !== null || !current || isFetching;

  async function remove(how: 'alone' | 'withSales') {
    if (!current) return;
    setRunning(how);
    await onConfirm({ ...contrato, status: current.status }, how === 'withSales');
    if (isMounted.current) setRunning(null);
  }

  return (
    <Confirmation
      open
      isWide
      onOpenChange={onClose}
      title="Excluir contrato de locação"
      description={
        <>
          <p>
            O contrato {contrato.numero_contrato} é de locação. Você pode excluir somente o contrato ou também liberar a
            alocação dos itens no estoque (caso estejam entregues) e excluir as vendas faturadas relacionadas a esta
            locação.
          </p>
          {current?.status === 'entregue' && (
            <p className="mt-2 font-medium text-warning-ink">
              As peças estão com o cliente. Se excluir somente o contrato, elas saem do estoque.
            </p>
          )}
        </>
      }
    >
      <ConfirmationCancel />
      <Button
        variant="danger-outline"
        busy={running === 'alone' && 'Excluindo...'}
        disabled={isWaiting}
        onClick={() => remove('alone')}
      >
        Somente excluir contrato
      </Button>
      <Button
        variant="danger"
        busy={running === 'withSales' && 'Excluindo...'}
        disabled={isWaiting}
        onClick={() => remove('withSales')}
      >
        Liberar alocação e excluir vendas
      </Button>
    </Confirmation>
  );
}
