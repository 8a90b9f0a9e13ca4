/*
 * Joins a select field to the upkeep of the records it offers. A `Registry` says how a row becomes
 * an option and how it is deleted, and the caller's `dialog` function renders the form for
 * creating and editing. Local state holds which of the two dialogs is open, while the chosen value
 * belongs to the caller and changes through `onValueChange`. After a deletion the lists are
 * refreshed, and the field lets go of the record if it was still chosen.
 */
import type { QueryKey, UseQueryResult } from '@tanstack/react-query';
import { Plus, X } from 'lucide-react';
import { type ReactNode, useRef, useState } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { Button } from '../../shell/ui/button.tsx';
import type { Option } from '../../shell/ui/fields/option-keys.ts';
import { Select } from '../../shell/ui/fields/select.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { RecordButtons } from './record-buttons.tsx';
import { refreshRegistry } from './refresh-registry.ts';
import type { RegistryDialogProps } from './use-registry-form.ts';

export interface RegistryFieldProps {
  /** Empty for none. One that the list lacks shows no choice, and stays. */
  value: string;
  onValueChange: (value: string) => void;
  id?: string;
  placeholder?: string;
}

interface RegistrySelectProps<Row> extends RegistryFieldProps {
  list: UseQueryResult<Row[]>;
  registry: Registry<Row>;
  /**
   * Called while a form is open. The record is undefined when a new one is to be created.
   */
  dialog: (props: RegistryDialogProps<Row>, record: Row | undefined) => ReactNode;
  /** Offers the choice alone. */
  locked?: boolean;
}

export interface Registry<Row> {
  /**
   * The option's value is what the field stores, and it need not be the row's id: stations use
   * their `codigo`.
   */
  option: (row: Row) => Option;
  /**
   * Takes the row's id, even where the field stores something else.
   */
  remove: (id: string) => Promise<void>;
  listKey: QueryKey;
  /** The field is never cleared: a record just made is chosen, and the first one takes the place of a deleted one. */
  keepsChoice?: boolean;
  texts: {
    /** As in "Editar Marca". */
    name: string;
    create: string;
    deleteTitle: string;
    deleteQuestion: (name: string) => string;
    deleted: string;
    notDeleted: string;
  };
}

/** Chooses a record of a registry, and creates, edits and deletes records without leaving the form. */
export function RegistrySelect<Row extends { id: string }>({
  list,
  registry,
  dialog,
  locked = false,
  ...field
}: RegistrySelectProps<Row>) {
  const { option, keepsChoice, texts } = registry;
  const rows = list.data ?? [];
  // Undefined while the list loads, or when the stored value is not in it. The value itself is
  // left alone.
  const chosen = rows.find((row) => option(row).value === field.value);
  // Null means closed, an empty object creates, and an object with a record edits it.
  const [editing, setEditing] = useState<{ record?: Row } | null>(null);
  const [doomed, setDoomed] = useState<Row | null>(null);
  const select = useRef<HTMLButtonElement>(null);
  // `remove` waits for the server, and its closure keeps the `field.value` of the render it came
  // from. The ref, written on each render, lets it see a choice made in the meantime.
  const latestValue = useRef(field.value);
  latestValue.current = field.value;
  const deleteRows = useDeletion<Row>({
    remove: ({ id }) => registry.remove(id),
    refresh: () => void refreshRegistry(registry.listKey),
  });

  /** The buttons go with the choice, so the focus is left on the field, which stays. */
  function fromField(act: () => void) {
    select.current?.focus();
    act();
  }

  async function remove(record: Row) {
    const isGone = await deleteRows([record], {
      success: ['Sucesso', texts.deleted],
      failure: ({ error }) => toast.error('Erro', refusalMessage(error, texts.notDeleted)),
    });
    // The field changes only if the deletion went through and the deleted record is still the
    // chosen one. Otherwise a newer choice would be overwritten.
    if (!isGone || latestValue.current !== option(record).value) return;
    // `rows` comes from before the deletion and still contains the record, so it has to be
    // skipped. With rows A, B, C and A deleted, B is chosen; with B deleted, A is. If no other row
    // is left, or the registry does not keep its choice, the field becomes ''.
    const successor = keepsChoice && rows.find(({ id }) => id !== record.id);
    field.onValueChange(successor ? option(successor).value : '');
  }

  function takeSaved(saved: Row) {
    // Only a newly created record is chosen here; saving an edit leaves the field's value as it
    // was.
    if (keepsChoice && !editing?.record) field.onValueChange(option(saved).value);
  }

  // Both actions need a row, so a value that the list lacks gets no buttons.
  const buttons = chosen && !locked && (
    <RecordButtons
      size="sm"
      editLabel={`Editar ${texts.name}`}
      deleteLabel={`Excluir ${texts.name}`}
      onEdit={() => setEditing({ record: chosen })}
      onDelete={() => fromField(() => setDoomed(chosen))}
    />
  );

  // The way to create depends on `keepsChoice`: with it the entry sits inside the select, without
  // it there is a button below. The button that empties the field appears only in the second case,
  // and goes by `field.value`, so it can also remove a value that the list lacks.
  return (
    <div className="space-y-2">
      <div className="flex gap-2">
        <Select
          {...field}
          ref={select}
          placeholder={list.isPending ? 'Carregando...' : field.placeholder}
          options={rows.map(option)}
          actions={buttons ?? null}
          newEntry={keepsChoice && !locked ? { label: texts.create, run: () => setEditing({}) } : undefined}
        />
        {field.value && !keepsChoice && (
          <IconButton
            variant="secondary"
            label={`Remover ${texts.name}`}
            onClick={() => fromField(() => field.onValueChange(''))}
          >
            <X />
          </IconButton>
        )}
      </div>
      <FailedReadNotice query={list}>Não foi possível carregar a lista.</FailedReadNotice>
      {!keepsChoice && !locked && (
        <Button
          size="sm"
          icon={<Plus />}
          className="w-full border-dashed text-ink-muted max-md:h-10"
          onClick={() => setEditing({})}
        >
          {texts.create}
        </Button>
      )}
      {editing && dialog({ isOpen: true, onClose: () => setEditing(null), onSuccess: takeSaved }, editing.record)}
      {doomed && (
        <ConfirmDialog
          variant="destructive"
          title={texts.deleteTitle}
          description={texts.deleteQuestion(option(doomed).label)}
          confirmText="Excluir"
          onConfirm={() => remove(doomed)}
          onClose={() => setDoomed(null)}
        />
      )}
    </div>
  );
}
