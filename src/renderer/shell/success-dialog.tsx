import { CircleCheck } from 'lucide-react';
import { type ReactNode, useEffect } from 'react';
import { startConfetti } from './confetti.ts';
import { useDialogKeys } from './keys/dialog-keys.ts';
import { pressBefore } from './keys/presses.ts';
import { actionOfKey, type SuccessAction } from './success-actions.ts';
import { SuccessCountdown } from './success-countdown.tsx';
import { Button } from './ui/button.tsx';
import type { ButtonVariant } from './ui/button-classes.ts';
import { classes } from './ui/classes.ts';
import { Dialog } from './ui/dialogs/dialog.tsx';
import { DialogBody } from './ui/dialogs/dialog-body.tsx';
import { focusFrame } from './ui/dialogs/focus-return.ts';
import { SuccessBand } from './ui/dialogs/success-band.tsx';
import { Fact, FactList } from './ui/fact-list.tsx';
import { keyHint } from './ui/key-hint.ts';
import { inkTone, type Tone } from './ui/tone.ts';

export interface SuccessInfoItem {
  label: string;
  value: string;
  icon?: ReactNode;
  color?: Tone;
  /** For the total. */
  highlight?: boolean;
}

interface SuccessDialogProps {
  isOpen: boolean;
  onClose: () => void;
  title?: string;
  /** Empty: no line under the title. */
  description?: string;
  icon?: ReactNode;
  showConfetti?: boolean;
  /** Above 0 the dialog closes by itself, and counts the seconds down. */
  autoCloseSeconds?: number;
  infoItems?: readonly SuccessInfoItem[];
  primaryAction?: SuccessAction;
  secondaryAction?: SuccessAction;
  extraActions?: readonly SuccessAction[];
}

/** The end of an operation: what was done, and what can be done next with one key. */
export function SuccessDialog({
  isOpen,
  onClose,
  title = 'Sucesso!',
  description = 'Operação realizada com sucesso',
  icon = <CircleCheck />,
  showConfetti = true,
  autoCloseSeconds = 0,
  infoItems = [],
  primaryAction,
  secondaryAction,
  extraActions = [],
  ...dialog
}: SuccessDialogProps) {
  const keys = useDialogKeys((event) => {
    const hasTabbedToButton = isTab(pressBefore(event)) && event.target instanceof HTMLButtonElement;
    if (event.key === 'Enter' && hasTabbedToButton) return false;
    if (event.ctrlKey || event.altKey || event.metaKey) return false;
    if (event.key === 'Escape') {
      onClose();
      return true;
    }
    const action = actionOfKey(event.key, primaryAction, [secondaryAction, ...extraActions]);
    if (action && !event.repeat) action.onClick();
    return action !== undefined;
  });

  useEffect(() => (isOpen && showConfetti ? startConfetti() : undefined), [isOpen, showConfetti]);

  return (
    <Dialog
      ref={keys}
      open={isOpen}
      onOpenChange={(open) => !open && onClose()}
      onOpenAutoFocus={focusFrame}
      endsStep
      className="sm:max-w-lg"
      {...dialog}
    >
      <SuccessBand icon={icon} title={title} description={description} />
      <DialogBody className="px-gutter-6 pt-1 pb-4">
        {infoItems.length > 0 && (
          <FactList>
            {infoItems.map(({ label, value, icon: itemIcon, color = 'neutral', highlight }) => (
              <Fact key={label} label={label} icon={itemIcon} highlight={highlight} className={inkTone[color]}>
                {value}
              </Fact>
            ))}
          </FactList>
        )}
      </DialogBody>
      <div className="flex shrink-0 flex-col gap-2 px-6 pb-6">
        <div className="flex flex-col-reverse gap-2 empty:hidden sm:flex-row">
          {secondaryAction && <ActionButton action={secondaryAction} look="secondary" />}
          {primaryAction && <ActionButton action={primaryAction} look="primary" />}
        </div>
        <div className="flex flex-col gap-y-2 empty:hidden sm:flex-row sm:flex-wrap">
          {extraActions.map((action) => (
            <ActionButton key={action.label} action={action} look="quiet" />
          ))}
        </div>
        {autoCloseSeconds > 0 && <SuccessCountdown key={autoCloseSeconds} seconds={autoCloseSeconds} onEnd={onClose} />}
      </div>
    </Dialog>
  );
}

const isTab = (press?: Event) => press instanceof KeyboardEvent && press.key === 'Tab';

function ActionButton({ action, look }: { action: SuccessAction; look: ButtonVariant }) {
  const { label, hotkey, icon, variant = look, disabled, onClick } = action;
  return (
    <Button
      size="lg"
      variant={variant}
      icon={icon}
      disabled={disabled}
      onClick={() => onClick()}
      className={classes(
        'h-auto min-h-12 min-w-0 shrink px-3 whitespace-normal',
        look === 'quiet' ? 'sm:min-h-10 sm:flex-auto sm:px-2 sm:text-sm' : 'sm:flex-auto',
      )}
    >
      {label}
      {hotkey && keyHint(` (${hotkey})`)}
    </Button>
  );
}
