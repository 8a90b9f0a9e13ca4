import { useOfflineMode } from '../../data/offline-mode.ts';
import { Button, type ButtonProps } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { type OnlineDeed, refusedOffline } from './online-only.ts';

interface AfterSaleButtonProps extends Omit<ButtonProps, 'onClick'> {
  onPress: () => void;
  /** Why it can't be used on this sale. */
  obstacle?: string | false;
  /** Named in the toast of a press without a connection. */
  deed?: OnlineDeed;
}

/** Works online only. Disabled, it keeps its tooltip and the focus, which a dialog hands back to it. */
export function AfterSaleButton({ onPress, obstacle, deed, disabled, className, ...button }: AfterSaleButtonProps) {
  const reason = useOfflineMode() ? 'Disponivel apenas online' : obstacle || undefined;
  const isDisabled = Boolean(disabled || reason);

  function press() {
    if (deed && refusedOffline(deed)) return;
    if (!isDisabled) onPress();
  }

  return (
    <Button
      {...button}
      title={reason}
      aria-disabled={isDisabled}
      className={classes(
        'aria-disabled:cursor-default aria-disabled:text-ink-faint',
        button.variant === 'quiet'
          ? 'aria-disabled:bg-transparent'
          : 'aria-disabled:border-transparent aria-disabled:bg-sunken',
        className,
      )}
      onClick={press}
    />
  );
}
