import { LoaderCircle } from 'lucide-react';
import { createPortal } from 'react-dom';

/** Tells that a press has worked while the screen or dialog it opens is still being loaded. What comes quickly comes without it. */
export function ComingSign() {
  return createPortal(
    <div
      role="status"
      aria-label="Abrindo"
      className="pointer-events-none fixed inset-0 z-80 flex items-center justify-center transition-opacity delay-100 duration-100 starting:opacity-0"
    >
      <span className="rounded-card bg-surface p-4 text-accent shadow-menu">
        <LoaderCircle className="size-8 animate-spin" />
      </span>
    </div>,
    document.body,
  );
}
