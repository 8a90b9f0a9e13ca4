import { useState } from 'react';
import { type Cliente, enderecoPrincipal } from '../../../customers/cliente-record.ts';
import { enderecosClienteQuery } from '../../../customers/clientes.ts';
import { queryClient } from '../../../data/query-client.ts';
import { isSameValue } from '../../../shell/form/changed-fields.ts';
import { useLatestTask } from '../../../shell/use-latest-task.ts';
import {
  emptyAddress,
  type ManualOrderAddress,
  type ManualOrderForm,
  registeredAddress,
  withRegisteredCustomer,
} from './manual-order-form.ts';

type ReadState = 'idle' | 'reading' | 'failed';

/** Fills the form from a registered customer and their main address. */
export function useRegisteredCustomer(form: {
  values: ManualOrderForm;
  change: (changes: (values: ManualOrderForm) => Partial<ManualOrderForm>) => void;
}) {
  const [clienteId, setClienteId] = useState('');
  const [addressRead, setAddressRead] = useState<ReadState>('idle');
  const beginTask = useLatestTask();

  function choose(cliente: Cliente) {
    const chosen = withRegisteredCustomer(form.values, cliente);
    form.change(() => chosen);
    setClienteId(cliente.id);
    void fillAddress(cliente.id, addressOf(chosen));
  }

  /** What is typed while the answer is on its way stays. */
  async function fillAddress(id: string, before: ManualOrderAddress) {
    const isCurrent = beginTask();
    setAddressRead('reading');
    try {
      const enderecos = await queryClient.fetchQuery({ ...enderecosClienteQuery(id), staleTime: 0 });
      if (!isCurrent()) return;
      const main = enderecoPrincipal(enderecos);
      if (main) form.change((values) => (isSameValue(addressOf(values), before) ? registeredAddress(main) : {}));
      setAddressRead('idle');
    } catch {
      if (isCurrent()) setAddressRead('failed');
    }
  }

  return { choose, addressRead, readAddressAgain: () => void fillAddress(clienteId, addressOf(form.values)) };
}

export type RegisteredCustomer = ReturnType<typeof useRegisteredCustomer>;

function addressOf(form: ManualOrderForm): ManualOrderAddress {
  const parts = Object.keys(emptyAddress).map((name) => [name, form[name as keyof ManualOrderAddress]]);
  return Object.fromEntries(parts);
}
