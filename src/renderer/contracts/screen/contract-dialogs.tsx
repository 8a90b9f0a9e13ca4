/*
 * Turns the dialog state held by `useContractDialogs` into the one component that matches its
 * name. Each answer goes back into that state: `open` moves on to another dialog, `edit` first
 * reads a contract for the form, and `leave` closes a dialog only if it is still the current one.
 * A new contract passes through customer, model and form, with the chosen customer carried along
 * inside the state. Nothing is kept here between renders.
 */
import type { Cliente } from '../../customers/cliente-record.ts';
import { CustomerFormDialog } from '../../customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { queryClient } from '../../data/query-client.ts';
import { type ContratoResumo, contractCustomerSnapshot } from '../contrato-record.ts';
import { ContractDetailsDialog } from '../details/contract-details-dialog.tsx';
import { ContractForm } from '../form/contract-form.tsx';
import { ContractDueNoticeSettingsDialog } from '../messages/contract-due-notice-settings-dialog.tsx';
import { ContractWhatsappDialog } from '../messages/contract-whatsapp-dialog.tsx';
import { modelosContratoKey } from '../modelos-contrato.ts';
import { ContractModelFormDialog } from '../models/contract-model-form-dialog.tsx';
import { ContractModelPickerDialog } from '../models/contract-model-picker-dialog.tsx';
import { printContract } from './print-contract.ts';
import { RentalRemovalDialog } from './rental-removal-dialog.tsx';
import type { ContractDialogs as Dialogs } from './use-contract-dialogs.ts';

interface ContractDialogsProps {
  dialogs: Dialogs;
  /**
   * Resolves to true once the rental is gone; false keeps the removal dialog open.
   */
  deleteRental: (contrato: ContratoResumo, withSales: boolean) => Promise<boolean>;
}

/** The page's dialog, whichever is open. */
export function ContractDialogs({ dialogs, deleteRental }: ContractDialogsProps) {
  const { dialog, open, leave, edit } = dialogs;
  // Shared by the picker and the new-customer form, so both ways lead to the model step. Only a
  // snapshot of the customer travels on.
  const writeFor = (cliente: Cliente) => open({ name: 'model', cliente: contractCustomerSnapshot(cliente) });
  switch (dialog?.name) {
    case 'customer':
      return (
        <CustomerPickerDialog
          isOpen
          onConfirm={writeFor}
          onCreateCustomer={() => open({ name: 'newCustomer' })}
          onOpenChange={() => leave('customer')}
        />
      );
    case 'newCustomer':
      return <CustomerFormDialog isOpen onCustomerSelect={writeFor} onClose={() => leave('newCustomer')} />;
    case 'model':
      return (
        <ContractModelPickerDialog
          isOpen
          onSelect={(modelo) => open({ name: 'form', cliente: dialog.cliente, modelo })}
          onClose={() => leave('model')}
        />
      );
    case 'form':
      // Serves two cases. `edit` opens it with `contrato` alone, while the model step opens it
      // with `cliente` and `modelo`; the props of the other case are then undefined.
      return (
        <ContractForm
          isOpen
          contrato={dialog.contrato}
          clienteSelecionado={dialog.cliente}
          modeloSelecionadoInicial={dialog.modelo}
          onClose={() => leave('form')}
        />
      );
    case 'details':
      // Printing reuses the contract that the details hand over, so `printContract` has nothing to
      // read. Editing passes only the id, and the contract is read again before the form shows.
      return (
        <ContractDetailsDialog
          id={dialog.id}
          onEditar={({ id }) => edit(id)}
          onImprimir={(contrato) => printContract(() => contrato)}
          onClose={() => leave('details')}
        />
      );
    case 'whatsapp':
      return <ContractWhatsappDialog contrato={dialog.contrato} onClose={() => leave('whatsapp')} />;
    case 'removal':
      // `leave` runs only when the deletion answers true. After a refused password or a failed
      // deletion the dialog stays, so the user can choose again.
      return (
        <RentalRemovalDialog
          contrato={dialog.contrato}
          onConfirm={async (contrato, withSales) => (await deleteRental(contrato, withSales)) && leave('removal')}
          onClose={() => leave('removal')}
        />
      );
    case 'notices':
      return <ContractDueNoticeSettingsDialog isOpen onClose={() => leave('notices')} />;
    case 'modelForm':
      return (
        <ContractModelFormDialog
          isOpen
          modelo={dialog.modelo}
          onSuccess={() => queryClient.invalidateQueries({ queryKey: modelosContratoKey })}
          onClose={() => leave('modelForm')}
        />
      );
    // Also covers a null `dialog`, for which `dialog?.name` is undefined.
    default:
      return null;
  }
}
