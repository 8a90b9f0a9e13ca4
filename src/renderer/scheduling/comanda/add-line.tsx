import { Package, ShoppingBasket, WandSparkles } from 'lucide-react';
import { useState } from 'react';
import type { Produto } from '../../products/produto-record.ts';
import type { Servico } from '../../products/servico-record.ts';
import { ServicoSearchModal } from '../../quotes/servico-search-modal.tsx';
import { ProductPickerDialog } from '../../sale/picker/product-picker-dialog.tsx';
import { useScansForPicker } from '../../sale/picker/use-scans-for-picker.ts';
import { unitPriceOf } from '../../sale/ringing/article-price.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { StaffPickerModal } from '../../staff/staff-picker-modal.tsx';
import { lineQuantity } from './billing-rules.ts';
import type { NewLine } from './use-comanda-lines.ts';

type Step = 'servico' | 'produto' | 'question' | 'staff';

/** Finds what is added to a comanda, and who gets the commission for it. */
export function AddLine({ onAdd }: { onAdd: (line: NewLine) => void }) {
  const [step, setStep] = useState<Step | null>(null);
  const [line, setLine] = useState<NewLine | null>(null);
  const productButton = useScansForPicker();
  const closeWhen = (own: Step) => (open: boolean) => !open && setStep((now) => (now === own ? null : now));

  function chooseService({ id, nome, preco }: Servico, quantity: number) {
    setLine({
      tipo_item: 'servico',
      referencia_id: id,
      descricao_snapshot: nome,
      quantidade: lineQuantity(quantity),
      valor_unitario: preco || 0,
      colaborador_id: null,
    });
    setStep('staff');
  }

  function chooseProduct(produto: Produto, quantity: number) {
    setLine({
      tipo_item: 'produto',
      referencia_id: produto.id,
      descricao_snapshot: produto.nome,
      quantidade: lineQuantity(quantity),
      valor_unitario: unitPriceOf(produto, null),
      ...(produto.peso_kg_final > 0 && { peso_kg: produto.peso_kg_final }),
      colaborador_id: null,
    });
    setStep('question');
  }

  function add(colaborador_id: string | null) {
    if (line) onAdd({ ...line, colaborador_id });
    setStep(null);
  }

  return (
    <>
      <div className="grid gap-2 sm:grid-cols-3">
        <Button icon={<WandSparkles />} onClick={() => setStep('servico')} className="max-sm:h-12">
          Serviço
        </Button>
        {/* The first field is a line's quantity, and would take a scanned product's code for one. */}
        <Button
          ref={productButton}
          data-focus
          icon={<ShoppingBasket />}
          onClick={() => setStep('produto')}
          className="max-sm:h-12"
        >
          Produto
        </Button>
        <Button icon={<Package />} disabled className="max-sm:h-12">
          Pacote (Em breve)
        </Button>
      </div>

      <ServicoSearchModal
        isOpen={step === 'servico'}
        onOpenChange={closeWhen('servico')}
        onServicoSelect={chooseService}
      />
      <ProductPickerDialog
        isOpen={step === 'produto'}
        onOpenChange={closeWhen('produto')}
        onProductSelect={chooseProduct}
      />
      <Confirmation
        open={step === 'question'}
        onOpenChange={closeWhen('question')}
        title="Vincular colaborador?"
        description="Deseja vincular este produto a um colaborador para cálculo de comissão?"
      >
        <ConfirmationCancel onClick={() => add(null)}>Não</ConfirmationCancel>
        <ConfirmationAction onClick={() => setStep('staff')}>Sim, selecionar</ConfirmationAction>
      </Confirmation>
      <StaffPickerModal
        isOpen={step === 'staff'}
        onClose={() => closeWhen('staff')(false)}
        onColaboradorSelect={({ id }) => add(id)}
        onSkip={() => add(null)}
      />
    </>
  );
}
