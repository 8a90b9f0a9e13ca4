import { X } from 'lucide-react';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { removeCustomer } from '../sale-customer.ts';

export function RemoveCustomerButton({ className }: { className?: string }) {
  return (
    <IconButton
      label="Tirar cliente da venda"
      size="sm"
      className={className}
      // The focus stays in the search box, ready for the next scan.
      onMouseDown={(event) => event.preventDefault()}
      onClick={removeCustomer}
    >
      <X />
    </IconButton>
  );
}
