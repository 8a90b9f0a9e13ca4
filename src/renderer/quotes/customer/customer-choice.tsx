import { Search, UserPlus, X } from 'lucide-react';
import { useState } from 'react';
import { CustomerChoiceDialogs, type CustomerChoiceStep } from '../../customers/picker/customer-choice-dialogs.tsx';
import { isInField, usePageKeys } from '../../shell/keys/page-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { CustomerFacts } from './customer-facts.tsx';
import { type QuoteCustomer, quoteCustomerOf } from './quote-customer.ts';

interface CustomerChoiceProps {
  cliente: QuoteCustomer | null;
  onChange: (cliente: QuoteCustomer | null) => void;
  /** The tip of the button that registers a customer. */
  newCustomerHint: string;
  /** The page's Enter opens the search while no customer is chosen. */
  opensByEnter?: boolean;
}

/** Who a quote or service order is for: found, or registered on the spot. */
export function CustomerChoice({ cliente, onChange, newCustomerHint, opensByEnter = false }: CustomerChoiceProps) {
  const [dialog, setDialog] = useState<CustomerChoiceStep>(null);

  usePageKeys((event) => {
    if (event.key !== 'Enter' || !opensByEnter || cliente || isInField(event)) return;
    // A focused button is pressed by its Enter.
    if (event.target instanceof Element && event.target.closest('button, a')) return;
    event.preventDefault();
    setDialog('search');
  });

  return (
    <section className="min-w-0">
      <h2 className="mb-1.5 font-medium">
        Cliente<span className="text-danger"> *</span>
      </h2>
      {cliente ? (
        <div className="flex items-start gap-2 rounded-control bg-canvas py-2 pr-2 pl-4">
          <CustomerFacts cliente={cliente} />
          <Button variant="quiet" className="ml-auto" onClick={() => setDialog('search')}>
            Trocar
          </Button>
          <IconButton label="Remover cliente" onClick={() => onChange(null)}>
            <X />
          </IconButton>
        </div>
      ) : (
        <div className="flex gap-2">
          <Button icon={<Search />} className="flex-1 max-md:h-12" onClick={() => setDialog('search')}>
            Buscar cliente
          </Button>
          <Button icon={<UserPlus />} title={newCustomerHint} className="max-md:h-12" onClick={() => setDialog('new')}>
            Novo
          </Button>
        </div>
      )}
      <CustomerChoiceDialogs
        step={dialog}
        onStepChange={setDialog}
        onChoose={(chosen) => onChange(quoteCustomerOf(chosen))}
      />
    </section>
  );
}
