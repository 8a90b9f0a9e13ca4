import { Tag } from 'lucide-react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { asks, typedByHand } from '../../shell/keys/marks.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import type { Marca } from '../cadastros-record.ts';
import { criarMarca, editarMarca, marcasQuery } from '../marcas.ts';
import { type RegistryDialogProps, unlessNamed, useRegistryForm } from './use-registry-form.ts';

interface BrandFormDialogProps extends RegistryDialogProps<Marca> {
  marca?: Marca | null;
}

export function BrandFormDialog(props: BrandFormDialogProps) {
  return props.isOpen && <BrandForm key={props.marca?.id} {...props} />;
}

function BrandForm({ marca, ...dialog }: BrandFormDialogProps) {
  const { form, modal } = useRegistryForm(dialog, {
    id: marca?.id,
    initial: { descricao: marca?.descricao ?? '' },
    check: ({ descricao }) => ({
      body: { descricao: descricao.trim() },
      errors: { descricao: unlessNamed(descricao, 'Nome da marca é obrigatório') },
    }),
    create: criarMarca,
    edit: editarMarca,
    listKey: marcasQuery().queryKey,
    success: ['Sucesso', marca ? 'Marca atualizada com sucesso!' : 'Marca criada com sucesso!'],
    failure: { fixed: 'Erro ao salvar marca. Tente novamente.' },
  });

  return (
    <FormModal
      {...modal}
      size="sm"
      headerIcon={<Tag />}
      title={marca ? 'Editar Marca' : 'Nova Marca'}
      subtitle={marca ? 'Atualize as informações da marca' : 'Adicione uma nova marca ao sistema'}
      saveText={marca ? 'Atualizar Marca' : 'Criar Marca'}
    >
      <div {...asks} ref={form.ref}>
        <Field label="Nome da Marca" required error={form.errors.descricao}>
          <TextField {...typedByHand} placeholder="Ex: Coca-Cola" maxLength={50} {...form.text('descricao')} />
        </Field>
      </div>
    </FormModal>
  );
}
