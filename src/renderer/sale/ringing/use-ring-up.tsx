import { type ReactNode, useCallback, useLayoutEffect, useRef } from 'react';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { queryClient } from '../../data/query-client.ts';
import { statusCaixaQuery } from '../../sales/caixa.ts';
import { toast } from '../../shell/ui/toast.ts';
import { billedLine, tellLeftOut } from '../billing/left-out.ts';
import type { Article } from '../cart/cart-item-record.ts';
import { changeItems, changeSale, currentSale } from '../current-sale.ts';
import { holdQueue } from '../search/code-queue.ts';
import { inCounterTime } from '../search/look-up-code.ts';
import type { ModalidadeVenda } from '../venda-payload-record.ts';
import { asksForOptions, hasWholesalePrice, unitPriceOf } from './article-price.ts';
import { type ChosenOptions, withArticle } from './new-lines.ts';
import { ProductOptionsDialog } from './product-options-dialog.tsx';
import { SaleModalityDialog } from './sale-modality-dialog.tsx';
import { isInStock } from './stock-limit.ts';
import { useQuestion } from './use-question.ts';

interface RingUpOptions {
  company: Empresa | null | undefined;
  /** The register has accepted an article. */
  onStart: () => void;
}

interface RingUp {
  /** Answers, after whatever it had to ask, whether a line was added. */
  ringUp: (article: Article, quantity?: number) => Promise<boolean>;
  dialogs: ReactNode;
}

/** The way of every article into the cart: retail or wholesale, an open register, its options, its line. */
export function useRingUp(screen: RingUpOptions): RingUp {
  const modality = useQuestion<Article, ModalidadeVenda>();
  const options = useQuestion<Article, ChosenOptions>();
  const offersOptions = screen.company?.componentes_produto_pdv !== false;

  async function add(article: Article, quantity: number): Promise<boolean> {
    if (hasWholesalePrice(article) && !currentSale.get().modalidade) {
      const modalidade = await modality.ask(article);
      if (!modalidade) return false;
      changeSale({ modalidade });
    }
    if (!(await isRegisterOpen())) {
      toast.error('Caixa obrigatório', 'Abra um caixa antes de registrar vendas.');
      return false;
    }
    if (!(await isInStock(screen.company, article, article.peso_kg_final || quantity))) return false;
    screen.onStart();

    const price = unitPriceOf(article, currentSale.get().modalidade);
    const chosen = asksForOptions(article, price, offersOptions) ? await options.ask(article) : undefined;
    if (chosen === null) return false;
    const { modalidade, billed } = currentSale.get();
    changeItems((items) => withArticle(items, { article, quantity, modalidade, options: chosen }, Date.now()));
    if (!billed) tellPartBilled();
    return true;
  }

  // A code that waited in the queue calls the `ringUp` of the moment it was scanned.
  const latestAdd = useRef(add);
  useLayoutEffect(() => {
    latestAdd.current = add;
  });

  // The picker may hand one over while a scanned one is still on its way.
  const lastArticle = useRef<Promise<unknown>>(Promise.resolve());
  const ringUp = useCallback((article: Article, quantity = 1) => {
    const release = holdQueue();
    const added = lastArticle.current
      .then(() => latestAdd.current(article, quantity))
      .finally(() => {
        if (currentSale.get().items.length === 0) changeSale({ modalidade: null });
        release();
      });
    lastArticle.current = added.catch(() => false);
    return added;
  }, []);

  const dialogs = (
    <>
      <SaleModalityDialog
        isOpen={Boolean(modality.subject)}
        value="varejo"
        onChange={modality.answer}
        onClose={modality.dismiss}
      />
      <ProductOptionsDialog
        open={Boolean(options.subject)}
        product={options.subject}
        price={options.subject ? unitPriceOf(options.subject, currentSale.get().modalidade) : 0}
        offersOptions={offersOptions}
        onConfirm={(componentes, extraCentavos) => options.answer({ componentes, extraCentavos })}
        onCancel={options.dismiss}
      />
    </>
  );
  return { ringUp, dialogs };
}

/** A quote that was emptied goes on with the part that was rung up. */
function tellPartBilled(): void {
  const isPart = currentSale.get().items.some(({ productId, quantity }) => {
    const quoted = billedLine(productId);
    return quoted && quantity < quoted.quantity;
  });
  if (isPart) tellLeftOut('com menos deste item', 'o resto');
}

/** Refuses only on a fresh answer: the first scan may be quicker than the status of a register just opened. */
async function isRegisterOpen(): Promise<boolean> {
  const query = statusCaixaQuery();
  if (queryClient.getQueryData(query.queryKey)?.status === 'aberto') return true;
  const caixa = await inCounterTime(queryClient.fetchQuery({ ...query, retry: false })).catch(() => null);
  return caixa?.status === 'aberto';
}
