import { type ChangeEvent, type ClipboardEvent, type ComponentProps, useLayoutEffect, useRef, useState } from 'react';
import { classes } from '../classes.ts';
import { fieldClasses } from './field-classes.ts';
import { useFieldWiring } from './field-wiring.ts';
import { typedAnew } from './typed-anew.ts';
import { centavosText, pastedCentavos, type TypedAmount, typeAmount } from './typed-centavos.ts';

interface MoneyFieldProps
  extends Omit<ComponentProps<'input'>, 'size' | 'type' | 'value' | 'defaultValue' | 'onChange'> {
  /** Whole centavos; null while the field is empty. */
  value: number | null;
  onValueChange: (centavos: number | null) => void;
  /** `xl` is for the amount that the customer hands over. */
  size?: 'md' | 'lg' | 'xl';
  /** Under a heading that names the currency, or for a quantity in hundredths. */
  withoutSign?: boolean;
}

/** However it is entered, its amount is selected, as after a Tab: digits typed before "0,00" would count a thousandfold. */
export function MoneyField({
  value,
  onValueChange,
  size = 'md',
  withoutSign = false,
  className,
  onPaste,
  onFocus,
  onClick,
  ...props
}: MoneyFieldProps) {
  const wired = useFieldWiring(props);
  const caret = useRef<{ input: HTMLInputElement; fromEnd: number } | null>(null);
  /** The latest typing. It goes on for as long as nothing else has changed the value. */
  const [typed, setTyped] = useState<TypedAmount>({ text: '', centavos: value });

  // The points and the comma move as digits come and go; the caret keeps its place counted from the right.
  useLayoutEffect(() => {
    if (!caret.current) return;
    const { input, fromEnd } = caret.current;
    const position = Math.max(0, input.value.length - fromEnd);
    if (document.activeElement === input) input.setSelectionRange(position, position);
    caret.current = null;
  });

  function type(event: ChangeEvent<HTMLInputElement>) {
    const input = event.currentTarget;
    const text = input.value;
    caret.current = { input, fromEnd: text.length - (input.selectionEnd ?? text.length) };
    const isDeleted = (event.nativeEvent as InputEvent).inputType?.startsWith('delete') ?? false;
    const next = typeAmount(typed.centavos === value ? typed : { text: '', centavos: value }, text, isDeleted);
    setTyped(next);
    if (next.centavos !== value) onValueChange(next.centavos);
  }

  function paste(event: ClipboardEvent<HTMLInputElement>) {
    onPaste?.(event);
    const centavos = pastedCentavos(event.clipboardData.getData('text'));
    if (centavos === null || event.defaultPrevented) return;
    event.preventDefault();
    caret.current = { input: event.currentTarget, fromEnd: 0 };
    onValueChange(centavos);
  }

  return (
    <span className="relative block w-full min-w-0">
      {!withoutSign && (
        <span
          className={classes('pointer-events-none absolute inset-y-0 flex items-center text-ink-faint', signs[size])}
        >
          R$
        </span>
      )}
      <input
        inputMode="numeric"
        autoComplete="off"
        placeholder="0,00"
        data-number=""
        {...wired}
        value={centavosText(value)}
        onChange={type}
        onPaste={paste}
        {...typedAnew({ onFocus, onClick })}
        className={classes(fieldClasses, 'text-right', sizes[size], withoutSign && 'pl-3', className)}
      />
    </span>
  );
}

const signs = { md: 'left-3 text-sm', lg: 'left-4 text-base', xl: 'left-4 text-xl' };

const sizes = {
  md: 'h-10 pr-3 pl-10 text-base md:text-sm',
  lg: 'h-12 pr-4 pl-12 text-base',
  xl: 'h-15 pr-4 pl-14 text-3xl font-semibold',
};
