import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { refusesArticles } from '../../shell/keys/marks.ts';
import { dottedText } from '../../shell/ui/fields/dotted-text.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField, type TextFieldProps } from '../../shell/ui/fields/text-field.tsx';

interface OwnerPasswordFieldProps extends Pick<TextFieldProps, 'value' | 'onChange' | 'placeholder' | 'required'> {
  label?: string;
}

/**
 * Typed in front of staff and customers: it can't be shown, and the browser neither fills it in nor saves it. A second try replaces the
 * first, as behind dots nobody sees it grow.
 */
export function OwnerPasswordField({ label = 'Senha do proprietário', required, ...input }: OwnerPasswordFieldProps) {
  return (
    <Field label={label} required={required}>
      <TextField {...refusesArticles} {...dottedText} isTypedAnew {...input} />
    </Field>
  );
}

/** For a form that ends with that password: Enter in its field confirms. The answered ref goes on something inside the dialog. */
export function useConsentKeys(confirm: () => void) {
  return useDialogKeys((event) => {
    const { key, target, repeat } = event;
    if (key !== 'Enter' || !(target instanceof HTMLInputElement) || !('password' in target.dataset)) return false;
    if (repeat) return true;
    confirm();
    target.select();
    return true;
  });
}
