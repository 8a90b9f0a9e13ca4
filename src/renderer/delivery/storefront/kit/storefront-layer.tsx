import {
  type ComponentProps,
  createContext,
  type PointerEvent,
  type ReactNode,
  use,
  useEffect,
  useId,
  useRef,
} from 'react';
import { createPortal } from 'react-dom';
import { afterPicture } from '../../../shell/ui/after-picture.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { useEscapeToClose } from '../../../shell/ui/dialogs/escape-to-close.ts';
import { focusFrame, useOwnFocus } from '../../../shell/ui/dialogs/focus-return.ts';
import { lockPage } from '../../../shell/ui/dialogs/page-lock.ts';
import { isOnToast } from '../../../shell/ui/on-toast.ts';
import { isTouchScreen } from '../../../shell/ui/touch-screen.ts';
import { deliveryThemeStyle } from './delivery-theme.ts';

interface StorefrontLayerProps {
  open: boolean;
  /** For Escape and for a tap beside the panel. Without it only the panel's own buttons close it. */
  onClose?: () => void;
  ignoresEscape?: boolean;
  /** For a phone's back gesture, which comes as Escape, where it does something else than `onClose`. */
  onBack?: () => void;
  /** Names the panel for screen readers in the title's place. */
  label?: string;
  /** As it opens; otherwise the panel itself has the focus. */
  focusInside?: (event: Event) => void;
  /** Where the panel stands, and what else the darkened page has of its own. */
  placement: string;
  className: string;
  /** One of them is the `LayerTitle`. */
  children: ReactNode;
}

/**
 * A panel over the whole page. What opened last lies on top, and alone gets the keys. The system's own dialogs do more than a
 * customer needs, and on a cheap phone they open late.
 */
export function StorefrontLayer({ open, ...props }: StorefrontLayerProps) {
  return open && createPortal(<OpenLayer {...props} />, document.body);
}

function OpenLayer({
  onClose = () => {},
  ignoresEscape = false,
  onBack = onClose,
  label,
  focusInside = focusFrame,
  placement,
  className,
  children,
}: Omit<StorefrontLayerProps, 'open'>) {
  const titleId = useId();
  useEffect(lockPage, []);
  // Before the focus returns, to what rests until then.
  useEffect(restBeneath, []);
  const layer = useEscapeToClose(true, () => {
    if (isTouchScreen()) onBack();
    else if (!ignoresEscape) onClose();
  });
  const panel = useOwnFocus(focusInside);
  const pressed = useRef<EventTarget>(null);

  /** A text selected beyond the panel's edge ends beside it, but doesn't begin there. */
  function press(event: PointerEvent | React.MouseEvent) {
    const { type, target, currentTarget } = event;
    if (type === 'click' && target === currentTarget && pressed.current === target && !isOnToast(event)) onClose();
    pressed.current = target;
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: a tap beside the panel closes it, as Escape does.
    <div
      ref={layer}
      data-layer=""
      style={deliveryThemeStyle()}
      className={classes('fixed inset-0 z-40 flex touch-pinch-zoom bg-ink/50', placement)}
      onPointerDown={press}
      onClick={press}
    >
      <div
        ref={panel}
        role="dialog"
        aria-modal="true"
        aria-label={label}
        aria-labelledby={label ? undefined : titleId}
        tabIndex={-1}
        className={classes(
          'flex w-full flex-col overflow-x-hidden overflow-y-auto overscroll-contain shadow-dialog outline-none',
          className,
        )}
      >
        <TitleId value={titleId}>{children}</TitleId>
      </div>
    </div>
  );
}

const TitleId = createContext('');

export function LayerTitle(props: ComponentProps<'h2'>) {
  return <h2 id={use(TitleId)} {...props} />;
}

/** What scrolls between a panel's head and foot. Where a low window leaves it no room, the whole panel scrolls, too. */
export function LayerBody({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      {...props}
      className={classes('min-h-32 flex-1 overflow-y-auto overscroll-contain short:overscroll-auto', className)}
    />
  );
}

/** Neither keys nor screen readers get to what lies under the topmost layer. Toasts lie above it. */
function restBeneath(): () => void {
  const callOff = afterPicture(rest);
  return () => {
    callOff();
    rest();
  };
}

function rest(): void {
  const page = document.querySelectorAll<HTMLElement>('#root > :not([aria-live])');
  const layers = document.querySelectorAll<HTMLElement>('body > [data-layer]');
  const top = [...layers].at(-1);
  for (const element of [...page, ...layers]) element.inert = top !== undefined && element !== top;
}
