import { Search } from 'lucide-react';
import { useState } from 'react';
import type { Cliente } from '../customers/cliente-record.ts';
import { CustomerFormDialog } from '../customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../customers/picker/customer-picker-dialog.tsx';
import { Button } from '../shell/ui/button.tsx';
import { Field } from '../shell/ui/fields/field.tsx';

export interface Guest {
  id: string;
  nome: string;
}

interface GuestFieldProps {
  guest: Guest | null;
  onGuestChange: (guest: Guest) => void;
  required?: boolean;
}

/** Who a room is for: found among the customers, or registered on the spot. */
export function GuestField({ guest, onGuestChange, required }: GuestFieldProps) {
  const [dialog, setDialog] = useState<'search' | 'new' | null>(null);

  function choose({ id, nome_fantasia, nome }: Cliente) {
    onGuestChange({ id, nome: nome_fantasia || nome });
    setDialog(null);
  }

  return (
    <>
      <Field label="Cliente" required={required}>
        {guest ? (
          <div className="flex h-10 items-center gap-2 rounded-control bg-canvas pl-3">
            <span className="min-w-0 flex-1 truncate font-medium" title={guest.nome}>
              {guest.nome}
            </span>
            <Button variant="quiet" className="text-accent-ink" onClick={() => setDialog('search')}>
              Trocar
            </Button>
          </div>
        ) : (
          <Button data-focus icon={<Search />} className="w-full" onClick={() => setDialog('search')}>
            Buscar cliente...
          </Button>
        )}
      </Field>
      <CustomerPickerDialog
        isOpen={dialog === 'search'}
        onOpenChange={(open) => !open && setDialog((shown) => (shown === 'search' ? null : shown))}
        onClienteSelect={choose}
        onCreateCustomer={() => setDialog('new')}
      />
      <CustomerFormDialog isOpen={dialog === 'new'} onClose={() => setDialog(null)} onCustomerSelect={choose} />
    </>
  );
}
