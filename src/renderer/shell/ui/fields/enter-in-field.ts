import { useDialogKeys } from '../../keys/dialog-keys.ts';

/**
 * For a short form that Enter sends from any of its fields; in a text area it takes Ctrl+Enter. The answered ref goes on the dialog.
 * A key held down sends nothing: it is the one that opened the form.
 */
export function useEnterInField(send: () => void) {
  return useDialogKeys((event) => {
    if (event.key !== 'Enter') return false;
    const inTextArea = event.target instanceof HTMLTextAreaElement;
    if (inTextArea ? !event.ctrlKey : !(event.target instanceof HTMLInputElement)) return false;
    if (!event.repeat) send();
    return true;
  });
}
