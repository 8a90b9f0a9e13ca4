/*
 * Creates a contract model or edits an existing one in the same form. The record that was opened
 * goes through `useLatestRecord`, whose current version fills the form and decides between an
 * update and a creation. `checkModel` turns the form's values into the body to send. After a save
 * the caller's list is refreshed through `onSuccess` and the dialog closes through `onClose`.
 */
import { FileText } from 'lucide-react';
import { toastApiError } from '../../data/api-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useLatestRecord } from '../../shell/form/use-latest-record.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { TitledSection } from '../../shell/ui/titled-section.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { CONTRACT_TYPES } from '../contrato-record.ts';
import type { ModeloContrato, ModeloContratoPayload } from '../modelo-contrato-record.ts';
import { atualizarModeloContrato, criarModeloContrato, listarModelosContrato } from '../modelos-contrato.ts';

interface ContractModelFormDialogProps {
  isOpen: boolean;
  /** None for a new one. */
  modelo?: ModeloContrato | null;
  /** The list of models is to be read again. */
  onSuccess: () => void;
  /** Also after a save. */
  onClose: () => void;
}

export function ContractModelFormDialog({ isOpen, ...form }: ContractModelFormDialogProps) {
  // The key remounts the form when another model is opened, so values of the previous one don't
  // remain. A new model has no id and therefore no key.
  return isOpen && <OpenModelForm key={form.modelo?.id} {...form} />;
}

function OpenModelForm({ modelo: opened = null, onSuccess, onClose }: Omit<ContractModelFormDialogProps, 'isOpen'>) {
  // There is no request here for a single model, so the newest version is looked up in the whole
  // list. If the model is no longer in it, the opened one is kept; for a new model this stays
  // null.
  const latest = useLatestRecord(opened, async () => {
    const modelos = await listarModelosContrato();
    return modelos.find(({ id }) => id === opened?.id) ?? opened;
  });
  const modelo = latest.record;
  // The initial values are derived from the latest record, not from the one that was opened, and
  // `followsRecord` ties the form to it.
  const form = useForm({ initial: modelFormOf(modelo), followsRecord: true, check: checkModel });
  const saving = useSave();
  const { ativo } = form.values;

  // An existing model is written through `latest.saveOver`, which hands over the marked body for
  // the update; a new one is posted as it is. The form isn't validated beforehand, as `checkModel`
  // reports no errors. On failure a toast appears and the dialog keeps what was typed.
  function save() {
    void saving.run({
      write: (once) =>
        modelo
          ? latest.saveOver(form.body, (marked) => atualizarModeloContrato(modelo.id, marked))
          : criarModeloContrato(once(form.body)),
      success: [modelo ? 'Modelo atualizado' : 'Modelo criado', 'Os dados do modelo foram salvos.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível salvar o modelo.'),
      refresh: onSuccess,
      onSaved: onClose,
    });
  }

  // The titles and the save button follow `modelo`, so they name the same operation that `save`
  // will carry out. The active button merely flips a form value; nothing is written until the
  // save.
  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<FileText />}
      title={modelo ? 'Editar modelo' : 'Novo modelo'}
      subtitle="Monte a base reutilizável do contrato em um formato simples."
      saveText={modelo ? 'Salvar modelo' : 'Criar modelo'}
      loading={saving.isSaving}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="space-y-6">
        <TitledSection
          title="Dados do modelo"
          description="Essas informações identificam o tipo de contrato que será reutilizado depois."
        >
          <div className="grid gap-4 sm:grid-cols-2">
            <Field label="Nome">
              <TextField placeholder="Ex.: Locação de ternos" {...form.text('nome')} />
            </Field>
            <Field label="Tipo">
              <Select options={CONTRACT_TYPES} {...form.field('tipo')} />
            </Field>
            <Field label="Descrição" className="sm:col-span-2">
              <TextField placeholder="Ex.: Modelo padrão para locação de trajes sociais" {...form.text('descricao')} />
            </Field>
          </div>
        </TitledSection>
        <TitledSection
          title="Texto base do contrato"
          description="Escreva aqui o texto principal que será usado nesse modelo de contrato."
        >
          <Field label="Template">
            <TextArea rows={14} {...form.text('texto_template')} />
          </Field>
        </TitledSection>
        <TitledSection
          title="Modelo ativo"
          description="Quando inativo, ele deixa de aparecer para novos contratos."
          action={
            <Button
              variant={ativo ? 'primary' : 'secondary'}
              aria-pressed={ativo}
              onClick={() => form.change((values) => ({ ativo: !values.ativo }))}
            >
              {ativo ? 'Ativo' : 'Inativo'}
            </Button>
          }
        />
      </div>
    </FormModal>
  );
}

/**
 * Derived from the function below, so a field added there reaches the check as well.
 */
type ModelForm = ReturnType<typeof modelFormOf>;

/**
 * Inputs need strings, so a null description becomes ''. Without a model the form starts empty,
 * with the type `locacao` and switched to active, since `undefined !== false` is true.
 */
function modelFormOf(modelo: ModeloContrato | null | undefined) {
  return {
    nome: modelo?.nome ?? '',
    tipo: modelo?.tipo ?? 'locacao',
    descricao: modelo?.descricao ?? '',
    texto_template: modelo?.texto_template ?? '',
    ativo: modelo?.ativo !== false,
  };
}

/** The server judges the name. */
function checkModel(form: ModelForm): { body: ModeloContratoPayload; errors: object } {
  // Trims the name and the description, and turns an empty description back into null: " Ternos "
  // is sent as "Ternos", and " " as null. The template's text goes out untouched, so its leading
  // and trailing line breaks survive.
  return { body: { ...form, nome: form.nome.trim(), descricao: form.descricao.trim() || null }, errors: {} };
}
