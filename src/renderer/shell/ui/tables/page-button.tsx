import { Button, type ButtonProps } from '../button.tsx';

/** Of page headers and toolbars: phones show only its icon. */
export function PageButton({ children, ...props }: ButtonProps) {
  return (
    <Button {...props}>
      <span className="max-sm:sr-only">{children}</span>
    </Button>
  );
}
