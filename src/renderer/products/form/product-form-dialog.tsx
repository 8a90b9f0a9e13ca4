import { Package } from 'lucide-react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useModalKeyboard } from '../../shell/form/modal-keyboard.ts';
import { StepTabs } from '../../shell/form/step-tabs.tsx';
import { useTypedWork } from '../../shell/typed-work.ts';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { isTouchScreen } from '../../shell/ui/touch-screen.ts';
import { ProductComponentsStep } from '../option-groups/product-components-step.tsx';
import { useProductLinks } from '../option-groups/use-product-links.ts';
import type { Produto } from '../produto-record.ts';
import { useProductPictures } from './pictures/use-product-pictures.ts';
import { ProductAdditionalInfoStep } from './steps/additional-info-step.tsx';
import { ProductBasicInfoStep } from './steps/basic-info-step.tsx';
import { ProductChannelsStep } from './steps/channels-step.tsx';
import { ProductFiscalStep } from './steps/fiscal-step.tsx';
import { ProductPricesStockStep } from './steps/prices-stock-step.tsx';
import { useCodeGenerators } from './use-code-generators.ts';
import { useProductForm } from './use-product-form.ts';
import { useProductSave } from './use-product-save.ts';

interface ProductFormDialogProps {
  isOpen: boolean;
  /** Also after a save. */
  onClose: () => void;
  /** The one to edit, or a `productCopy` to start a new one from. */
  product?: Produto | null;
}

export function ProductFormDialog({ isOpen, onClose, product = null }: ProductFormDialogProps) {
  return isOpen && <OpenProductForm key={product?.id} product={product} onClose={onClose} />;
}

function OpenProductForm({ product, onClose }: { product: Produto | null; onClose: () => void }) {
  const form = useProductForm(product);
  const links = useProductLinks(product?.id);
  const pictures = useProductPictures(form);
  const codes = useCodeGenerators(form);
  const saving = useProductSave(form, links, onClose);
  const isStored = form.produtoId !== undefined;
  useModalKeyboard();
  useTypedWork(links.isChanged, form.ref);

  function save() {
    if (pictures.isUploadingMain) toast.error('Aguarde', 'A imagem ainda está sendo enviada.');
    else saving.save();
  }

  const stepViews = {
    basico: <ProductBasicInfoStep form={form} codes={codes} isSaving={saving.isSaving} />,
    precos: <ProductPricesStockStep form={form} />,
    adicionais: <ProductAdditionalInfoStep form={form} pictures={pictures} />,
    canais: <ProductChannelsStep form={form} />,
    componentes: <ProductComponentsStep links={links} />,
    fiscal: <ProductFiscalStep form={form} />,
  };

  return (
    <FormModal
      isOpen
      // One height for all steps, or their pills would move under the pointer.
      className="sm:h-200 sm:max-w-6xl"
      headerIcon={<Package />}
      title={isStored ? 'Editar Produto' : 'Cadastrar Produto'}
      subtitle={isStored ? 'Atualize as informações do produto' : 'Preencha os dados para criar um novo produto'}
      headerExtra={form.isReady && <StepTabs {...form.stepTabs} />}
      saveText={isStored ? 'Atualizar Produto' : 'Criar Produto'}
      loading={saving.isSaving}
      disabled={!form.isReady || codes.isGenerating('codigo_barras')}
      error={saving.error}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref}>
        {form.isReady ? (
          <div key={form.step} ref={enterStep} data-entered={links.isChanged || undefined} className="scroll-mt-96">
            {stepViews[form.step]}
          </div>
        ) : (
          <FormSkeleton />
        )}
      </div>
    </FormModal>
  );
}

/** A step shows from its top, ready for typing; on a touch screen the keyboard would cover it. */
function enterStep(step: HTMLElement | null): void {
  step?.scrollIntoView({ block: 'start' });
  if (!isTouchScreen()) step?.querySelector<HTMLElement>(':is(input, textarea, button):enabled')?.focus();
}

function FormSkeleton() {
  return (
    <div role="status" aria-label="Carregando" className="grid animate-pulse gap-x-5 gap-y-4 md:grid-cols-2">
      <SkeletonBlock className="col-span-full mb-4 h-10 rounded-full" />
      {repeat(8, (index) => (
        <div key={index} className="space-y-2">
          <SkeletonBlock className="h-4 w-32" />
          <SkeletonBlock className="h-10" />
        </div>
      ))}
    </div>
  );
}
