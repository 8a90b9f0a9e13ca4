import { useState } from 'react';
import type { CreditReceiptData } from '../../printing/receipts/credit-receipt.ts';
import type { Cliente } from '../cliente-record.ts';
import { CreditFormDialog } from './credit-form-dialog.tsx';
import { CreditLoadedDialog } from './credit-loaded-dialog.tsx';

/** Loads or withdraws store credit; a load ends with its receipt. Open while it is mounted. */
export function CustomerCreditDialog({ customer, onClose }: { customer: Cliente; onClose: () => void }) {
  const [receipt, setReceipt] = useState<CreditReceiptData | null>(null);
  return receipt ? (
    <CreditLoadedDialog customer={customer} receipt={receipt} onClose={onClose} />
  ) : (
    <CreditFormDialog customer={customer} onLoaded={setReceipt} onClose={onClose} />
  );
}
