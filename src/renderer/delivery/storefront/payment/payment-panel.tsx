import { X } from 'lucide-react';
import type { ReactNode } from 'react';
import { StorefrontDialogFrame } from '../kit/storefront-dialog-frame.tsx';
import { LayerBody, LayerTitle } from '../kit/storefront-layer.tsx';

interface PaymentPanelProps {
  open: boolean;
  caption: string;
  title: string;
  icon: ReactNode;
  footer: ReactNode;
  onClose?: () => void;
  /** For a phone's back gesture, where it takes no codes away. */
  onVoltar?: () => void;
  children: ReactNode;
}

/** Where an order is paid on the site. Only its button closes it: a stray tap or key must not take the codes away. */
export function PaymentPanel({ open, caption, title, icon, footer, onClose, onVoltar, children }: PaymentPanelProps) {
  return (
    <StorefrontDialogFrame
      open={open}
      onVoltar={onVoltar}
      className="h-dvh rounded-none sm:h-auto sm:max-h-[90dvh] sm:max-w-lg"
    >
      <header className="flex shrink-0 items-center gap-3 bg-linear-to-br from-(--delivery-gradient-from) via-(--delivery-gradient-via) to-(--delivery-gradient-to) py-4 pr-5 pl-3 text-white">
        {onClose && (
          <button
            type="button"
            aria-label="Fechar"
            onClick={onClose}
            className="flex size-12 shrink-0 items-center justify-center rounded-full hover:bg-white/15 focus-visible:outline-white"
          >
            <X className="size-5" />
          </button>
        )}
        <div className="min-w-0 flex-1">
          <p className="text-xs">{caption}</p>
          <LayerTitle className="text-lg leading-6 font-semibold">{title}</LayerTitle>
        </div>
        <span className="hidden sm:block [&>svg]:size-8">{icon}</span>
      </header>
      <LayerBody className="space-y-3 px-4 py-3 sm:space-y-4 sm:py-4">{children}</LayerBody>
      <footer className="shrink-0 space-y-2 border-t border-line px-4 pt-3 pb-[max(1rem,env(safe-area-inset-bottom))]">
        {footer}
      </footer>
    </StorefrontDialogFrame>
  );
}

interface PaidOrderProps {
  pedido: string;
  totalLabel: string;
  total: ReactNode;
}

export function PaidOrder({ pedido, totalLabel, total }: PaidOrderProps) {
  return (
    <dl className="flex items-end justify-between gap-4 rounded-card bg-canvas px-4 py-3">
      <div className="min-w-0">
        <dt className="text-xs text-ink-muted">Pedido</dt>
        <dd className="text-base font-semibold">{pedido}</dd>
      </div>
      <div className="text-right">
        <dt className="text-xs text-ink-muted">{totalLabel}</dt>
        <dd className="money text-lg font-semibold">{total}</dd>
      </div>
    </dl>
  );
}
