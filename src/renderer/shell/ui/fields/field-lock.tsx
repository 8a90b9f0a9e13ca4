import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { ignoreLostTyping } from '../../keys/lost-typing.ts';
import { rememberFocus } from '../dialogs/focus-return.ts';

interface FieldLockProps {
  isLocked: boolean;
  children: ReactNode;
}

/** Locks a form while it is saved: what is typed then would be lost. The field that had the focus gets it back. */
export function FieldLock({ isLocked, children }: FieldLockProps) {
  const fields = useRef<HTMLFieldSetElement>(null);
  const focused = useRef<HTMLElement | null>(null);

  useLayoutEffect(() => {
    const { activeElement, body } = document;
    const isInside = isLocked && fields.current?.contains(activeElement);
    // Not left to React: a browser may take the focus from a locked field at once, before it can be remembered here.
    if (fields.current) fields.current.disabled = isLocked;
    // What the form says about a failed save may be in view by now.
    if (!isLocked && activeElement === body) focused.current?.focus({ preventScroll: true });
    focused.current = isInside ? (activeElement as HTMLElement) : null;
    if (focused.current) rememberFocus(focused.current);
    return isLocked ? ignoreLostTyping() : undefined;
  }, [isLocked]);

  return (
    <fieldset ref={fields} role="presentation" className="contents">
      {children}
    </fieldset>
  );
}
