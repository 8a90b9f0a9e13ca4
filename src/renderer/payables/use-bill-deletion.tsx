/*
 * Puts a question between the delete button and the deletion: the caller renders `question`, opens
 * it with `ask`, and its `save` runs only on confirmation.
 */
import { useState } from 'react';
import { type Save, useSave } from '../shell/form/use-save.ts';
import { PayableConfirmDialog } from './payable-confirm-dialog.tsx';

interface BillDeletion {
  title: string;
  description: string;
  save: Save<void>;
}

/** Asks before a bill or a rule is deleted. */
export function useBillDeletion({ title, description, save }: BillDeletion) {
  // Set back to false only by the dialog's `onClose`; `onConfirm` starts the deletion and leaves
  // this as it is.
  const [isAsking, setAsking] = useState(false);
  const deletion = useSave();
  return {
    isDeleting: deletion.isSaving,
    ask: () => setAsking(true),
    question: (
      <PayableConfirmDialog
        isOpen={isAsking}
        title={title}
        description={description}
        confirmText="Excluir"
        variant="destructive"
        isLoading={deletion.isSaving}
        onConfirm={() => deletion.run(save)}
        onClose={() => setAsking(false)}
      />
    ),
  };
}
