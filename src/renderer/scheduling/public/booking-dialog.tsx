import { X } from 'lucide-react';
import { type KeyboardEvent, type ReactNode, useEffect, useId, useRef } from 'react';
import { useWayBack } from '../../shell/ui/back-gesture.ts';
import { classes } from '../../shell/ui/classes.ts';
import { type DialogTone, dialogTones } from '../../shell/ui/dialogs/dialog-tones.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { isTouchScreen } from '../../shell/ui/touch-screen.ts';

interface BookingDialogProps {
  icon: ReactNode;
  title: string;
  tone?: DialogTone;
  /** A form fills a phone's screen; a question comes up from its lower edge. */
  isForm?: boolean;
  onClose: () => void;
  children: ReactNode;
}

/**
 * A dialog for `BookingFrame`, which lets the page under it rest. The system's own dialogs can lie over one another, and weigh
 * a tenth of all that these pages load.
 */
export function BookingDialog({ icon, title, tone = 'accent', isForm, onClose, children }: BookingDialogProps) {
  const titleId = useId();
  const frame = useRef<HTMLElement>(null);
  const { band, square } = dialogTones[tone];
  useWayBack(onClose);

  useEffect(() => {
    const field = isTouchScreen() ? null : frame.current?.querySelector('input');
    (field ?? frame.current)?.focus();
  }, []);

  function press({ key, repeat }: KeyboardEvent) {
    if (key === 'Escape' && !repeat) onClose();
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a tap beside the dialog closes it, as Escape does.
    <div
      className="fixed inset-0 z-40 flex items-center justify-center bg-ink/50"
      onPointerDown={(event) => event.target === event.currentTarget && onClose()}
      onKeyDown={press}
    >
      <section
        ref={frame}
        role="dialog"
        aria-modal="true"
        aria-labelledby={titleId}
        tabIndex={-1}
        className={classes(
          'flex max-h-dvh w-full flex-col overflow-hidden bg-surface shadow-dialog outline-none sm:max-h-[90dvh] sm:w-[90%] sm:max-w-md sm:rounded-dialog',
          isForm ? 'max-sm:h-dvh' : 'max-sm:self-end max-sm:rounded-t-dialog',
        )}
      >
        <header className={classes('flex shrink-0 items-center gap-3 py-3 pr-3 pl-5', band)}>
          <span className={classes('flex size-10 items-center justify-center rounded-control [&>svg]:size-5', square)}>
            {icon}
          </span>
          <h2 id={titleId} className="min-w-0 flex-1 text-lg leading-6 font-semibold">
            {title}
          </h2>
          <IconButton label="Fechar" className="rounded-full" onClick={onClose}>
            <X />
          </IconButton>
        </header>
        {children}
      </section>
    </div>
  );
}
