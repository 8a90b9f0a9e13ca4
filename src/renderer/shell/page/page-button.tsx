import { Button, type ButtonProps } from '../ui/button.tsx';
import { classes } from '../ui/classes.ts';
import { GIVES_WAY } from './fit-row.ts';

export interface PageButtonProps extends ButtonProps {
  icon: NonNullable<ButtonProps['icon']>;
  children: string;
}

/** Of page headers and toolbars: on phones, and where its row runs out of room, it shows only its icon. */
export function PageButton({ title, className, children, ...props }: PageButtonProps) {
  return (
    <Button
      {...props}
      title={title ?? children}
      data-gives-way={GIVES_WAY.buttonWords}
      className={classes('group/button min-w-10 px-3 data-tight:px-0 max-sm:px-0', className)}
    >
      <span className="group-data-tight/button:sr-only max-sm:sr-only">{children}</span>
    </Button>
  );
}
