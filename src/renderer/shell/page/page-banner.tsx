import { ArrowLeft, type LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../ui/button.tsx';
import { classes } from '../ui/classes.ts';
import { Tooltip } from '../ui/tooltip.tsx';

interface PageBannerProps extends MainButtonProps {
  title: string;
  /** Wins over `subtitle`. */
  description?: string;
  subtitle?: string;
  icon?: LucideIcon;
  additionalButtons?: ReactNode;
  backButton?: { label: string; onClick: () => void };
}

interface MainButtonProps {
  /** The button shows only with both its text and its action. */
  buttonText?: string;
  onButtonClick?: () => void;
  buttonIcon?: LucideIcon;
  buttonDisabled?: boolean;
  buttonDisabledReason?: string;
}

/** The large head of a page that is about one thing. */
export function PageBanner({
  title,
  description,
  subtitle,
  icon: Icon,
  additionalButtons,
  backButton,
  ...mainButton
}: PageBannerProps) {
  const text = description || subtitle;
  return (
    <header className="relative isolate mx-4 mt-4 flex shrink-0 flex-col gap-4 overflow-hidden rounded-dialog bg-linear-to-r from-accent-strong to-accent p-5 text-white sm:flex-row sm:items-center sm:p-6 md:mx-6">
      <span className="absolute -top-24 right-10 -z-10 size-64 rounded-full bg-white/10 blur-2xl" />
      <span className="absolute -bottom-28 left-1/4 -z-10 size-56 rounded-full bg-white/10 blur-2xl" />
      <div className="flex min-w-0 flex-1 items-center gap-4 max-sm:flex-wrap max-sm:gap-x-3 max-sm:gap-y-2">
        {Icon && (
          <span className="flex size-12 shrink-0 items-center justify-center rounded-card bg-white/15">
            <Icon className="size-6" />
          </span>
        )}
        <div className="contents min-w-0 sm:block">
          <h1 className="min-w-0 text-2xl font-semibold max-sm:flex-1 max-sm:text-xl">{title}</h1>
          {text && <p className="max-sm:w-full">{text}</p>}
        </div>
      </div>
      <div className="flex shrink-0 flex-col gap-2 *:max-sm:h-10 *:max-sm:w-full empty:hidden sm:flex-row">
        {backButton && (
          <Button
            icon={<ArrowLeft />}
            onClick={() => backButton.onClick()}
            className="border-white/40 bg-white/10 text-white hover:bg-white/20 focus-visible:outline-white"
          >
            {backButton.label}
          </Button>
        )}
        <MainButton {...mainButton} />
        {additionalButtons}
      </div>
    </header>
  );
}

function MainButton({
  buttonText,
  onButtonClick,
  buttonIcon: Icon,
  buttonDisabled = false,
  buttonDisabledReason,
}: MainButtonProps) {
  if (!buttonText || !onButtonClick) return null;
  const explained = buttonDisabled && buttonDisabledReason;
  const button = (
    <Button
      icon={Icon && <Icon />}
      disabled={buttonDisabled && !explained}
      aria-disabled={explained ? true : undefined}
      onClick={() => !buttonDisabled && onButtonClick()}
      className={classes(
        'min-w-[130px] border-white text-accent-ink hover:bg-accent-soft focus-visible:outline-white',
        explained && 'cursor-default border-transparent bg-sunken text-ink-faint hover:bg-sunken',
      )}
    >
      {buttonText}
    </Button>
  );
  // Only a button that still takes the pointer and the focus can show why it does nothing.
  return explained ? (
    <Tooltip text={buttonDisabledReason} delay={0}>
      {button}
    </Tooltip>
  ) : (
    button
  );
}
