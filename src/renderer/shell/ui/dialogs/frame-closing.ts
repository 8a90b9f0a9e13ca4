import { leaveDialog } from '../../leaving.ts';
import { useEscapeToClose } from './escape-to-close.ts';

/**
 * The ways out that every frame has: Escape, the close button, a click beside it and a phone's back gesture. `overlay` goes on the
 * element around the frame, `onOpenChange` to Radix.
 */
export function useFrameClosing(isOpen: boolean, onOpenChange: ((open: boolean) => void) | undefined) {
  const overlay = useEscapeToClose(isOpen, close);

  function close() {
    if (onOpenChange) leaveDialog(overlay.current, () => onOpenChange(false));
  }

  return { overlay, onOpenChange: (open: boolean) => (open ? onOpenChange?.(true) : close()) };
}
