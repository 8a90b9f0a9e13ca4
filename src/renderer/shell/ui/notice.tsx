import { CircleCheck, CircleExclamationPoint, Info, TriangleExclamationPoint } from 'lucide-react';
import type { ComponentProps, ReactNode } from 'react';
import { classes } from './classes.ts';
import { softTone } from './tone.ts';

interface NoticeProps extends ComponentProps<'div'> {
  tone?: keyof typeof icons;
  icon?: ReactNode;
}

/** A strip inside a page or dialog that says how things stand. */
export function Notice({ tone = 'accent', icon = icons[tone], className, children, ...props }: NoticeProps) {
  return (
    <div
      role={tone === 'danger' ? 'alert' : 'status'}
      {...props}
      className={classes(
        'flex items-center gap-2.5 rounded-card px-4 py-2.5 font-medium [&>svg]:size-5 [&>svg]:shrink-0',
        softTone[tone],
        className,
      )}
    >
      {icon}
      <div className="min-w-0 flex-1">{children}</div>
    </div>
  );
}

const icons = {
  accent: <Info />,
  success: <CircleCheck />,
  warning: <TriangleExclamationPoint />,
  danger: <CircleExclamationPoint />,
};
