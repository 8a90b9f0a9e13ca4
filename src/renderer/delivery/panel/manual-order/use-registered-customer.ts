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

/** Fills the form from a registered customer and their main address. What is typed while that is read stays. */
export function useRegisteredCustomer(form: {
  values: ManualOrderForm;
  change: (changes: (values: ManualOrderForm) => Partial<ManualOrderForm>) => void;
}) {
  const beginTask = useLatestTask();
  return async (cliente: Cliente) => {
    const isCurrent = beginTask();
    const chosen = withRegisteredCustomer(form.values, cliente);
    form.change(() => chosen);
    // Without an answer the address is typed.
    const enderecos = await queryClient
      .fetchQuery({ ...enderecosClienteQuery(cliente.id), staleTime: 0 })
      .catch(() => []);
    const main = isCurrent() && enderecoPrincipal(enderecos);
    if (main)
      form.change((values) => (isSameValue(addressOf(values), addressOf(chosen)) ? registeredAddress(main) : {}));
  };
}

function addressOf(form: ManualOrderForm): ManualOrderAddress {
  const parts = Object.keys(emptyAddress).map((name) => [name, form[name as keyof ManualOrderAddress]]);
  return Object.fromEntries(parts);
}
