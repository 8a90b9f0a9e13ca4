import { useEffect, useMemo } from 'react';
import { toast } from '../../../shell/ui/toast.ts';
import { comboLine, productLine, withLine, withoutLine, withQuantityChanged } from './bag-lines.ts';
import { keepBag } from './kept-bag.ts';
import type { DeliveryBagLine, Storefront, StorefrontBag } from './storefront-state.ts';

const SOME_LEFT_OUT = 'Alguns itens não estão mais disponíveis e ficaram de fora.';

export function useStorefrontBag({ slug, state, read, change, changeCliente, openSheet }: Storefront): StorefrontBag {
  const { sacola } = state;
  useEffect(() => keepBag(slug, sacola), [slug, sacola]);

  return useMemo(() => {
    const changeLines = (changed: (lines: readonly DeliveryBagLine[]) => readonly DeliveryBagLine[]) =>
      change({ sacola: changed(read().sacola) });
    return {
      addProductToBag: (...product) => changeLines((lines) => withLine(lines, productLine(...product))),
      addComboToBag: (...combo) => changeLines((lines) => withLine(lines, comboLine(...combo))),
      orderAgain({ itens, foraDoCardapio }) {
        changeLines((lines) => itens.reduce(withLine, lines));
        change({ etapaSacola: 'carrinho' });
        openSheet('bag');
        toast.success(
          'Itens na sacola',
          foraDoCardapio.length > 0 ? SOME_LEFT_OUT : 'Confira e finalize quando quiser.',
        );
      },
      removeLine: (index) => changeLines((lines) => withoutLine(lines, index)),
      changeQuantity: (index, delta) => changeLines((lines) => withQuantityChanged(lines, index, delta)),
      emptyBag() {
        change({ sacola: [], etapaSacola: 'carrinho', cupomAplicado: null, valorTroco: '', trocoDefinido: false });
        changeCliente({ cupom: '', observacaoPedido: '', formaPagamentoId: '' });
        toast.success('Sacola esvaziada');
      },
    };
  }, [read, change, changeCliente, openSheet]);
}
