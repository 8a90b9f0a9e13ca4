import { type ComponentType, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { focusFirstError } from '../../../shell/form/first-error.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { useIsMounted } from '../../../shell/use-is-mounted.ts';
import type { Entry } from './list-kind.ts';
import type { CustomerList } from './use-customer-list.ts';

export interface EntryFieldsProps<Values> {
  values: Values;
  /** Of the required field, after a save was tried. */
  error: string | null;
  /** A late answer gives a function, which gets the values as they stand by then. */
  onChange: (changes: Partial<Values> | ((values: Values) => Values)) => void;
}

interface EntryFormModalProps<Values> {
  list: CustomerList<Values>;
  /** Absent for a new one. */
  entry?: Entry<Values>;
  Fields: ComponentType<EntryFieldsProps<Values>>;
  onClose: () => void;
}

export function EntryFormModal<Values>({ list, entry, Fields, onClose }: EntryFormModalProps<Values>) {
  const { kind } = list;
  const [values, setValues] = useState(() => kind.valuesOf(entry));
  const [saveTried, setSaveTried] = useState(false);
  const [isSaving, setIsSaving] = useState(false);
  const body = useRef<HTMLDivElement>(null);
  const isOpen = useIsMounted();
  const error = kind.errorOf(values);

  async function save() {
    flushSync(() => setSaveTried(true));
    if (error) {
      toast.error('Erro', error);
      return focusFirstError(body.current);
    }
    setIsSaving(true);
    const saved = await list.save(values, entry?.id);
    setIsSaving(false);
    if (saved && isOpen.current) onClose();
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<kind.Icon />}
      title={`${entry ? 'Editar' : 'Novo'} ${kind.noun}`}
      subtitle={kind.texts.formSubtitle}
      saveText={`${entry ? 'Atualizar' : 'Adicionar'} ${kind.noun}`}
      loading={isSaving}
      onSave={save}
      onClose={onClose}
    >
      <div ref={body} inert={isSaving} className="grid gap-x-5 gap-y-4 sm:grid-cols-2">
        <Fields
          values={values}
          error={saveTried ? error : null}
          onChange={(changes) =>
            setValues((before) => (typeof changes === 'function' ? changes(before) : { ...before, ...changes }))
          }
        />
      </div>
    </FormModal>
  );
}
