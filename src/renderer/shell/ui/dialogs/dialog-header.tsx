import { X } from 'lucide-react';
import { Dialog } from 'radix-ui';
import type { ReactNode } from 'react';
import { classes } from '../classes.ts';
import { type DialogTone, dialogTones } from './dialog-tones.ts';

interface DialogHeaderProps {
  icon?: ReactNode;
  title: string;
  /** Stands right after the title, such as a badge. */
  titleMark?: ReactNode;
  subtitle?: string;
  /** Stands right after the subtitle. */
  subtitleAction?: ReactNode;
  /** Stand before the close button. */
  actions?: ReactNode;
  tone?: DialogTone;
  /** False where the footer alone closes the dialog. */
  closable?: boolean;
  className?: string;
}

export function DialogHeader({
  icon,
  title,
  titleMark,
  subtitle,
  subtitleAction,
  actions,
  tone = 'accent',
  closable = true,
  className,
}: DialogHeaderProps) {
  const { band, square } = dialogTones[tone];
  return (
    <header className={classes('flex shrink-0 items-center gap-3 py-3 pr-3 pl-5', band, className)}>
      {icon && (
        <span
          className={classes(
            'flex size-10 shrink-0 items-center justify-center rounded-control [&>svg]:size-5',
            square,
          )}
        >
          {icon}
        </span>
      )}
      <div className="min-w-0 flex-1">
        <div className="flex items-center gap-2">
          <Dialog.Title className="text-lg leading-6 font-semibold max-sm:line-clamp-2 sm:truncate" title={title}>
            {title}
          </Dialog.Title>
          {titleMark}
        </div>
        <div className="flex items-center gap-1">
          <Dialog.Description className="truncate text-sm text-ink-muted" title={subtitle} hidden={!subtitle}>
            {subtitle}
          </Dialog.Description>
          {subtitleAction}
        </div>
      </div>
      {actions}
      {closable && (
        <Dialog.Close
          aria-label="Fechar"
          className="flex size-10 shrink-0 items-center justify-center rounded-full text-ink-muted hover:bg-ink/8 hover:text-ink"
        >
          <X className="size-5" />
        </Dialog.Close>
      )}
    </header>
  );
}
