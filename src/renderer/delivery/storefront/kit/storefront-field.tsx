import { type ReactNode, useId } from 'react';
import { classes } from '../../../shell/ui/classes.ts';

interface StorefrontFieldProps {
  rotulo: string;
  opcional?: boolean;
  erro?: string;
  dica?: string;
  /** Draws the field. The second id is that of the message below it, when there is one. */
  children: (id: string, messageId: string | undefined) => ReactNode;
}

/** Label above, field, then the error or the hint. */
export function StorefrontField({ rotulo, opcional = false, erro, dica, children }: StorefrontFieldProps) {
  const id = useId();
  const message = erro || dica;
  const messageId = message ? `${id}-msg` : undefined;
  return (
    <div className="min-w-0">
      <label htmlFor={id} className="mb-1.5 block text-sm font-medium">
        {rotulo}
        {opcional && <span className="font-normal text-ink-faint"> (opcional)</span>}
      </label>
      {children(id, messageId)}
      {message && (
        <p
          id={messageId}
          className={classes('mt-1.5 text-xs', erro ? 'font-medium text-danger-ink' : 'text-ink-muted')}
        >
          {message}
        </p>
      )}
    </div>
  );
}
