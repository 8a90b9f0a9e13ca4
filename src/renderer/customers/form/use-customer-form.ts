import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { isAutomotiveSegment } from '../../data/company/segment-wording.ts';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Cliente } from '../cliente-record.ts';
import { clientesKey, criarCliente, editarCliente } from '../clientes.ts';
import { addressList } from './addresses/address-list.ts';
import { checkCustomer, customerFormOf } from './customer-form.ts';
import { dependantList } from './dependants/dependant-list.ts';
import { useCustomerList } from './lists/use-customer-list.ts';
import { vehicleList } from './vehicles/vehicle-list.ts';

/** `onSaved` gets the customer once everything is saved, its lists too. */
export function useCustomerForm(customer: Cliente | null | undefined, onSaved: (saved: Cliente) => void) {
  const queryClient = useQueryClient();
  const hasVehicles = isAutomotiveSegment(useQuery(empresaAtualQuery()).data?.segmento);
  const form = useForm({
    initial: customerFormOf(customer),
    check: checkCustomer,
    steps: CUSTOMER_FORM_TABS.filter(({ id }) => id !== 'veiculos' || hasVehicles),
  });
  const saving = useSave();
  const [storedId, setStoredId] = useState(customer?.id);
  const enderecos = useCustomerList(addressList, storedId);
  const dependentes = useCustomerList(dependantList, storedId);
  const veiculos = useCustomerList(vehicleList, hasVehicles ? storedId : undefined);

  function save() {
    if (!form.validate((message) => toast.error('Erro', message))) return;
    let saved: Cliente | undefined;
    void saving.run({
      async write(once) {
        // An edit sends the name and what was changed. The rest may be out of date by now, the store credit above all.
        saved = await (storedId
          ? form.sendChanges((changes) => editarCliente(storedId, { nome: form.body.nome, ...changes }))
          : criarCliente(once(form.body)));
        if (saved.id) for (const list of [enderecos, dependentes, veiculos]) await list.postPending(saved.id);
        return saved;
      },
      success: storedId
        ? ['Cliente atualizado', 'Cliente atualizado com sucesso']
        : ['Cliente criado', 'Cliente criado com sucesso'],
      failure(error) {
        const title = saved ? 'Cliente criado, mas nem tudo foi salvo' : 'Erro';
        toast.error(title, apiErrorMessage(error, 'Não foi possível salvar o cliente.'));
        if (!saved) return;
        // The customer exists by now, so the next save edits it.
        setStoredId(saved.id);
        form.markSaved();
      },
      refresh: () => queryClient.invalidateQueries({ queryKey: clientesKey }),
      onSaved,
    });
  }

  return { form, isEditing: storedId !== undefined, enderecos, dependentes, veiculos, isSaving: saving.isSaving, save };
}

const CUSTOMER_FORM_TABS = [
  { id: 'basico', label: 'Informações Básicas', fields: ['nome'] },
  { id: 'credito', label: 'Crédito e Limites' },
  { id: 'enderecos', label: 'Endereços' },
  { id: 'dependentes', label: 'Dependentes' },
  { id: 'veiculos', label: 'Veículos' },
] as const;
