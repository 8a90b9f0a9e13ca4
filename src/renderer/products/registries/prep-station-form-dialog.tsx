/*
 * Shows the modal in which a preparation station is created or edited, depending on whether an
 * `estacao` is handed in. The exported component mounts the inner form while the dialog is open,
 * and the form leaves its state and saving to `useRegistryForm`. The name is the one value it
 * edits.
 */
import { ChefHat } from 'lucide-react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { asks, typedByHand } from '../../shell/keys/marks.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import type { PreparationStation } from '../cadastros-record.ts';
import { criarEstacaoPreparo, editarEstacaoPreparo, estacoesPreparoKey } from '../estacoes-preparo.ts';
import { type RegistryDialogProps, unlessNamed, useRegistryForm } from './use-registry-form.ts';

interface PrepStationFormDialogProps extends RegistryDialogProps<PreparationStation> {
  estacao?: PreparationStation | null;
}

export function PrepStationFormDialog(props: PrepStationFormDialogProps) {
  // Each opening mounts a new form that starts from the given station, and the key does so again
  // if a different station is passed while it is open.
  return props.isOpen && <PrepStationForm key={props.estacao?.id} {...props} />;
}

function PrepStationForm({ estacao, ...dialog }: PrepStationFormDialogProps) {
  const { form, modal } = useRegistryForm(dialog, {
    id: estacao?.id,
    initial: { nome: estacao?.nome ?? '' },
    // The body holds the trimmed name and nothing else. The station's `codigo`, which
    // `PrepStationSelect` uses as its value, is not sent on a rename.
    check: ({ nome }) => ({
      body: { nome: nome.trim() },
      errors: { nome: unlessNamed(nome, 'Nome da estação é obrigatório') },
    }),
    create: criarEstacaoPreparo,
    edit: editarEstacaoPreparo,
    listKey: estacoesPreparoKey,
    success: ['Sucesso', estacao ? 'Estação atualizada com sucesso!' : 'Estação criada com sucesso!'],
    failure: { fallback: 'Erro ao salvar estação. Tente novamente.' },
  });

  return (
    <FormModal
      {...modal}
      size="sm"
      headerIcon={<ChefHat />}
      title={estacao ? 'Editar Estação de Preparo' : 'Nova Estação de Preparo'}
      subtitle={estacao ? 'O código interno não muda ao renomear' : 'Ex: Espetos, Pizzas, Chapa, Sorveteria'}
      saveText={estacao ? 'Atualizar Estação' : 'Criar Estação'}
    >
      <div {...asks} ref={form.ref}>
        <Field label="Nome da Estação" required error={form.errors.nome}>
          <TextField {...typedByHand} placeholder="Ex: Espetos" maxLength={40} {...form.text('nome')} />
        </Field>
      </div>
    </FormModal>
  );
}
