import { useUndoneScans } from '../../sale/register/ignored-scans.ts';
import { tellRefusedScan } from '../../sale/search/stray-scans.ts';
import { useDialogKeys } from '../../shell/ui/dialogs/dialog-keys.ts';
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
      <TextField {...dottedText} isTypedAnew {...input} />
    </Field>
  );
}

/**
 * The keys of a form that ends with that password: Enter in its field confirms. An article scanned over the form confirms
 * nothing, and its digits are taken out again. The answered ref goes on something inside the dialog.
 */
export function useConsentKeys<Values>(
  { values, change }: { values: Values; change: (values: Values) => void },
  confirm: () => void,
) {
  const isScan = useUndoneScans(() => () => {
    change(values);
    tellRefusedScan();
  });
  return useDialogKeys((event) => {
    if (isScan(event)) return true;
    const { key, target, repeat } = event;
    if (key !== 'Enter' || !(target instanceof HTMLInputElement) || !('password' in target.dataset)) return false;
    if (repeat) return true;
    confirm();
    target.select();
    return true;
  });
}
