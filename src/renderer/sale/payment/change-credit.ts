import { carregarCredito, clientesKey } from '../../customers/clientes.ts';
import { mayHaveBeenTaken } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import { newId } from '../../data/new-id.ts';
import { queryClient } from '../../data/query-client.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { PayingCustomer } from './payment-dialog-props.ts';

/**
 * Puts the change of a cash payment on the customer's account. Only after a refusal is the cashier told to hand it out: without an
 * answer it may have been booked, and a server that doesn't know its id would book it again.
 */
export async function loadChangeAsCredit(
  centavos: number,
  { id, nome }: PayingCustomer,
  offline_id = newId(),
): Promise<void> {
  const credit = {
    amount: (centavos / 100).toFixed(2),
    paymentMethod: 'dinheiro',
    description: 'Troco convertido em crédito',
    offline_id,
  };
  const amount = formatCentavos(centavos);
  try {
    await carregarCredito(id, credit);
    void queryClient.invalidateQueries({ queryKey: clientesKey });
  } catch (error) {
    if (!mayHaveBeenTaken(error)) {
      toast.error('O crédito não foi adicionado', `Entregue o troco de ${amount} em dinheiro para ${nome}.`);
      return;
    }
    toast.lastingError(
      `change-credit:${offline_id}`,
      'Crédito do troco sem resposta',
      `${amount} já podem estar na conta de ${nome}. Não entregue o troco em dinheiro antes de conferir o saldo.`,
      { label: 'Tentar de novo', run: () => void loadChangeAsCredit(centavos, { id, nome }, offline_id) },
    );
  }
}
