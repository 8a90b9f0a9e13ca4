import { type ReactNode, useId } from 'react';
import { classes } from '../../shell/ui/classes.ts';

interface FormSectionProps {
  title: string;
  /** At the right of the title. */
  aside?: ReactNode;
  className?: string;
  children: ReactNode;
}

/** Fields that belong together, in a well of a tab's card. */
export function FormSection({ title, aside, className, children }: FormSectionProps) {
  const titleId = useId();
  return (
    <section
      aria-labelledby={titleId}
      className={classes('min-w-0 space-y-4 rounded-card bg-canvas p-3 sm:p-4', className)}
    >
      <div className="flex flex-wrap items-center justify-between gap-x-3 gap-y-1">
        <h3 id={titleId} className="font-semibold">
          {title}
        </h3>
        {aside}
      </div>
      {children}
    </section>
  );
}
