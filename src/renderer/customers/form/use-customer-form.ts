import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { isAutomotiveSegment } from '../../data/company/segment-wording.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type Cliente, clienteChanges } from '../cliente-record.ts';
import { clientesKey, criarCliente, editarCliente } from '../clientes.ts';
import type { RegisteredCompany } from '../lookup-cnpj.ts';
import { addressList } from './addresses/address-list.ts';
import { type CustomerFormData, customerBody, customerFormOf, withCompany } from './customer-form.ts';
import { dependantList } from './dependants/dependant-list.ts';
import { useCustomerList } from './lists/use-customer-list.ts';
import { vehicleList } from './vehicles/vehicle-list.ts';

/** Reads the customer once: a refreshed copy must not wipe what was typed. */
export function useCustomerForm(customer?: Cliente | null) {
  const queryClient = useQueryClient();
  const [data, setData] = useState(() => customerFormOf(customer));
  const [stored, setStored] = useState(customer ? { id: customer.id, data } : null);
  const [isSaving, setIsSaving] = useState(false);

  const hasVehicles = isAutomotiveSegment(useQuery(empresaAtualQuery()).data?.segmento);
  const enderecos = useCustomerList(addressList, stored?.id);
  const dependentes = useCustomerList(dependantList, stored?.id);
  const veiculos = useCustomerList(vehicleList, hasVehicles ? stored?.id : undefined);

  /** Answers the customer once everything is saved; a failure has been told by then. */
  async function save(): Promise<Cliente | null> {
    const refreshCustomers = () => queryClient.invalidateQueries({ queryKey: clientesKey });
    let saved: Cliente | undefined;
    setIsSaving(true);
    try {
      saved = await saveOwnFields();
      if (saved.id) for (const list of [enderecos, dependentes, veiculos]) await list.postPending(saved.id);
      if (stored) toast.success('Cliente atualizado', 'Cliente atualizado com sucesso');
      else toast.success('Cliente criado', 'Cliente criado com sucesso');
      await refreshCustomers();
      return saved;
    } catch (error) {
      const title = saved ? 'Cliente criado, mas nem tudo foi salvo' : 'Erro';
      toast.error(title, apiErrorMessage(error, 'Não foi possível salvar o cliente.'));
      if (saved) {
        // The customer exists by now, so the next save edits it.
        setStored({ id: saved.id, data });
        refreshCustomers();
      }
      return null;
    } finally {
      setIsSaving(false);
    }
  }

  function saveOwnFields(): Promise<Cliente> {
    const body = customerBody(data);
    return stored ? editarCliente(stored.id, clienteChanges(customerBody(stored.data), body)) : criarCliente(body);
  }

  return {
    data,
    change: (changes: Partial<CustomerFormData>) => setData((before) => ({ ...before, ...changes })),
    fillCompany: (company: RegisteredCompany) => setData((before) => withCompany(before, company)),
    isEditing: stored !== null,
    hasVehicles,
    enderecos,
    dependentes,
    veiculos,
    isSaving,
    save,
  };
}
