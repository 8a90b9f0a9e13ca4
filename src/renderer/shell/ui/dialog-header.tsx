import { X } from 'lucide-react';
import { Dialog } from 'radix-ui';
import type { ReactNode } from 'react';
import { classes } from './classes.ts';

interface DialogHeaderProps {
  icon?: ReactNode;
  title: string;
  subtitle?: string;
  /** Stand before the close button. */
  actions?: ReactNode;
  className?: string;
}

export function DialogHeader({ icon, title, subtitle, actions, className }: DialogHeaderProps) {
  return (
    <header className={classes('flex shrink-0 items-center gap-3 bg-accent-soft py-3 pr-3 pl-5', className)}>
      {icon && (
        <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-accent/12 text-accent [&>svg]:size-5">
          {icon}
        </span>
      )}
      <div className="min-w-0 flex-1">
        <Dialog.Title className="truncate text-lg leading-6 font-semibold" title={title}>
          {title}
        </Dialog.Title>
        <Dialog.Description className="truncate text-sm text-ink-muted" title={subtitle} hidden={!subtitle}>
          {subtitle}
        </Dialog.Description>
      </div>
      {actions}
      <Dialog.Close
        aria-label="Fechar"
        className="flex size-10 shrink-0 items-center justify-center rounded-full text-ink-muted hover:bg-accent/12 hover:text-ink"
      >
        <X className="size-5" />
      </Dialog.Close>
    </header>
  );
}
