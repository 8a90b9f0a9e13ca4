import { Search } from 'lucide-react';
import { useState } from 'react';
import type { Cliente } from '../customers/cliente-record.ts';
import { CustomerChoiceDialogs, type CustomerChoiceStep } from '../customers/picker/customer-choice-dialogs.tsx';
import { Button } from '../shell/ui/button.tsx';
import { classes } from '../shell/ui/classes.ts';
import { Field } from '../shell/ui/fields/field.tsx';

export interface Guest {
  id: string;
  nome: string;
}

interface GuestFieldProps {
  guest: Guest | null;
  onGuestChange: (guest: Guest) => void;
  required?: boolean;
  autoFocus?: boolean;
}

/** Who a room is for: found among the customers, or registered on the spot. */
export function GuestField({ guest, onGuestChange, required, autoFocus }: GuestFieldProps) {
  const [dialog, setDialog] = useState<CustomerChoiceStep>(null);

  const choose = ({ id, nome_fantasia, nome }: Cliente) => onGuestChange({ id, nome: nome_fantasia || nome });

  return (
    <>
      <Field label="Cliente" required={required}>
        <div className={classes('flex items-center', guest && 'h-10 gap-2 rounded-control bg-canvas pl-3')}>
          {guest && (
            <span className="min-w-0 flex-1 truncate font-medium" title={guest.nome}>
              {guest.nome}
            </span>
          )}
          {/* One button for both: the focus, which returns to it from the search, stays there once a guest is chosen. */}
          <Button
            data-focus={guest ? undefined : true}
            autoFocus={autoFocus}
            icon={!guest && <Search />}
            variant={guest ? 'quiet' : 'secondary'}
            className={guest ? 'text-accent-ink' : 'w-full'}
            onClick={() => setDialog('search')}
          >
            {guest ? 'Trocar' : 'Buscar cliente...'}
          </Button>
        </div>
      </Field>
      <CustomerChoiceDialogs step={dialog} onStepChange={setDialog} onChoose={choose} />
    </>
  );
}
