import { useState } from 'react';
import { refusalMessage, toastApiError } from '../../data/api-error.ts';
import { formatCentavosText, toCentavos } from '../../data/money.ts';
import { isNetworkFailure } from '../../data/network-failure.ts';
import { loadAllProducts } from '../../products/list/load-all-products.ts';
import { alterarPrecosEmLote, desfazerAlteracaoPrecosEmLote } from '../../products/precos-em-lote.ts';
import type { Produto } from '../../products/produto-record.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import {
  isPricedByOptions,
  overtakenProducts,
  overtakenText,
  type PriceRow,
  type PriceTexts,
  priceRow,
} from './price-change.ts';

export type BulkPrice = ReturnType<typeof useBulkPrice>;

/** All the products that the page's search and filters find. */
export interface WholeSearch {
  total: number;
  /** The selected products are among those answered. */
  carregar: () => Promise<Produto[]>;
}

/** One change of many prices, from the typing to its undoing. Only the selection of the opening counts. */
export function useBulkPrice(selected: readonly Produto[], onAlterado: () => void) {
  const [produtos, setProdutos] = useState(selected);
  const [texts, setTexts] = useState<PriceTexts>(new Map());
  const [isIncluding, setIncluding] = useState(false);
  const [saved, setSaved] = useState<Awaited<ReturnType<typeof alterarPrecosEmLote>> | null>(null);
  const [undone, setUndone] = useState<Awaited<ReturnType<typeof desfazerAlteracaoPrecosEmLote>> | null>(null);
  const [failure, setFailure] = useState('');
  const saving = useSave();

  // Of thousands of rows a key changes one.
  const [lastRows] = useState(() => new WeakMap<Produto, PriceRow>());
  const rows = produtos.map((produto) => {
    const last = lastRows.get(produto);
    if (last && last.text === (texts.get(produto.id) ?? last.text)) return last;
    const row = priceRow(produto, texts);
    lastRows.set(produto, row);
    return row;
  });
  const changed = rows.filter(({ isChanged }) => isChanged);

  async function include({ carregar }: WholeSearch) {
    setIncluding(true);
    try {
      setProdutos(await carregar());
    } catch (error) {
      toastApiError(toast.error, error, 'Não foi possível carregar os produtos');
    }
    setIncluding(false);
  }

  function changeAll(change: (currentCentavos: number) => number) {
    const priced = produtos.filter((produto) => !isPricedByOptions(produto));
    setTexts(new Map(priced.map(({ id, preco }) => [id, formatCentavosText(change(toCentavos(preco)))])));
  }

  function save() {
    setFailure('');
    const itens = changed.map(({ id, newCentavos }) => ({ id, preco_centavos: newCentavos }));
    void saving.run({
      write: async (once) => {
        await demandSamePrices();
        // A retry after a lost answer would find nothing left to change, and so nothing to undo.
        return alterarPrecosEmLote(once({ itens }));
      },
      failure: (error) => setFailure(saveFailureText(error)),
      refresh: onAlterado,
      onSaved: setSaved,
    });
  }

  /** What others have changed since it was listed shows as it is stored, in place of what was typed. */
  async function demandSamePrices() {
    const overtaken = overtakenProducts(changed, await loadAllProducts('', {}));
    if (overtaken.length === 0) return;
    const byId = new Map(overtaken.map((produto) => [produto.id, produto]));
    setProdutos((before) => before.map((produto) => byId.get(produto.id) ?? produto));
    setTexts((before) => new Map([...before].filter(([id]) => !byId.has(id))));
    throw new Overtaken(overtakenText(overtaken));
  }

  function undo(alteracaoId: string) {
    setFailure('');
    void saving.run({
      write: () => desfazerAlteracaoPrecosEmLote(alteracaoId),
      failure: (error) => setFailure(refusalMessage(error, 'Não foi possível desfazer.')),
      refresh: onAlterado,
      onSaved: setUndone,
    });
  }

  return {
    produtos,
    texts,
    type: (id: string, text: string) => setTexts((before) => new Map(before).set(id, text)),
    changeAll,
    changedCount: changed.length,
    hasInvalid: rows.some(({ isValid }) => !isValid),
    include,
    isIncluding,
    save,
    saved,
    undo,
    undone,
    isBusy: saving.isSaving,
    failure,
  };
}

class Overtaken extends Error {}

function saveFailureText(error: unknown): string {
  if (error instanceof Overtaken) return error.message;
  return isNetworkFailure(error)
    ? 'Sem conexão com o servidor. Alterar preços precisa de internet.'
    : refusalMessage(error, 'Não foi possível salvar os preços.');
}
