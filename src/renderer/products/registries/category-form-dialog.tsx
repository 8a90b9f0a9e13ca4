/*
 * Shows the modal in which a category is created or edited, depending on whether a `categoria` is
 * handed in. The exported component mounts the inner form while the dialog is open, and that form
 * gives its starting values, checks and save calls to `useRegistryForm`, which returns the field
 * bindings and the props of the modal. For the 'produto' type it also offers a display position.
 * `positionHolder` is asked both by the position field, to mark a taken choice, and by the form's
 * `isBlocked` test, so both must look at the same list of other categories.
 */
import { FolderOpen, TriangleExclamationPoint } from 'lucide-react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { asks, typedByHand } from '../../shell/keys/marks.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { Tooltip } from '../../shell/ui/tooltip.tsx';
import type { Categoria, TipoCategoria } from '../cadastros-record.ts';
import { categoriasKey, criarCategoria, editarCategoria } from '../categorias.ts';
import {
  CATEGORY_POSITION_LABELS,
  CATEGORY_POSITIONS,
  type PlacedCategory,
  positionHolder,
} from './category-positions.ts';
import { type RegistryDialogProps, unlessNamed, useRegistryForm } from './use-registry-form.ts';

interface CategoryFormDialogProps extends RegistryDialogProps<Categoria> {
  /**
   * Absent or null makes the form create a category instead of editing one.
   */
  categoria?: PlacedCategory | null;
  /**
   * Not a field of the form: it goes into the saved body as given, and decides whether the
   * position can be chosen. Left out, it is 'produto'.
   */
  tipo?: TipoCategoria;
  /** The positions of these count as taken. */
  todasCategorias?: readonly PlacedCategory[];
}

export function CategoryFormDialog(props: CategoryFormDialogProps) {
  // Closing unmounts the form, so typed text does not survive until the next opening. The key does
  // the same when another category arrives while the dialog is open.
  return props.isOpen && <CategoryForm key={props.categoria?.id} {...props} />;
}

function CategoryForm({ categoria, tipo = 'produto', todasCategorias = [], ...dialog }: CategoryFormDialogProps) {
  // The edited category is left out, or its own position would count as taken and it could not be
  // saved unchanged. For a new one the id is undefined, so the whole list stays.
  const others = todasCategorias.filter(({ id }) => id !== categoria?.id);
  const { form, modal } = useRegistryForm(dialog, {
    id: categoria?.id,
    initial: { descricao: categoria?.descricao ?? '', ordem_delivery: categoria?.ordem_delivery ?? null },
    // A type without the position field still sends `ordem_delivery`, with the value it started
    // from.
    check: ({ descricao, ordem_delivery }) => ({
      body: { descricao: descricao.trim(), url_imagem: null, tipo, ordem_delivery },
      errors: { descricao: unlessNamed(descricao, 'Nome da categoria é obrigatório') },
    }),
    // Without a position (null) there is no holder, so nothing is blocked.
    isBlocked: ({ ordem_delivery }) => positionHolder(others, ordem_delivery) !== undefined,
    create: criarCategoria,
    edit: editarCategoria,
    listKey: categoriasKey,
    success: ['Sucesso', categoria ? 'Categoria atualizada com sucesso!' : 'Categoria criada com sucesso!'],
    failure: { fixed: 'Erro ao salvar categoria. Tente novamente.' },
  });

  return (
    <FormModal
      {...modal}
      size="sm"
      headerIcon={<FolderOpen />}
      title={categoria ? 'Editar Categoria' : 'Nova Categoria'}
      subtitle={categoria ? 'Atualize as informações da categoria' : 'Adicione uma nova categoria ao sistema'}
      saveText={categoria ? 'Atualizar Categoria' : 'Criar Categoria'}
    >
      <div {...asks} ref={form.ref} className="space-y-4">
        <Field label="Nome da Categoria" required error={form.errors.descricao}>
          <TextField {...typedByHand} placeholder="Ex: Bebidas" maxLength={30} {...form.text('descricao')} />
        </Field>
        {tipo === 'produto' && <PositionField others={others} {...form.field('ordem_delivery')} />}
      </div>
    </FormModal>
  );
}

interface PositionFieldProps {
  /**
   * Must already lack the category being edited.
   */
  others: readonly PlacedCategory[];
  value: number | null;
  onValueChange: (position: number | null) => void;
}

/**
 * The select works with strings, so '' stands for null in both directions. `Number('')` is 0,
 * which `|| null` turns into null. No real choice is lost that way, because positions start at 1.
 */
function PositionField({ others, value, onValueChange }: PositionFieldProps) {
  const holder = positionHolder(others, value);
  // The note names the holder, so taken positions can be told apart in the open list. With
  // position 3 held by "Bebidas", the entry is value '3', label '3° - Terceiro', note 'Bebidas'.
  const positions = CATEGORY_POSITIONS.map((position) => ({
    value: String(position),
    label: CATEGORY_POSITION_LABELS[position] ?? '',
    note: positionHolder(others, position),
  }));

  return (
    <Field
      label={
        <>
          Posição de Exibição <span className="font-normal text-ink-muted">(opcional)</span>
          {holder && <TakenMark holder={holder} />}
        </>
      }
      hint={
        holder ? (
          <span className="font-medium text-warning-ink">
            Posição ocupada por "{holder}". Troque-a antes de salvar.
          </span>
        ) : (
          'Define a ordem de exibição desta categoria (PDV, comanda digital e delivery).'
        )
      }
    >
      <Select
        options={[{ value: '', label: 'Sem posição definida' }, ...positions]}
        value={String(value ?? '')}
        onValueChange={(position) => onValueChange(Number(position) || null)}
        className={holder && 'border-warning bg-warning-soft hover:border-warning'}
      />
    </Field>
  );
}

function TakenMark({ holder }: { holder: string }) {
  const text = (
    <>
      A categoria <strong>"{holder}"</strong> já está nessa posição. Remova-a primeiro para usar essa posição.
    </>
  );
  return (
    <Tooltip delay={0} text={text}>
      <TriangleExclamationPoint className="ml-1.5 inline size-4 align-text-bottom text-warning-ink" />
    </Tooltip>
  );
}
