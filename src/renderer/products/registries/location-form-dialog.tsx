/*
 * Shows the modal in which a stock location is created or edited, depending on whether a
 * `localizacao` is handed in. The exported component mounts the inner form while the dialog is
 * open. That form describes its values, checks and save calls to `useRegistryForm` and spreads
 * what comes back over the modal and the two text fields.
 */
import { MapPin } from 'lucide-react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { asks, typedByHand } from '../../shell/keys/marks.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import type { Localizacao } from '../cadastros-record.ts';
import { criarLocalizacao, editarLocalizacao, localizacoesQuery } from '../localizacoes.ts';
import { type RegistryDialogProps, unlessNamed, useRegistryForm } from './use-registry-form.ts';

interface LocationFormDialogProps extends RegistryDialogProps<Localizacao> {
  /**
   * Absent or null means a new location.
   */
  localizacao?: Localizacao | null;
}

export function LocationFormDialog(props: LocationFormDialogProps) {
  // Mounting on opening makes the form start from the record again, and the key restarts it when
  // the record changes while open.
  return props.isOpen && <LocationForm key={props.localizacao?.id} {...props} />;
}

function LocationForm({ localizacao, ...dialog }: LocationFormDialogProps) {
  // The texts start as '' where the record has none, so a null description can be shown in a text
  // area.
  const { form, modal } = useRegistryForm(dialog, {
    id: localizacao?.id,
    initial: { nome: localizacao?.nome ?? '', descricao: localizacao?.descricao ?? '' },
    // A description of blanks alone is stored as null, not as an empty text: '  ' trims to '',
    // which `|| null` replaces. The name gets no such fallback, since it is required.
    check: ({ nome, descricao }) => ({
      body: { nome: nome.trim(), descricao: descricao.trim() || null },
      errors: { nome: unlessNamed(nome, 'Nome da localização é obrigatório') },
    }),
    create: criarLocalizacao,
    edit: editarLocalizacao,
    listKey: localizacoesQuery().queryKey,
    success: ['Sucesso', localizacao ? 'Localização atualizada com sucesso!' : 'Localização criada com sucesso!'],
    failure: { fixed: 'Erro ao criar localização. Tente novamente.' },
  });

  return (
    <FormModal
      {...modal}
      size="sm"
      headerIcon={<MapPin />}
      title={localizacao ? 'Editar Localização' : 'Nova Localização'}
      subtitle={localizacao ? 'Atualize as informações da localização' : 'Adicione uma nova localização ao sistema'}
      saveText={localizacao ? 'Atualizar Localização' : 'Criar Localização'}
    >
      <div {...asks} ref={form.ref} className="space-y-4">
        <Field label="Nome da Localização" required error={form.errors.nome}>
          <TextField {...typedByHand} placeholder="Ex: Estoque Principal" maxLength={30} {...form.text('nome')} />
        </Field>
        <Field label="Descrição (Opcional)">
          <TextArea
            rows={3}
            placeholder="Ex: Localização do estoque principal"
            maxLength={100}
            {...form.text('descricao')}
          />
        </Field>
      </div>
    </FormModal>
  );
}
