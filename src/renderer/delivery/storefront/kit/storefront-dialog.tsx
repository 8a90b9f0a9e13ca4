import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { StorefrontDialogFrame } from './storefront-dialog-frame.tsx';
import { LayerTitle } from './storefront-layer.tsx';

interface StorefrontDialogProps {
  open: boolean;
  titulo: string;
  icone?: ReactNode;
  tom?: 'neutro' | 'erro';
  rodape?: ReactNode;
  onFechar: () => void;
  children?: ReactNode;
}

/** A question or a message. */
export function StorefrontDialog({
  open,
  titulo,
  icone,
  tom = 'neutro',
  rodape,
  onFechar,
  children,
}: StorefrontDialogProps) {
  return (
    <StorefrontDialogFrame
      open={open}
      onFechar={onFechar}
      className="overflow-y-auto px-5 pt-3 pb-[max(1.25rem,env(safe-area-inset-bottom))] sm:max-w-105 sm:pt-6"
    >
      <div aria-hidden="true" className="mx-auto mb-4 h-1 w-10 shrink-0 rounded-full bg-line-strong sm:hidden" />
      {icone && (
        <div
          className={classes(
            'mb-4 flex size-12 shrink-0 items-center justify-center rounded-full [&>svg]:size-6',
            tom === 'erro'
              ? 'bg-danger-soft text-danger-ink'
              : 'bg-(--delivery-primary-soft) text-(--delivery-primary)',
          )}
        >
          {icone}
        </div>
      )}
      <LayerTitle className="text-lg font-semibold">{titulo}</LayerTitle>
      {children && <div className="mt-1 text-ink-muted">{children}</div>}
      {rodape && <div className="mt-6 flex flex-col gap-2">{rodape}</div>}
    </StorefrontDialogFrame>
  );
}
