import { CircleExclamationPoint } from 'lucide-react';
import { type ChangeEvent, type FocusEvent, type KeyboardEvent, useRef, useState } from 'react';
import { REACTION_MS } from '../../keys/paces.ts';
import { FIRST_DAY, holdsIncompleteDate } from './incomplete-date.ts';
import { TextField, type TextFieldProps } from './text-field.tsx';
import { typedDate } from './typed-date.ts';

interface DateFieldProps extends Omit<TextFieldProps, 'type' | 'value' | 'defaultValue' | 'onChange' | 'icon'> {
  /** yyyy-mm-dd, or empty. */
  value: string;
  /** Gets an empty text while the date is incomplete, as it is with a year before 1900. */
  onValueChange: (day: string) => void;
  /** The value is then yyyy-mm-ddThh:mm, on this device's clock. */
  withTime?: boolean;
}

/** The browser reads the year 27 as 0027, and passes through 0002, 0020 and 0202 while 2027 is typed. */
export function DateField({ value, onValueChange, withTime, onBlur, onKeyDown, ...props }: DateFieldProps) {
  const [tooEarly, setTooEarly] = useState('');
  const [wasLeftIncomplete, setLeftIncomplete] = useState(false);
  /** Digits and slashes since the last click or other key. */
  const typedInRow = useRef('');
  const typedAt = useRef(0);
  if (value && (tooEarly || wasLeftIncomplete)) {
    setTooEarly('');
    setLeftIncomplete(false);
  }

  function type({ currentTarget: { value: typed } }: ChangeEvent<HTMLInputElement>) {
    const isComplete = typed >= FIRST_DAY;
    setTooEarly(isComplete ? '' : typed);
    onValueChange(isComplete ? typed : '');
  }

  /** The browser begins with the part that was clicked: a date typed from there would become another, or the old one stay. */
  function pressKey(event: KeyboardEvent<HTMLInputElement>) {
    onKeyDown?.(event);
    // A year that was read and is typed anew: 2012 and 2011 are no 20/12/2011. As a year, 2806 is only passed through.
    const isRead = event.timeStamp - typedAt.current > REACTION_MS;
    const isYear = /^(19|20)/.test(typedInRow.current) && value.startsWith(`${typedInRow.current}-`);
    if (isYear && isRead) typedInRow.current = '';
    typedAt.current = event.timeStamp;
    typedInRow.current = /^[\d/]$/.test(event.key) ? typedInRow.current + event.key : '';
    const date = withTime || !isDayFirst() ? '' : typedDate(typedInRow.current);
    // A year that is begun anew: the month 2, 2027 and a 2 are no 22/02/72.
    const [, year] = /^2((?:19|20)\d\d)[12]$/.exec(typedInRow.current) ?? [];
    if (!date || (year && value.startsWith(year))) return;
    const hasWholeYear = typedInRow.current.endsWith(date.slice(0, 'yyyy'.length));
    typedInRow.current = '';
    // Where it was begun with the day, the browser reads it by itself.
    if (hasWholeYear && event.currentTarget.value.endsWith(date.slice('yyyy'.length))) return;
    event.preventDefault();
    // Firefox keeps a half-typed year to itself, and would go on showing it.
    event.currentTarget.value = '';
    event.currentTarget.value = date;
    onValueChange(date);
  }

  function leave(event: FocusEvent<HTMLInputElement>) {
    typedInRow.current = '';
    setLeftIncomplete(holdsIncompleteDate(event.currentTarget));
    onBlur?.(event);
  }

  return (
    <TextField
      type={withTime ? 'datetime-local' : 'date'}
      max={withTime ? `${LAST_DAY}T23:59` : LAST_DAY}
      {...props}
      {...(wasLeftIncomplete && incompleteMark)}
      value={value || tooEarly}
      onChange={type}
      onKeyDown={pressKey}
      onPointerDown={() => {
        typedInRow.current = '';
      }}
      onBlur={leave}
    />
  );
}

/** The field follows the browser's own language, which `navigator.language` needn't be. */
const isDayFirst = () => Intl.DateTimeFormat().resolvedOptions().locale.startsWith('pt');

/** Without a last day the browser takes years of six digits. */
const LAST_DAY = '9999-12-31';

// Inside the field: a line of text below it would move the button that is being pressed as the field is left.
const incompleteMark = {
  'aria-invalid': true,
  title: 'Data incompleta',
  icon: <CircleExclamationPoint className="text-danger" />,
};
