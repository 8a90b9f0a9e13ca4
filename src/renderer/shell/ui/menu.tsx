import { DropdownMenu } from 'radix-ui';
import { type ComponentProps, createContext, type ReactElement, type ReactNode, useContext, useRef } from 'react';
import { classes } from './classes.ts';
import { menuClasses, menuRowClasses } from './menu-classes.ts';

interface MenuProps {
  /** The button that opens it. */
  trigger: ReactElement;
  align?: 'start' | 'center' | 'end';
  className?: string;
  children: ReactNode;
}

/**
 * An item's action runs once the focus is back on the menu's button, so that a dialog which it opens returns the focus
 * there when it closes.
 */
export function Menu({ trigger, align = 'end', className, children }: MenuProps) {
  const chosenAction = useRef<(() => void) | null>(null);

  function runChosenAction() {
    const action = chosenAction.current;
    chosenAction.current = null;
    if (action) queueMicrotask(action);
  }

  return (
    <DropdownMenu.Root>
      <DropdownMenu.Trigger asChild>{trigger}</DropdownMenu.Trigger>
      <DropdownMenu.Portal>
        <DropdownMenu.Content
          align={align}
          sideOffset={4}
          collisionPadding={8}
          onCloseAutoFocus={runChosenAction}
          className={classes(
            menuClasses,
            'max-h-(--radix-dropdown-menu-content-available-height) min-w-56 overflow-y-auto',
            className,
          )}
        >
          <ChosenAction value={chosenAction}>{children}</ChosenAction>
        </DropdownMenu.Content>
      </DropdownMenu.Portal>
    </DropdownMenu.Root>
  );
}

interface MenuItemProps extends Omit<ComponentProps<typeof DropdownMenu.Item>, 'onSelect'> {
  icon?: ReactNode;
  /** For what destroys. */
  danger?: boolean;
  onSelect: () => void;
}

export function MenuItem({ icon, danger = false, onSelect, className, children, ...props }: MenuItemProps) {
  const chosenAction = useContext(ChosenAction);
  return (
    <DropdownMenu.Item
      {...props}
      onSelect={() => {
        if (chosenAction) chosenAction.current = onSelect;
      }}
      className={classes(
        menuRowClasses,
        'data-disabled:cursor-default data-disabled:text-ink-faint',
        danger
          ? 'text-danger-ink data-highlighted:bg-danger-soft'
          : 'data-highlighted:bg-sunken [&>svg]:text-ink-muted',
        className,
      )}
    >
      {icon}
      {children}
    </DropdownMenu.Item>
  );
}

export function MenuSeparator() {
  return <DropdownMenu.Separator className="mx-2 my-1 border-t border-line" />;
}

const ChosenAction = createContext<{ current: (() => void) | null } | null>(null);
