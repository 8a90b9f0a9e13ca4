import { ChevronDown } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../ui/button.tsx';
import { classes } from '../ui/classes.ts';
import { useMobileViewport } from '../use-mobile-viewport.ts';
import { type Action, ActionButton, ActionMenu } from './action.tsx';
import { fitRow, GIVES_WAY } from './fit-row.ts';
import { SelectAllBox } from './selection-box.tsx';
import type { ListRow, RowSelection } from './use-selection.ts';

interface SelectionBarProps {
  selection: Pick<RowSelection<ListRow>, 'rows' | 'coverage' | 'canToggleAll' | 'toggleAll' | 'clear'>;
  /** What can be done to the selected rows. */
  actions: readonly Action[];
  /** Offered in their place while nothing is selected. */
  idleActions?: readonly Action[];
  /** In place of the number of selected rows beside the box. */
  toggleText?: string;
  /** The switches of tabs and views, at the right. On a phone they make room for a selection. */
  children?: ReactNode;
}

/** The last row of a list's filters. */
export function SelectionBar({ selection, actions, idleActions = [], toggleText, children }: SelectionBarProps) {
  const isMobile = useMobileViewport();
  const count = selection.rows.length;
  return (
    <div
      ref={fitRow}
      data-gives-way={GIVES_WAY.singleLine}
      className={classes(
        'flex items-center rounded-control data-tight:flex-wrap sm:gap-1',
        count > 0 && 'bg-accent-soft',
      )}
    >
      <SelectAllBox
        selection={selection}
        label={toggleText ?? (selection.coverage === true ? 'Desmarcar todos' : 'Marcar todos da tela')}
      >
        {toggleText ?? (count === 0 ? 'Selecionar todos' : `${count} ${count === 1 ? 'selecionado' : 'selecionados'}`)}
      </SelectAllBox>
      {count === 0 ? (
        idleActions.map((action) => <ActionButton key={action.label} action={action} variant="quiet" />)
      ) : (
        <>
          <Button variant="quiet" onClick={selection.clear} className="px-3 text-accent-ink hover:bg-accent/12">
            Limpar
          </Button>
          {isMobile ? <ActionMenu actions={actions} trigger={menuButton} /> : <BulkButtons actions={actions} />}
        </>
      )}
      {children && !(isMobile && count > 0) && <div className="ml-auto flex shrink-0 gap-3">{children}</div>}
    </div>
  );
}

const menuButton = (
  <Button className="ml-auto">
    Ações
    <ChevronDown />
  </Button>
);

function BulkButtons({ actions }: { actions: readonly Action[] }) {
  return (
    <div className="flex shrink-0 gap-1 border-l border-accent/20 pl-1 empty:hidden">
      {actions.map((action) => (
        <ActionButton
          key={action.label}
          action={action}
          variant="quiet"
          className={action.danger ? 'text-danger-ink hover:bg-danger-soft' : 'text-ink hover:bg-accent/12'}
        />
      ))}
    </div>
  );
}
