import { Users } from 'lucide-react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { StepTabs } from '../../shell/form/step-tabs.tsx';
import type { Cliente } from '../cliente-record.ts';
import { AddressFields } from './addresses/address-fields.tsx';
import { CustomerBasicDataTab } from './customer-basic-data-tab.tsx';
import { CustomerCreditTab } from './customer-credit-tab.tsx';
import { DependantFields } from './dependants/dependant-fields.tsx';
import { CustomerListTab } from './lists/customer-list-tab.tsx';
import { useCustomerForm } from './use-customer-form.ts';
import { VehicleFields } from './vehicles/vehicle-fields.tsx';

interface CustomerFormDialogProps {
  isOpen: boolean;
  /** Called when the dialog is left, and after a successful save. */
  onClose: () => void;
  /** The one to edit; without it a new customer is registered. */
  customer?: Cliente | null;
  /** Gets the saved customer, just before `onClose`. */
  onCustomerSelect?: (cliente: Cliente) => void;
}

/** Each opening and each customer has a form of its own, which the late answers of another can't reach. */
export function CustomerFormDialog({ isOpen, ...props }: CustomerFormDialogProps) {
  return isOpen && <CustomerForm key={props.customer?.id} {...props} />;
}

function CustomerForm({ customer, onClose, onCustomerSelect }: Omit<CustomerFormDialogProps, 'isOpen'>) {
  const { form, isEditing, isSaving, save, ...lists } = useCustomerForm(customer, (saved) => {
    onCustomerSelect?.(saved);
    onClose();
  });

  return (
    <FormModal
      isOpen
      className="sm:h-144"
      headerIcon={<Users />}
      title={isEditing ? 'Editar Cliente' : 'Novo Cliente'}
      subtitle={isEditing ? 'Atualize as informações do cliente' : 'Cadastre um novo cliente'}
      headerExtra={<StepTabs {...form.stepTabs} />}
      saveText={isEditing ? 'Atualizar Cliente' : 'Criar Cliente'}
      loading={isSaving}
      onSave={save}
      onClose={onClose}
    >
      {/* What is typed during a save would be lost with the closing that ends it. */}
      <div ref={form.ref}>
        {form.step === 'basico' && <CustomerBasicDataTab form={form} />}
        {form.step === 'credito' && <CustomerCreditTab form={form} isEditing={isEditing} />}
        {form.step === 'enderecos' && <CustomerListTab list={lists.enderecos} Fields={AddressFields} />}
        {form.step === 'dependentes' && <CustomerListTab list={lists.dependentes} Fields={DependantFields} />}
        {form.step === 'veiculos' && <CustomerListTab list={lists.veiculos} Fields={VehicleFields} />}
      </div>
    </FormModal>
  );
}
