import '../../src/renderer/data/desktop-start-up.ts';
import { QueryClientProvider } from '@tanstack/react-query';
import { useState } from 'react';
import { createRoot } from 'react-dom/client';
import type { Cliente } from '../../src/renderer/customers/cliente-record.ts';
import { CustomerFormDialog } from '../../src/renderer/customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../../src/renderer/customers/picker/customer-picker-dialog.tsx';
import { queryClient } from '../../src/renderer/data/query-client.ts';
import { useModalKeyboard } from '../../src/renderer/shell/form/modal-keyboard.ts';
import { Toaster } from '../../src/renderer/shell/ui/toaster.tsx';

export { loginWithOfflineFallback } from '../../src/renderer/data/session/login.ts';

/** The names of the customers that the dialogs handed over, in order. */
export const chosen: string[] = [];

/** Hands the form a new copy of its customer, as a refreshed list does. */
export let refreshCustomer = () => {};

export function showCustomerDialogs(): void {
  createRoot(document.body.appendChild(document.createElement('div'))).render(
    <QueryClientProvider client={queryClient}>
      <Toaster />
      <Screen />
    </QueryClientProvider>,
  );
}

function Screen() {
  const [picking, setPicking] = useState(false);
  const [form, setForm] = useState<'new' | 'edit' | null>(null);
  const [customer, setCustomer] = useState<Cliente | null>(null);
  refreshCustomer = () => setCustomer(customer && { ...customer });
  useModalKeyboard();

  function choose(cliente: Cliente) {
    chosen.push(cliente.nome);
    setCustomer(cliente);
    setPicking(false);
  }

  return (
    <>
      <button type="button" onClick={() => setPicking(true)}>
        Escolher
      </button>
      <button type="button" onClick={() => setForm('new')}>
        Registrar
      </button>
      <button type="button" onClick={() => setForm('edit')}>
        Alterar
      </button>
      <CustomerPickerDialog
        isOpen={picking}
        onClose={() => setPicking(false)}
        onClienteSelect={choose}
        onCreateCustomer={() => setForm('new')}
      />
      <CustomerFormDialog
        isOpen={form !== null}
        customer={form === 'edit' ? customer : null}
        onClose={() => setForm(null)}
        onCustomerSelect={choose}
      />
    </>
  );
}
