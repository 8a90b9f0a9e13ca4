import { useQuery } from '@tanstack/react-query';
import { useDeferredValue, useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { categoriasQuery } from '../../products/categorias.ts';
import { fornecedoresQuery } from '../../products/fornecedores.ts';
import type { Produto } from '../../products/produto-record.ts';
import { CategoryFormDialog } from '../../products/registries/category-form-dialog.tsx';
import { SupplierFormDialog } from '../../products/registries/supplier-form-dialog.tsx';
import { ProductPickerDialog } from '../../sale/picker/product-picker-dialog.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { CountTiles } from '../count-tiles.tsx';
import { ImportOptions } from './import-options.tsx';
import { categoryRegistry, supplierRegistry } from './line-registries.ts';
import { useLineRegistry } from './use-line-registry.ts';
import type { NotaReview } from './use-nota-review.ts';
import { XmlImportItemCard } from './xml-import-item-card.tsx';

/** The review: figures, options and a card for each line, with the dialogs that the cards open. */
export function NotaLines({ review }: { review: NotaReview }) {
  const { items, selectedCount, options, changeLine } = review;
  const categories = useLineRegistry(useQuery(categoriasQuery('produto')), categoryRegistry);
  const suppliers = useLineRegistry(useQuery(fornecedoresQuery()), supplierRegistry);
  const [linkingId, setLinkingId] = useState<string | null>(null);
  // The cards in view come at once; those of a long note follow in the background.
  const drawnCount = useDeferredValue(items.length, 5);
  const knownCount = items.filter(({ produtoExistente }) => produtoExistente).length;
  const arrivedCount = items.filter(({ jaImportado }) => jaImportado).length;

  function link(product: Produto) {
    const line = items.find(({ id }) => id === linkingId);
    if (!line) return;
    void review.link(line, product).catch((error) => toastApiError(toast.error, error));
    toast.success('Produto vinculado', `Produto "${product.nome}" vinculado com sucesso.`);
  }

  return (
    <div inert={review.isSaving} className="space-y-4">
      <CountTiles
        tiles={[
          { label: 'Total de Produtos', count: items.length },
          { label: 'Novos', count: items.length - knownCount, tone: 'success' },
          { label: 'Já Cadastrados', count: knownCount, tone: 'violet' },
          { label: 'Selecionados', count: selectedCount },
        ]}
      />
      {arrivedCount > 0 && (
        <Notice tone="warning">
          {arrivedCount} linha(s) desta nota já entraram no estoque. Marque só as que devem entrar de novo.
        </Notice>
      )}
      <ImportOptions options={options} onChange={review.setOptions} />
      <FailedReadNotice query={categories.query}>Não foi possível carregar as categorias.</FailedReadNotice>
      <FailedReadNotice query={suppliers.query}>Não foi possível carregar os fornecedores.</FailedReadNotice>
      <div className="flex flex-wrap items-center gap-2">
        <div className="mr-auto max-sm:w-full">
          <h3 className="text-base font-semibold">Produtos Encontrados</h3>
          <p className="text-ink-muted">
            {items.length} produto(s) • {selectedCount} selecionado(s)
          </p>
        </div>
        <Button onClick={() => review.selectAll(true)}>Selecionar Todos</Button>
        <Button onClick={() => review.selectAll(false)}>Desmarcar Todos</Button>
      </div>
      <div className="space-y-2">
        {review.preview.slice(0, drawnCount).map(({ line, outcome }) => (
          <XmlImportItemCard
            key={line.id}
            line={line}
            outcome={outcome}
            recalculatesPrice={options.atualizarPreco}
            categories={categories.choices}
            suppliers={suppliers.choices}
            onChange={changeLine}
            onLink={setLinkingId}
          />
        ))}
      </div>
      <CategoryFormDialog {...categories.form} tipo="produto" categoria={categories.edited} />
      <SupplierFormDialog {...suppliers.form} fornecedor={suppliers.edited} />
      <ProductPickerDialog
        isOpen={linkingId !== null}
        skipWeighing
        skipConfirmation
        onProductSelect={link}
        onOpenChange={() => setLinkingId(null)}
      />
    </div>
  );
}
