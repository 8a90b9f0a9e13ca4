import { Layers } from 'lucide-react';
import { RadioGroup } from 'radix-ui';
import { apiErrorMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { GrupoComponentes, TipoCalculoComponentes } from '../grupo-componentes-record.ts';
import { criarGrupoComponentes, editarGrupoComponentes, gruposComponentesQuery } from '../grupos-componentes.ts';
import { refreshProducts } from '../refresh-products.ts';
import type { RegistryDialogProps } from '../registries/use-registry-form.ts';
import { checkGroup, groupFormOf, withGroupChanges } from './group-form.ts';
import { OptionRows } from './option-rows.tsx';

interface ComponentGroupFormDialogProps extends RegistryDialogProps<GrupoComponentes> {
  grupo?: GrupoComponentes | null;
}

export function ComponentGroupFormDialog(props: ComponentGroupFormDialogProps) {
  return props.isOpen && <ComponentGroupForm key={props.grupo?.id} {...props} />;
}

function ComponentGroupForm({ grupo, onClose, onSuccess }: ComponentGroupFormDialogProps) {
  const form = useForm({ initial: groupFormOf(grupo), check: checkGroup });
  const saving = useSave();

  function save() {
    if (!form.validate((message) => toast.error('Erro', message))) return;
    void saving.run({
      write: (once) =>
        (grupo
          ? editarGrupoComponentes(grupo.id, (stored) => withGroupChanges(stored, grupo, form.body))
          : criarGrupoComponentes(once(form.body))
        ).then(putInList),
      success: ['Sucesso', grupo ? 'Grupo atualizado com sucesso!' : 'Grupo criado com sucesso!'],
      failure: (error) => toast.error('Erro', apiErrorMessage(error, 'Não foi possível salvar o grupo.')),
      refresh: refreshProducts,
      onSaved(saved) {
        onSuccess?.(saved);
        onClose();
      },
    });
  }

  return (
    <FormModal
      isOpen
      headerIcon={<Layers />}
      title={grupo ? 'Editar Grupo de Componentes' : 'Novo Grupo de Componentes'}
      subtitle="Monte um grupo reutilizavel para o delivery"
      saveText={grupo ? 'Salvar Grupo' : 'Criar Grupo'}
      loading={saving.isSaving}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="space-y-4">
        <Field label="Nome do grupo" error={form.errors.nome}>
          <TextField placeholder="Ex: Complementos" {...form.text('nome')} />
        </Field>
        <CalculationCards {...form.field('tipo_calculo')} />
        <OptionRows error={form.errors.rows} {...form.field('rows')} />
      </div>
    </FormModal>
  );
}

/** Opened again before the list is back, the form would start from the old options and save them. */
function putInList(saved: GrupoComponentes): GrupoComponentes {
  queryClient.setQueryData(
    gruposComponentesQuery().queryKey,
    (grupos) =>
      grupos &&
      [...grupos.filter(({ id }) => id !== saved.id), saved].sort((a, b) => a.nome.localeCompare(b.nome, 'pt-BR')),
  );
  return saved;
}

interface CalculationCardsProps {
  value: TipoCalculoComponentes;
  onValueChange: (value: TipoCalculoComponentes) => void;
}

function CalculationCards({ value, onValueChange }: CalculationCardsProps) {
  return (
    <div>
      <p className="font-medium">Cálculo do preço</p>
      <p className="text-xs text-ink-muted">Como o valor é calculado quando o cliente seleciona mais de uma opção</p>
      <RadioGroup.Root
        aria-label="Cálculo do preço"
        value={value}
        onValueChange={onValueChange}
        className="mt-2 grid gap-2 md:grid-cols-3"
      >
        {calculations.map(([tipo, label, text]) => (
          <RadioGroup.Item
            key={tipo}
            value={tipo}
            className="group flex items-start gap-2.5 rounded-card border border-line-strong p-3 text-left hover:border-edge aria-checked:border-accent aria-checked:bg-accent-soft"
          >
            <span className="mt-px size-4.5 shrink-0 rounded-full border border-edge bg-surface group-aria-checked:border-5 group-aria-checked:border-accent" />
            <span>
              <span className="block font-medium">{label}</span>
              <span className="block text-xs text-ink-muted">{text}</span>
            </span>
          </RadioGroup.Item>
        ))}
      </RadioGroup.Root>
    </div>
  );
}

const calculations = [
  ['soma', 'Soma', 'Soma o preço de todas as opções selecionadas'],
  ['media', 'Média', 'Faz a média dos preços das opções selecionadas'],
  ['maior', 'Maior', 'Cobra o maior preço entre as opções selecionadas'],
] as const;
