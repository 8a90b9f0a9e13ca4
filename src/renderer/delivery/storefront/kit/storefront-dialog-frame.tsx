import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { StorefrontLayer } from './storefront-layer.tsx';

interface StorefrontDialogFrameProps {
  open: boolean;
  /** For a tap beside the card and for Escape. Without it only the card's own buttons close it. */
  onFechar?: () => void;
  /** For a phone's back gesture; otherwise as `onFechar`. */
  onVoltar?: () => void;
  className?: string;
  /** Of the darkened page around the card. */
  overlayClassName?: string;
  /** One of them is the `LayerTitle`. */
  children: ReactNode;
}

/** A card at the bottom of a phone's screen, elsewhere in the middle. */
export function StorefrontDialogFrame({
  open,
  onFechar,
  onVoltar,
  className,
  overlayClassName,
  children,
}: StorefrontDialogFrameProps) {
  return (
    <StorefrontLayer
      open={open}
      onClose={onFechar}
      onBack={onVoltar}
      placement={classes('items-end justify-center sm:items-center sm:p-4', overlayClassName)}
      className={classes('max-h-dvh rounded-t-dialog bg-surface sm:max-h-full sm:rounded-dialog', className)}
    >
      {children}
    </StorefrontLayer>
  );
}
