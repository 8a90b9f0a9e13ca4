import { useState } from 'react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { CustomerFormDialog } from '../../customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { apiErrorMessage } from '../../data/api-error.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { agendamentosKey, criarAgendamento } from '../agendamentos.ts';
import { walkInComanda } from './walk-in-comanda-rules.ts';

interface WalkInComandaDialogProps {
  isOpen: boolean;
  /** Also before `onComandaAberta`. */
  onClose: () => void;
  onComandaAberta: (agendamento: Agendamento) => void;
}

/** Opens a comanda for a customer who came without an appointment. */
export function WalkInComandaDialog({ isOpen, ...props }: WalkInComandaDialogProps) {
  return isOpen && <WalkInComanda {...props} />;
}

function WalkInComanda({ onClose, onComandaAberta }: Omit<WalkInComandaDialogProps, 'isOpen'>) {
  const [isNewCustomer, setNewCustomer] = useState(false);
  const opening = useSave();
  /** When each customer's comanda was first tried: with a later time, a retry would open another one. */
  const [firstTries] = useState(() => new Map<string, Date>());

  function open(cliente: Cliente) {
    const now = firstTries.get(cliente.id) ?? new Date();
    firstTries.set(cliente.id, now);
    void opening.run({
      write: (once) => criarAgendamento(once(walkInComanda(cliente, now))),
      failure: (error) => toast.error('Erro ao abrir comanda', apiErrorMessage(error)),
      refresh: [agendamentosKey],
      onSaved({ agendamentos: [agendamento] }) {
        if (!agendamento) return;
        onClose();
        onComandaAberta(agendamento);
      },
    });
  }

  if (isNewCustomer) {
    return <CustomerFormDialog isOpen onCustomerSelect={open} onClose={() => setNewCustomer(false)} />;
  }
  return (
    <CustomerPickerDialog
      isOpen
      closeOnSelect={false}
      onClose={onClose}
      onConfirm={open}
      onCreateCustomer={() => setNewCustomer(true)}
    />
  );
}
