/** What is to be paid, and by whom. */
export interface AmountDue {
  totalCentavos: number;
  clienteId: string | null;
  /** The customer's store credit. */
  balanceCentavos: number;
}

export const INSUFFICIENT_BALANCE = 'Saldo insuficiente para cobrir o total dessa venda.';
