import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { toast } from '../../shell/ui/toast.ts';
import { useLatestTask } from '../../shell/use-latest-task.ts';
import type { Contrato, ContratoCliente, ContratoResumo } from '../contrato-record.ts';
import { obterContrato } from '../contratos.ts';
import type { ModeloContrato } from '../modelo-contrato-record.ts';

/** One at a time. A new contract goes through `customer`, `model` and `form`. */
export type ContractDialog =
  | { name: 'customer' | 'newCustomer' }
  | { name: 'model'; cliente: ContratoCliente | null }
  | { name: 'form'; contrato?: Contrato; cliente?: ContratoCliente | null; modelo?: ModeloContrato }
  | { name: 'details'; id: string }
  | { name: 'whatsapp' | 'removal'; contrato: ContratoResumo }
  | { name: 'notices' }
  | { name: 'modelForm'; modelo?: ModeloContrato };

export type ContractDialogs = ReturnType<typeof useContractDialogs>;

export function useContractDialogs() {
  const [dialog, setDialog] = useState<ContractDialog | null>(null);
  const beginReading = useLatestTask();
  const [isReading, setReading] = useState(false);

  /** What is still being read for another dialog comes too late then. */
  function open(next: ContractDialog | null): void {
    beginReading();
    setReading(false);
    setDialog(next);
  }

  async function edit(id: string) {
    const isWanted = beginReading();
    setReading(true);
    setDialog(null);
    try {
      const contrato = await obterContrato(id);
      if (isWanted()) open({ name: 'form', contrato });
    } catch (error) {
      if (!isWanted()) return;
      open(null);
      toastApiError(toast.error, error, 'Erro', 'Não foi possível carregar os detalhes do contrato.');
    }
  }

  return {
    dialog,
    /** The form waits for its contract, and doesn't show yet. */
    isReading,
    open,
    /** Dialogs close themselves after an answer too, which may have opened the next one. */
    leave(name: ContractDialog['name']): void {
      beginReading();
      setReading(false);
      setDialog((now) => (now?.name === name ? null : now));
    },
    edit,
  };
}
