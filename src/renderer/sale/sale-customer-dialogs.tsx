import { useState } from 'react';
import type { Cliente } from '../customers/cliente-record.ts';
import { CustomerFormDialog } from '../customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../customers/picker/customer-picker-dialog.tsx';
import { chooseCustomer } from './sale-customer.ts';

interface SaleCustomerDialogsProps {
  isOpen: boolean;
  onOpenChange: (open: boolean) => void;
  onPick: (cliente: Cliente) => void;
  /** Leaving the form without saving leads back to the picker. */
  keepsPickerUnderForm?: boolean;
}

/** Finds the customer of the sale in progress, or registers a new one. */
export function SaleCustomerDialogs({ isOpen, onOpenChange, onPick, keepsPickerUnderForm }: SaleCustomerDialogsProps) {
  const [isRegistering, setRegistering] = useState(false);
  return (
    <>
      <CustomerPickerDialog
        isOpen={isOpen}
        onOpenChange={onOpenChange}
        onConfirm={onPick}
        onCreateCustomer={() => {
          if (!keepsPickerUnderForm) onOpenChange(false);
          setRegistering(true);
        }}
      />
      <CustomerFormDialog
        isOpen={isRegistering}
        onClose={() => setRegistering(false)}
        onCustomerSelect={(cliente) => {
          chooseCustomer(cliente);
          onOpenChange(false);
        }}
      />
    </>
  );
}
