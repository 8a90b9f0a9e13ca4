import type { QueryKey } from '@tanstack/react-query';
import { refusalMessage } from '../../data/api-error.ts';
import { type CheckedForm, useForm } from '../../shell/form/use-form.ts';
import { type Save, useSave } from '../../shell/form/use-save.ts';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { toast } from '../../shell/ui/toast.ts';
import { refreshRegistry } from './refresh-registry.ts';

/** What the dialogs of all registries take beside their record. Without a record they create one. */
export interface RegistryDialogProps<Saved> {
  isOpen: boolean;
  onClose: () => void;
  /** Runs before `onClose`. The registry's lists have been read again by then. */
  onSuccess?: (saved: Saved) => void;
}

interface RegistryForm<Values, Body, Saved> {
  /** Of the record that is edited. */
  id: string | undefined;
  initial: Values;
  check: (values: Values) => CheckedForm<Values, Body>;
  /** True for values that can't be saved, where the form itself says why. */
  isBlocked?: (values: Values) => boolean;
  create: (body: Body) => Promise<Saved>;
  edit: (id: string, changes: Partial<Body>) => Promise<Saved>;
  listKey: QueryKey;
  success: Save<Saved>['success'];
  /** The error toast's text: `fixed`, or the server's reason with a `fallback`. */
  failure: { fixed: string } | { fallback: string };
}

/** One opening of a registry's dialog: `modal` goes on its `FormModal`, `form.ref` on the element around its fields. */
export function useRegistryForm<Values, Body extends object, Saved>(
  { onClose, onSuccess }: RegistryDialogProps<Saved>,
  { id, initial, check, isBlocked, create, edit, listKey, success, failure }: RegistryForm<Values, Body, Saved>,
) {
  const form = useForm({ initial, check });
  const saving = useSave();
  const disabled = isBlocked?.(form.values) ?? false;
  const keysRef = useEnterInField(save);

  function ref(fields: HTMLDivElement | null) {
    form.ref.current = fields;
    keysRef.current = fields;
  }

  function save() {
    if (!form.validate((message) => toast.error('Erro', message)) || disabled) return;
    void saving.run({
      write: (once) => (id ? form.sendChanges((changes) => edit(id, changes)) : create(once(form.body))),
      success,
      failure: (error) =>
        toast.error('Erro', 'fixed' in failure ? failure.fixed : refusalMessage(error, failure.fallback)),
      refresh: () => refreshRegistry(listKey),
      onSaved(saved) {
        onSuccess?.(saved);
        onClose();
      },
    });
  }

  const error = 'fixed' in failure ? saving.error : null;
  return {
    form: { ...form, ref },
    modal: { isOpen: true, loading: saving.isSaving, disabled, error, onSave: save, onClose },
  };
}

/** The error of a name that is required. */
export function unlessNamed(name: string, message: string): string | null {
  return name.trim() ? null : message;
}
