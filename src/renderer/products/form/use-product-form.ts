import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useForm } from '../../shell/form/use-form.ts';
import { estacoesPreparoQuery } from '../estacoes-preparo.ts';
import type { Produto } from '../produto-record.ts';
import { produtoQuery } from '../produtos.ts';
import { unidadesMedidaQuery } from '../unidades-medida.ts';
import { checkProduct, missingTaxCodes } from './product-check.ts';
import { fillProductForm, PRODUCT_FORM_DEFAULTS } from './product-form.ts';
import { useProductFormAccess } from './product-form-access.ts';
import { offeredSteps, type ProductStepId } from './product-form-steps.ts';

export type ProductForm = ReturnType<typeof useProductForm>;

/** The values of one opening, with all that decides what its steps show. */
export function useProductForm(product: Produto | null) {
  const access = useProductFormAccess();
  const unitsQuery = useQuery(unidadesMedidaQuery());
  const { data: stations = [] } = useQuery(estacoesPreparoQuery(true));
  const { source, isRead } = useProductReadAgain(product);
  const [produtoId, setProdutoId] = useState(product?.id || undefined);

  const withoutCost = !access.maySeeCost || Boolean(source?.custo_oculto);
  const custoOculto = withoutCost && produtoId !== undefined;
  const setting = { custoOculto, isFiscalShown: access.isFiscalShown, unidades: unitsQuery.data ?? [], stations };
  const steps = offeredSteps(access);
  const form = useForm({
    initial: source ? fillProductForm(source, { withoutCost }) : PRODUCT_FORM_DEFAULTS,
    isReady: isRead,
    check: (values) => checkProduct(values, setting),
    steps,
  });

  const [visited, setVisited] = useState<ProductStepId[]>([]);
  if (!visited.includes(form.step)) setVisited([...visited, form.step]);
  const done = steps.filter(({ id, fields }) => fields && visited.includes(id)).map(({ id }) => id);

  return {
    ...form,
    stepTabs: { ...form.stepTabs, passosConcluidos: new Set(done) },
    /** Undefined until the product is stored. */
    produtoId,
    storedType: source?.tipo_produto ?? 'outro',
    /** They are stored with the next save, whatever it changes. */
    missingTaxCodes: source ? missingTaxCodes(source, form.body) : {},
    access,
    custoOculto,
    unitsQuery,
    stations,
    /** From here on the form edits that product, and changes count from what was sent. */
    markSaved(id: string): void {
      setProdutoId(id);
      form.markSaved();
    },
  };
}

/** A list's row may be minutes old. It stands in only when the product can't be read. */
function useProductReadAgain(product: Produto | null) {
  const id = product?.id ?? '';
  const query = useQuery({ ...produtoQuery(id), enabled: id !== '', refetchOnMount: 'always', retry: false });
  return { source: (query.isSuccess && query.data) || product, isRead: id === '' || query.isFetchedAfterMount };
}
