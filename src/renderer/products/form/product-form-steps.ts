import type { FormStep } from '../../shell/form/use-form.ts';
import type { ProductFormState } from './product-form.ts';
import type { ProductFormAccess } from './product-form-access.ts';

export type ProductStepId = 'basico' | 'precos' | 'adicionais' | 'canais' | 'componentes' | 'fiscal';

export type ProductFormStep = FormStep<ProductFormState, ProductStepId>;

export function offeredSteps(access: ProductFormAccess): ProductFormStep[] {
  return PRODUCT_FORM_STEPS.filter(({ id }) => {
    if (id === 'canais') return access.hasDeliveryAccess || access.hasComandasAccess;
    return id !== 'fiscal' || access.isFiscalShown;
  });
}

const PRODUCT_FORM_STEPS: ProductFormStep[] = [
  { id: 'basico', label: 'Informações Básicas', fields: ['nome', 'categoria_id'] },
  { id: 'precos', label: 'Preços e Estoque', fields: ['custo', 'preco'] },
  { id: 'adicionais', label: 'Informações Adicionais' },
  { id: 'canais', label: 'Delivery e Comanda Digital' },
  { id: 'componentes', label: 'Componentes do Produto' },
  { id: 'fiscal', label: 'Dados Fiscais', fields: ['ncm'] },
];
