import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';

/** Marks the button of a field that is filled by picking, and whether it is filled. */
export const pickButton = (isFilled: boolean) => ({ 'data-picker': isFilled ? 'filled' : 'empty' });

const FIELDS = '[data-picker], input:not([type="radio"], [readonly])';

/**
 * Enter leads from field to field, also past a picker's button once something is picked, and confirms on the last one. In a text
 * area it begins a line, and Ctrl+Enter confirms. The answered ref goes on the dialog.
 */
export function useEnterThroughFields(confirm: () => void) {
  return useDialogKeys((event, dialog) => {
    const focused = event.target as HTMLElement;
    if (event.key !== 'Enter' || focused.dataset.picker === 'empty') return false;
    const fields = [...dialog.querySelectorAll<HTMLElement>(FIELDS)].filter((field) => !field.matches(':disabled'));
    const place = fields.indexOf(focused);
    const isSent = event.ctrlKey && focused instanceof HTMLTextAreaElement;
    if (place < 0 && !isSent) return false;
    // A key held down is the one that opened the form.
    if (event.repeat) return true;
    const next = isSent ? undefined : fields[place + 1];
    if (next) next.focus();
    else confirm();
    return true;
  });
}
