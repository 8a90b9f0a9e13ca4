import { useState } from 'react';
import { newId } from '../../data/new-id.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import type { Once } from '../../shell/form/retry-ids.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { ProductLinks } from '../option-groups/use-product-links.ts';
import { criarProduto, editarProduto } from '../produtos.ts';
import { refreshProducts } from '../refresh-products.ts';
import type { ProductForm } from './use-product-form.ts';

/** Stores the product, then its links to option groups. When only those fail, the next try sends them alone. */
export function useProductSave(form: ProductForm, links: ProductLinks, onSaved: () => void) {
  const { run, isSaving, error } = useSave();
  const [stockChangeId, setStockChangeId] = useState(newId);

  function save() {
    if (!form.validate((message) => toast.error('Campo obrigatório', message))) return;
    const lacksNcm = form.access.isFiscalShown && !form.body.ncm;
    const advice = lacksNcm ? ' Informe o NCM antes de emitir nota fiscal.' : '';
    const done = form.produtoId ? 'Produto atualizado com sucesso!' : `Produto criado com sucesso!${advice}`;
    let failureText = 'Erro ao salvar produto. Tente novamente.';
    void run({
      async write(once) {
        const { id, otherStock } = await storeProduct(form, once, stockChangeId);
        form.markSaved(id);
        setStockChangeId(newId());
        failureText = 'Produto salvo, mas os componentes não foram salvos. Tente novamente.';
        await links.save(id);
        return otherStock;
      },
      success: (otherStock) => ['Sucesso', done + stockNews(otherStock)],
      failure: () => toast.error('Erro', failureText),
      refresh: refreshProducts,
      onSaved,
    });
  }

  return { save, isSaving, error };
}

interface StoredProduct {
  id: string;
  /** What the typed stock has become, where others sold, bought or counted the product meanwhile. */
  otherStock?: number;
}

function stockNews(otherStock: number | undefined): string {
  if (otherStock === undefined) return '';
  return ` O estoque mudou enquanto isso e ficou em ${formatNumberBR(otherStock)}: confira.`;
}

async function storeProduct(
  { produtoId, body, missingTaxCodes, sendChanges }: ProductForm,
  once: Once,
  stockChangeId: string,
): Promise<StoredProduct> {
  if (!produtoId) return criarProduto(once({ ...body, url_imagem: body.url_imagem ?? undefined }));
  return sendChanges(async (typed, read) => {
    const changes = { ...missingTaxCodes, ...typed };
    if (Object.keys(changes).length === 0) return { id: produtoId };
    if (changes.estoque === undefined) return editarProduto(produtoId, changes);
    const ajuste_estoque = { id: stockChangeId, lido: read.estoque ?? 0 };
    const { estoque } = await editarProduto(produtoId, { ...changes, ajuste_estoque });
    return { id: produtoId, ...(estoque !== changes.estoque && { otherStock: estoque }) };
  });
}
