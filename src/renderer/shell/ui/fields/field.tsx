import { CircleExclamationPoint } from 'lucide-react';
import { type ReactNode, useId, useMemo } from 'react';
import { classes } from '../classes.ts';
import { type FieldWiring, FieldWiringContext } from './field-wiring.ts';

interface FieldProps {
  label: ReactNode;
  required?: boolean;
  error?: string | null;
  hint?: ReactNode;
  className?: string;
  /** One text, money or selection field, alone or with its buttons. */
  children: ReactNode;
}

/** Label above, control, then the error or the hint. */
export function Field({ label, required = false, error, hint, className, children }: FieldProps) {
  const id = useId();
  const messageId = `${id}-message`;
  const hasMessage = Boolean(error || hint);
  const wiring = useMemo<FieldWiring>(
    () => ({
      id,
      'aria-describedby': hasMessage ? messageId : undefined,
      'aria-invalid': error ? true : undefined,
      'aria-required': required || undefined,
    }),
    [id, messageId, hasMessage, error, required],
  );

  return (
    <div className={classes('min-w-0', className)}>
      <label htmlFor={id} className="mb-1.5 block text-sm font-medium">
        {label}
        {required && (
          <span aria-hidden="true" className="text-danger">
            {' *'}
          </span>
        )}
      </label>
      <FieldWiringContext value={wiring}>{children}</FieldWiringContext>
      {error ? (
        <p id={messageId} className="mt-1.5 flex items-center gap-1.5 text-xs font-medium text-danger-ink">
          <CircleExclamationPoint className="size-3.5 shrink-0" />
          {error}
        </p>
      ) : (
        hint && (
          <p id={messageId} className="mt-1.5 text-xs text-ink-muted">
            {hint}
          </p>
        )
      )}
    </div>
  );
}
