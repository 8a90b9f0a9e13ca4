import { Ellipsis, type LucideIcon } from 'lucide-react';
import { Fragment, type ReactElement, useState } from 'react';
import { ConfirmDialog, type Question } from '../confirm-dialog.tsx';
import { IconButton } from '../ui/icon-button.tsx';
import { Menu, MenuItem, MenuSeparator } from '../ui/menu.tsx';
import { PageButton, type PageButtonProps } from './page-button.tsx';

/** Something the user can do to a page, a row or a selection. Written once, it is shown as a button or in a menu. */
export interface Action {
  label: string;
  icon: LucideIcon;
  run: () => unknown;
  /** Asked first. Its button repeats the label, unless it has a `confirmText`. */
  confirm?: Question;
  /** For what destroys: red, and set apart in a menu. */
  danger?: boolean;
  /** A text says why. */
  disabled?: boolean | string;
  hidden?: boolean;
}

interface ActionMenuProps {
  actions: readonly Action[];
  /** In place of the three dots. */
  trigger?: ReactElement;
}

export function ActionMenu({ actions, trigger = threeDots }: ActionMenuProps) {
  const { start, question } = useActionStart();
  const shown = actions.filter(({ hidden }) => !hidden);
  if (shown.length === 0) return null;
  return (
    <>
      <Menu trigger={trigger}>
        {shown.map((action, place) => (
          <Fragment key={action.label}>
            {action.danger && place > 0 && !shown[place - 1]?.danger && <MenuSeparator />}
            <MenuItem
              icon={<action.icon />}
              danger={action.danger}
              {...disabling(action)}
              onSelect={() => start(action)}
            >
              {action.label}
            </MenuItem>
          </Fragment>
        ))}
      </Menu>
      {question}
    </>
  );
}

const threeDots = (
  <IconButton label="Ações">
    <Ellipsis />
  </IconButton>
);

export function ActionButton({ action, ...look }: { action: Action } & Pick<PageButtonProps, 'variant' | 'className'>) {
  const { start, question } = useActionStart();
  if (action.hidden) return null;
  return (
    <>
      <PageButton
        variant={action.danger ? 'danger-outline' : 'secondary'}
        {...look}
        icon={<action.icon />}
        {...disabling(action)}
        onClick={() => start(action)}
      >
        {action.label}
      </PageButton>
      {question}
    </>
  );
}

/** The foot of a card with few actions. Unlike a toolbar's, they keep their words on phones. */
export function CardActions({ actions }: { actions: readonly Action[] }) {
  return (
    <footer className="flex justify-between border-t border-line p-1">
      {actions.map((action) => (
        <ActionButton
          key={action.label}
          action={action}
          variant="quiet"
          className="max-sm:px-3 max-sm:[&>span]:not-sr-only"
        />
      ))}
    </footer>
  );
}

/** For rows and cards that show their few actions side by side. */
export function ActionIconButton({ action }: { action: Action }) {
  const { start, question } = useActionStart();
  if (action.hidden) return null;
  const { disabled, title = action.label } = disabling(action);
  return (
    <>
      <IconButton
        label={action.label}
        title={title}
        disabled={disabled}
        className={action.danger ? 'hover:bg-danger-soft hover:text-danger-ink' : undefined}
        onClick={() => start(action)}
      >
        <action.icon />
      </IconButton>
      {question}
    </>
  );
}

/** The question lives beside the menu, whose items are gone once one is chosen, and keeps the action that it asked about. */
function useActionStart() {
  const [asking, setAsking] = useState<Action | null>(null);
  return {
    start: (action: Action) => (action.confirm ? setAsking(action) : action.run()),
    question: asking?.confirm && (
      <ConfirmDialog
        confirmText={asking.label}
        variant={asking.danger ? 'destructive' : 'default'}
        {...asking.confirm}
        onConfirm={asking.run}
        onClose={() => setAsking(null)}
      />
    ),
  };
}

function disabling({ disabled }: Action) {
  return { disabled: Boolean(disabled), title: typeof disabled === 'string' ? disabled : undefined };
}
