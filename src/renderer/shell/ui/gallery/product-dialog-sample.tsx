/*
 * Shows a product form in a modal, with step tabs in its header and a second modal for a new
 * category. Saving goes through useSave, which gives the form its busy state and its error and
 * calls onClose once the write succeeds. The category modal has its own open state, so closing it
 * leaves the product form as it was.
 */
import { Package, Plus, Shapes } from 'lucide-react';
import { useState } from 'react';
import { ConfirmDialog } from '../../confirm-dialog.tsx';
import { FormActionButtons } from '../../form/form-action-buttons.tsx';
import { FormModal } from '../../form/form-modal.tsx';
import { useModalKeyboard } from '../../form/modal-keyboard.ts';
import { StepTabs } from '../../form/step-tabs.tsx';
import { inForm, useSave } from '../../form/use-save.ts';
import { Button } from '../button.tsx';
import { Field } from '../fields/field.tsx';
import { MoneyField } from '../fields/money-field.tsx';
import { Select } from '../fields/select.tsx';
import { TextArea } from '../fields/text-area.tsx';
import { TextField } from '../fields/text-field.tsx';
import { toast } from '../toast.ts';

/**
 * Both dialogs take these props. Neither holds its own open state: they ask to be closed through
 * onClose, and the parent decides.
 */
interface ProductDialogSampleProps {
  open: boolean;
  onClose: () => void;
}

/** A form with steps, and one over it for a new category. Its Enter, Escape and F2 work as at the counter. */
export function ProductDialogSample({ open, onClose }: ProductDialogSampleProps) {
  // Holds the id of a tab in steps below. It moves only the tabs; the fields shown are the same at
  // each step.
  const [step, setStep] = useState('basico');
  // Null until one is chosen. Until then the field shows its error and a save is refused.
  const [category, setCategory] = useState<string | null>(null);
  const [price, setPrice] = useState<number | null>(null);
  const { run, isSaving, error } = useSave();
  // Apart from open, so that the second modal can come and go while the product form stays.
  const [addingCategory, setAddingCategory] = useState(false);
  useModalKeyboard(open);

  // The promise is dropped with void because the outcome comes back through useSave: a throw in
  // write is the failure, and a normal end leads to the success text and onSaved.
  function save() {
    void run({
      async write() {
        // The category is checked only after this wait of 600 ms, as an answer from a server would
        // come. The value is the one from when save was called; a choice made during the wait does
        // not count.
        await new Promise((answered) => setTimeout(answered, 600));
        // While there is an error, the header marks the 'basico' tab, the step this field belongs
        // to.
        if (!category) throw new Error('Não foi possível salvar o produto. Categoria é obrigatória.');
      },
      success: ['Produto criado', 'Produto criado com sucesso'],
      failure: inForm,
      onSaved: onClose,
    });
  }

  return (
    <>
      <FormModal
        isOpen={open}
        onClose={onClose}
        onSave={save}
        onDelete={() => toast.info('Excluir')}
        showDelete
        loading={isSaving}
        error={error}
        saveText="Criar Produto"
        headerIcon={<Package />}
        title="Cadastrar Produto"
        subtitle="Preencha os dados para criar um novo produto"
        headerExtra={
          <StepTabs
            passos={steps}
            passoAtivoId={step}
            onSelecionar={setStep}
            passosComErro={new Set(error ? ['basico'] : [])}
            passosConcluidos={new Set(['precos'])}
          />
        }
      >
        <div className="grid content-start gap-x-5 gap-y-4 md:grid-cols-2">
          <Field label="Nome do Produto" required>
            <TextField placeholder="Ex: Coca-Cola Lata 350ml" />
          </Field>
          <Field label="Código de Barras">
            <TextField inputMode="numeric" isTypedAnew={false} />
          </Field>
          <Field label="Categoria" required error={category ? null : 'Categoria é obrigatória'}>
            <Select
              options={categories}
              value={category}
              onValueChange={setCategory}
              placeholder="Selecione uma categoria..."
            />
          </Field>
          <Field label="Preço">
            <MoneyField value={price} onValueChange={setPrice} />
          </Field>
          <Button icon={<Plus />} onClick={() => setAddingCategory(true)}>
            Nova Categoria
          </Button>
          <Field label="Descrição" className="md:col-span-2">
            <TextArea rows={12} />
          </Field>
        </div>
      </FormModal>
      <CategoryDialogSample open={addingCategory} onClose={() => setAddingCategory(false)} />
    </>
  );
}

/**
 * Stands beside the product form's modal, not among its children. Its own footer replaces the
 * usual one, with a confirmation before the fields are cleared.
 */
function CategoryDialogSample({ open, onClose }: ProductDialogSampleProps) {
  return (
    <FormModal
      isOpen={open}
      onClose={onClose}
      size="md"
      headerIcon={<Shapes />}
      title="Nova Categoria"
      customFooter={
        <>
          <ConfirmDialog
            trigger={<Button>Limpar</Button>}
            title="Limpar os campos"
            description="O que foi digitado será perdido."
            confirmText="Limpar"
            variant="destructive"
            onConfirm={() => toast.info('Campos limpos')}
          />
          <FormActionButtons
            variant="inline"
            onCancel={onClose}
            onSave={() => {
              // Closes first and then tells. Nothing is written, and the options of the product
              // form stay the same.
              onClose();
              toast.success('Categoria criada');
            }}
          />
        </>
      }
    >
      <div className="space-y-4">
        <Field label="Nome" required>
          <TextField />
        </Field>
        <Field label="Descrição">
          <TextField />
        </Field>
      </div>
    </FormModal>
  );
}

/**
 * The ids are matched by text: 'basico' is the starting step and the one marked on error, 'precos'
 * the one shown as done. Renaming one here means changing it there too.
 */
const steps = [
  { id: 'basico', label: 'Informações Básicas' },
  { id: 'precos', label: 'Preços e Estoque' },
  { id: 'adicionais', label: 'Informações Adicionais' },
  { id: 'componentes', label: 'Componentes do Produto' },
  { id: 'fiscais', label: 'Dados Fiscais' },
];

/**
 * Counts from 1, so the values run from 'categoria-1' to 'categoria-40', a list long enough to
 * scroll.
 */
const categories = Array.from({ length: 40 }, (_, index) => ({
  value: `categoria-${index + 1}`,
  label: `Categoria ${index + 1}`,
}));
