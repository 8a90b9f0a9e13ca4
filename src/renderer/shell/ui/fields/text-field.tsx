import type { ComponentProps, ReactNode, WheelEvent } from 'react';
import { classes } from '../classes.ts';
import { type FieldSize, fieldClasses, fieldSizes } from './field-classes.ts';
import { useFieldWiring } from './field-wiring.ts';
import { typedAnew } from './typed-anew.ts';
import { typedAsWhole } from './typed-time.ts';

export interface TextFieldProps extends Omit<ComponentProps<'input'>, 'size'> {
  size?: FieldSize;
  /** Stands at the left inside the field, such as the search's magnifying glass. */
  icon?: ReactNode;
  /** A button at the right inside the field. */
  action?: ReactNode;
  /** Its content is replaced rather than edited, as in every field for a number. Off for codes, documents and telephones. */
  isTypedAnew?: boolean;
}

export function TextField({ size = 'md', icon, action, isTypedAnew, className, ...props }: TextFieldProps) {
  const isReplaced = isTypedAnew ?? isForNumber(props);
  const wired = useFieldWiring(props);
  return (
    <span className="relative block w-full min-w-0">
      {icon && (
        <span className="pointer-events-none absolute inset-y-0 left-3 flex items-center text-ink-muted [&>svg]:size-5">
          {icon}
        </span>
      )}
      <input
        type="text"
        autoComplete="off"
        onWheel={keepNumber}
        data-number={isReplaced && isForNumber(props) ? '' : undefined}
        {...wired}
        {...(isReplaced && typedAnew(props))}
        {...(props.type === 'time' && typedAsWhole(props))}
        className={classes(
          fieldClasses,
          fieldSizes[size],
          Boolean(icon) && 'pl-10',
          Boolean(action) && 'pr-12',
          isReplaced && withoutArrows,
          className,
        )}
      />
      {action && <span className="absolute inset-y-0 right-1 flex items-center">{action}</span>}
    </span>
  );
}

function isForNumber({ type, inputMode }: ComponentProps<'input'>): boolean {
  return type === 'number' || inputMode === 'decimal' || inputMode === 'numeric';
}

/** The browser's little arrows would go on counting: `typedAnew` keeps from them that the mouse button was let go. */
const withoutArrows = '[appearance:textfield] [&::-webkit-inner-spin-button]:hidden';

/** Over a focused number, the wheel would count instead of scrolling. */
function keepNumber({ currentTarget }: WheelEvent<HTMLInputElement>) {
  if (currentTarget.type === 'number') currentTarget.blur();
}
