import { toast } from '../shell/ui/toast.ts';
import { cancelSale, currentSale } from './current-sale.ts';
import { forgetCode, queuedCodes, queueKeptCode } from './search/code-queue.ts';

/**
 * For "Cancelar", which stands beside "Pagamento" and asks nothing: whoever missed gets the sale back until another has begun. The
 * codes that still wait for their product go with it, or the next customer would pay for them.
 */
export function giveUpSale(): void {
  const sale = currentSale.get();
  const codes = queuedCodes.get();
  for (const code of codes) forgetCode(code);
  cancelSale();
  offer = toast.info('Venda cancelada', undefined, {
    label: 'Desfazer',
    run() {
      if (currentSale.get().items.length > 0 || queuedCodes.get().length > 0) {
        toast.error('Já há outra venda em andamento', 'Conclua-a e lance os itens de novo.');
        return;
      }
      currentSale.set(sale);
      for (const code of codes) queueKeptCode(code);
    },
  });
}

/** Away from the counter nothing keeps a sale that comes back. */
export function endUndo(): void {
  if (offer !== null) toast.dismiss(offer);
}

let offer: string | number | null = null;
