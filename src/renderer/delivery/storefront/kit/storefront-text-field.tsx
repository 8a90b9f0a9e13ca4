import type { ChangeEvent, ComponentProps } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { takeMasked } from '../../../shell/ui/fields/masked-typing.ts';
import { typedAnew } from '../../../shell/ui/fields/typed-anew.ts';
import { StorefrontField } from './storefront-field.tsx';
import { storefrontFieldClass } from './storefront-field-class.ts';

interface StorefrontTextFieldProps extends Omit<ComponentProps<'input'>, 'id' | 'value' | 'onChange' | 'children'> {
  rotulo: string;
  opcional?: boolean;
  erro?: string;
  dica?: string;
  valor: string;
  onValueChange: (text: string) => void;
  /** For digits that are written with punctuation. */
  mask?: (text: string) => string;
}

export function StorefrontTextField({
  rotulo,
  opcional,
  erro,
  dica,
  valor,
  onValueChange,
  mask,
  className,
  ...input
}: StorefrontTextFieldProps) {
  const type = (event: ChangeEvent<HTMLInputElement>) =>
    onValueChange(mask ? takeMasked(event, valor, mask) : event.currentTarget.value);
  return (
    <StorefrontField rotulo={rotulo} opcional={opcional} erro={erro} dica={dica}>
      {(id, messageId) => (
        <input
          type="text"
          {...input}
          {...(input.inputMode === 'decimal' && typedAnew(input))}
          id={id}
          value={valor}
          onChange={type}
          aria-invalid={erro ? true : undefined}
          aria-describedby={messageId}
          className={classes(storefrontFieldClass(Boolean(erro)), className)}
        />
      )}
    </StorefrontField>
  );
}
