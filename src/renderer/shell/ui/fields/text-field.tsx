import type { ComponentProps, ReactNode, WheelEvent } from 'react';
import { classes } from '../classes.ts';
import { type FieldSize, fieldClasses, fieldSizes } from './field-classes.ts';
import { useFieldWiring } from './field-wiring.ts';

export interface TextFieldProps extends Omit<ComponentProps<'input'>, 'size'> {
  size?: FieldSize;
  /** Stands at the left inside the field, such as the search's magnifying glass. */
  icon?: ReactNode;
  /** A button at the right inside the field. */
  action?: ReactNode;
}

export function TextField({ size = 'md', icon, action, className, ...props }: TextFieldProps) {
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
        {...wired}
        className={classes(
          fieldClasses,
          fieldSizes[size],
          Boolean(icon) && 'pl-10',
          Boolean(action) && 'pr-12',
          className,
        )}
      />
      {action && <span className="absolute inset-y-0 right-1 flex items-center">{action}</span>}
    </span>
  );
}

/** Over a focused number, the wheel would count instead of scrolling. */
function keepNumber({ currentTarget }: WheelEvent<HTMLInputElement>) {
  if (currentTarget.type === 'number') currentTarget.blur();
}
