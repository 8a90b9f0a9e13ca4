import { toast } from '../shell/ui/toast.ts';
import { cancelSale, currentSale } from './current-sale.ts';

/** For "Cancelar", which stands beside "Pagamento" and asks nothing: whoever missed gets the sale back until another has begun. */
export function giveUpSale(): void {
  const sale = currentSale.get();
  cancelSale();
  toast.info('Venda cancelada', undefined, {
    label: 'Desfazer',
    run() {
      if (currentSale.get().items.length === 0) currentSale.set(sale);
      else toast.error('Já há outra venda em andamento', 'Conclua-a e lance os itens de novo.');
    },
  });
}
