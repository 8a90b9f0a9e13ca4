/*
 * Draws a dialog at the bottom edge of the screen with a two-column grid of menu links. The caller
 * owns the open state and passes the list of menus; the sheet compares each menu with the current
 * location to highlight the one being used. Choosing a link asks the caller to close the sheet.
 */
import { X } from 'lucide-react';
import { Dialog } from 'radix-ui';
import { useLocation } from 'wouter';
import { classes } from '../ui/classes.ts';
import { focusFrame, useFocusReturn } from '../ui/dialogs/focus-return.ts';
import { IconButton } from '../ui/icon-button.tsx';
import { MobileMenuLink } from './mobile-menu-link.tsx';
import { isMobileMenuActive, type MobileMenu } from './mobile-menus.ts';

interface MoreSheetProps {
  open: boolean;
  /**
   * Called with false by the close button, by Radix on Escape or a press outside, and by a link
   * when it is chosen.
   */
  onOpenChange: (open: boolean) => void;
  /**
   * Drawn in the order given. The `key` of a menu is its React key here, so entries need distinct
   * ones; the home has none and does not belong in this list.
   */
  menus: MobileMenu[];
}

/** The modules that have no place in the bar; slides up over it. */
export function MoreSheet({ open, onOpenChange, menus }: MoreSheetProps) {
  const [path] = useLocation();
  const focusReturn = useFocusReturn(open, focusFrame);
  return (
    <Dialog.Root open={open} onOpenChange={onOpenChange}>
      <Dialog.Portal>
        <Dialog.Overlay className="fixed inset-0 z-40 bg-ink/50" />
        <Dialog.Content
          {...focusReturn}
          aria-describedby={undefined}
          className="fixed inset-x-0 bottom-0 z-40 flex max-h-[80dvh] flex-col rounded-t-dialog bg-surface shadow-dialog outline-none transition-transform duration-300 starting:translate-y-full"
        >
          <header className="flex shrink-0 items-center border-b border-line py-2 pr-2 pl-5">
            <Dialog.Title className="flex-1 text-lg font-semibold">Mais opcoes</Dialog.Title>
            <Dialog.Close asChild>
              <IconButton label="Fechar" size="lg">
                <X />
              </IconButton>
            </Dialog.Close>
          </header>
          <nav aria-label="Mais opcoes" className="grid grid-cols-2 gap-2 overflow-y-auto overscroll-contain p-4">
            {menus.map((menu) => {
              // Screens below a menu count too: at "/agendamento/colaborador/7" the entry "Agenda"
              // is highlighted.
              const isActive = isMobileMenuActive(menu, path);
              return (
                <MobileMenuLink
                  key={menu.key}
                  menu={menu}
                  isActive={isActive}
                  onOpen={() => onOpenChange(false)}
                  className={classes(
                    'flex h-14 items-center gap-3 rounded-card bg-canvas px-4 font-medium',
                    isActive && 'bg-accent-soft text-accent-ink',
                  )}
                />
              );
            })}
          </nav>
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
