import { Circle, CircleCheck } from 'lucide-react';
import type { ComponentProps } from 'react';
import { classes } from '../../shell/ui/classes.ts';

interface OptionCardProps extends ComponentProps<'button'> {
  name: string;
  description?: string;
  isChosen: boolean;
}

/** One of a few ways a setting can be, side by side in a grid. */
export function OptionCard({ name, description, isChosen, ...button }: OptionCardProps) {
  const Mark = isChosen ? CircleCheck : Circle;
  return (
    <button
      type="button"
      aria-pressed={isChosen}
      {...button}
      className={classes(
        'group flex items-start gap-3 rounded-control border p-3 text-left transition-colors disabled:border-line disabled:bg-sunken disabled:text-ink-faint',
        isChosen ? 'border-accent bg-accent-soft' : 'border-line-strong hover:bg-canvas',
      )}
    >
      <Mark
        className={classes('size-5 shrink-0 group-disabled:text-ink-faint', isChosen ? 'text-accent' : 'text-edge')}
      />
      <span className="min-w-0">
        <span className="block font-medium">{name}</span>
        {description && <span className="block text-ink-muted">{description}</span>}
      </span>
    </button>
  );
}
