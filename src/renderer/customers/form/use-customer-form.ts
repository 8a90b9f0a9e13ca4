import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { isAutomotiveSegment } from '../../data/company/segment-wording.ts';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { useTypedWork } from '../../shell/typed-work.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Cliente } from '../cliente-record.ts';
import { clientesKey, criarCliente, editarCliente } from '../clientes.ts';
import { addressList } from './addresses/address-list.ts';
import { checkCustomer, customerFormOf } from './customer-form.ts';
import { dependantList } from './dependants/dependant-list.ts';
import { isPending } from './lists/pending-entries.ts';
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
  const entries = [...enderecos.entries, ...dependentes.entries, ...veiculos.entries];
  useTypedWork(
    entries.some(({ id }) => isPending(id)),
    form.ref,
  );

  function save() {
    if (!form.validate((message) => toast.error('Erro', message))) return;
    const deed = storedId ? 'atualizado' : 'criado';
    const tellFailure = (title: string, error: unknown) =>
      toast.error(title, apiErrorMessage(error, 'Não foi possível salvar o cliente.'));
    void saving.run({
      async write(once) {
        // An edit sends the name and what was changed. The rest may be out of date by now, the store credit above all.
        const saved = await (storedId
          ? form.sendChanges((changes) => editarCliente(storedId, { nome: form.body.nome, ...changes }))
          : criarCliente(once(form.body)));
        // The customer is saved whatever becomes of its lists, whose entries are tried again on their own.
        const leftOver = saved.id ? await postLists(saved.id).catch((error: unknown) => ({ error })) : undefined;
        if (leftOver) tellFailure(`Cliente ${deed}, mas nem tudo foi salvo`, leftOver.error);
        else toast.success(`Cliente ${deed}`, `Cliente ${deed} com sucesso`);
        return { saved, isWhole: !leftOver };
      },
      failure: (error) => tellFailure('Erro', error),
      refresh: () => queryClient.invalidateQueries({ queryKey: clientesKey }),
      onSaved({ saved, isWhole }) {
        if (isWhole) return onSaved(saved);
        // The customer exists by now, so the next save edits it.
        setStoredId(saved.id);
        form.markSaved();
      },
    });
  }

  async function postLists(savedId: string): Promise<void> {
    for (const list of [enderecos, dependentes, veiculos]) await list.postPending(savedId);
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
