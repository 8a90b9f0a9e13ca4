import { PageButton, type PageButtonProps } from '../../shell/page/page-button.tsx';

/** In the header of a dialog. While it waits it does nothing, but keeps the focus, which would fall out of the dialog otherwise. */
export function HeaderButton({ isWaiting, onClick, ...props }: PageButtonProps & { isWaiting: boolean }) {
  return (
    <PageButton
      {...props}
      aria-disabled={isWaiting}
      onClick={isWaiting ? undefined : onClick}
      className="aria-disabled:cursor-default aria-disabled:border-transparent aria-disabled:bg-sunken aria-disabled:text-ink-faint"
    />
  );
}
