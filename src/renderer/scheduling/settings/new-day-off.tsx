/*
 * Wraps the fields of a new day off in a modal and takes them from validation to the stored entry.
 * The caller owns the form and the creating call; the save button and the Enter key both lead to
 * `save`. A refused form stops there with a toast, while a stored one refreshes the list and
 * closes the modal.
 */
import type { QueryKey } from '@tanstack/react-query';
import { CalendarOff } from 'lucide-react';
import type { ReactNode, RefObject } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { toast } from '../../shell/ui/toast.ts';

interface NewDayOffProps<Body extends object> {
  title: string;
  subtitle: string;
  /** From `useForm`. */
  form: {
    /**
     * Has to sit on an element around the fields, which is why it is attached to the inner div
     * below.
     */
    ref: RefObject<HTMLDivElement | null>;
    body: Body;
    /**
     * Returns false when the form is refused, after handing over the message to show.
     */
    validate: (onRefused: (message: string) => unknown) => boolean;
  };
  /** The body names its try: see `useSave`. */
  create: (body: Body & { offline_id: string }) => Promise<unknown>;
  success: string;
  fallback: string;
  /** Of the list that it belongs to. */
  queryKey: QueryKey;
  onClose: () => void;
  /** The fields. */
  children: ReactNode;
}

/** Registers a time without service. */
export function NewDayOff<Body extends object>({
  title,
  subtitle,
  form,
  create,
  success,
  fallback,
  queryKey,
  onClose,
  children,
}: NewDayOffProps<Body>) {
  const saving = useSave();
  // `save` is a function declaration and therefore hoisted, so it can be passed before its text.
  // This ref gets a div of its own, since `form.ref` already takes the other one.
  const keys = useEnterInField(save);

  function save() {
    if (!form.validate((message) => toast.error('Erro', message))) return;
    // `once` adds the `offline_id` that `create` demands, so the body must pass through it and not
    // be sent bare.
    void saving.run({
      write: (once) => create(once(form.body)),
      success,
      failure: (error) => toastApiError(toast.error, error, 'Erro', fallback),
      refresh: [queryKey],
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      onClose={onClose}
      size="sm"
      headerIcon={<CalendarOff />}
      title={title}
      subtitle={subtitle}
      onSave={save}
      loading={saving.isSaving}
    >
      <div ref={keys}>
        <div ref={form.ref} className="space-y-4">
          {children}
        </div>
      </div>
    </FormModal>
  );
}
