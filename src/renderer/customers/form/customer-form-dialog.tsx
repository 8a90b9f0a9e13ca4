import { Users } from 'lucide-react';
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { focusFirstError } from '../../shell/form/first-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { StepTabs } from '../../shell/form/step-tabs.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import type { Cliente } from '../cliente-record.ts';
import { AddressFields } from './addresses/address-fields.tsx';
import { CustomerBasicDataTab } from './customer-basic-data-tab.tsx';
import { CustomerCreditTab } from './customer-credit-tab.tsx';
import { nameError } from './customer-form.ts';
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
  const form = useCustomerForm(customer);
  const [tab, setTab] = useState<TabId>('basico');
  const [saveTried, setSaveTried] = useState(false);
  const body = useRef<HTMLDivElement>(null);
  const isOpen = useIsMounted();
  const missingName = nameError(form.data);
  const erroNome = saveTried ? missingName : null;

  async function save() {
    setSaveTried(true);
    if (missingName) {
      flushSync(() => setTab('basico'));
      toast.error('Erro', missingName);
      return focusFirstError(body.current);
    }
    const saved = await form.save();
    if (!saved || !isOpen.current) return;
    onCustomerSelect?.(saved);
    onClose();
  }

  return (
    <FormModal
      isOpen
      className="sm:h-144"
      headerIcon={<Users />}
      title={form.isEditing ? 'Editar Cliente' : 'Novo Cliente'}
      subtitle={form.isEditing ? 'Atualize as informações do cliente' : 'Cadastre um novo cliente'}
      headerExtra={
        <StepTabs
          passos={CUSTOMER_FORM_TABS.filter(({ id }) => id !== 'veiculos' || form.hasVehicles)}
          passoAtivoId={tab}
          passosComErro={new Set<TabId>(erroNome ? ['basico'] : [])}
          onSelecionar={setTab}
        />
      }
      saveText={form.isEditing ? 'Atualizar Cliente' : 'Criar Cliente'}
      loading={form.isSaving}
      onSave={save}
      onClose={onClose}
    >
      {/* What is typed during a save would be lost with the closing that ends it. */}
      <div ref={body} inert={form.isSaving}>
        {tab === 'basico' && (
          <CustomerBasicDataTab
            formData={form.data}
            erroNome={erroNome}
            onChange={form.change}
            onCompanyFound={form.fillCompany}
          />
        )}
        {tab === 'credito' && (
          <CustomerCreditTab formData={form.data} isEditing={form.isEditing} onChange={form.change} />
        )}
        {tab === 'enderecos' && <CustomerListTab list={form.enderecos} Fields={AddressFields} />}
        {tab === 'dependentes' && <CustomerListTab list={form.dependentes} Fields={DependantFields} />}
        {tab === 'veiculos' && <CustomerListTab list={form.veiculos} Fields={VehicleFields} />}
      </div>
    </FormModal>
  );
}

type TabId = (typeof CUSTOMER_FORM_TABS)[number]['id'];

const CUSTOMER_FORM_TABS = [
  { id: 'basico', label: 'Informações Básicas' },
  { id: 'credito', label: 'Crédito e Limites' },
  { id: 'enderecos', label: 'Endereços' },
  { id: 'dependentes', label: 'Dependentes' },
  { id: 'veiculos', label: 'Veículos' },
] as const;
