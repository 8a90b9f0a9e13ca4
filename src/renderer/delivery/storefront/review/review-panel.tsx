import { X } from 'lucide-react';
import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { focusFirstField } from '../../../shell/ui/dialogs/focus-return.ts';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { LayerBody, StorefrontLayer } from '../kit/storefront-layer.tsx';

interface ReviewPanelProps {
  open: boolean;
  header: ReactNode;
  footer: ReactNode;
  /** Fills a phone's screen even when it holds little. */
  isTall?: boolean;
  /** While the order is being sent nothing closes the panel. */
  isLocked?: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** The last steps before an order: from below on a phone, elsewhere at the right. Escape doesn't close it. */
export function ReviewPanel({ open, header, footer, isTall, isLocked = false, onClose, children }: ReviewPanelProps) {
  return (
    <StorefrontLayer
      open={open}
      onClose={isLocked ? undefined : onClose}
      ignoresEscape
      focusInside={focusFirstField}
      placement="items-end justify-end"
      className={classes(
        'animate-drawer-in rounded-t-dialog bg-surface sm:h-dvh sm:max-h-dvh sm:w-115 sm:rounded-none',
        isTall ? 'h-dvh' : 'max-h-[88dvh]',
      )}
    >
      <div aria-hidden="true" className="mx-auto mt-2 h-1 w-10 shrink-0 rounded-full bg-line-strong sm:hidden" />
      <header className="flex min-h-16 shrink-0 items-center gap-3 border-b border-line py-2 pr-2 pl-4">
        {header}
        <IconButton
          label="Fechar"
          size="lg"
          className="rounded-full disabled:bg-transparent"
          disabled={isLocked}
          onClick={onClose}
        >
          <X />
        </IconButton>
      </header>
      <LayerBody className="px-4 py-4">{children}</LayerBody>
      <footer className="shrink-0 border-t border-line px-4 pt-3 pb-[max(1rem,env(safe-area-inset-bottom))]">
        {footer}
      </footer>
    </StorefrontLayer>
  );
}
