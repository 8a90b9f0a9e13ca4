import { Check, Plus, TriangleExclamationPoint } from 'lucide-react';
import { Popover } from 'radix-ui';
import { type MouseEvent, memo, type ReactNode } from 'react';
import { bringMarkedIntoView } from '../bring-into-view.ts';
import { classes } from '../classes.ts';
import { menuClasses, menuRowClasses } from '../menu-classes.ts';
import { keepOwnScroll } from '../own-scroll.ts';
import type { Option } from './option-keys.ts';

interface OptionListProps {
  id: string;
  options: readonly Option[];
  /** The entry that acts instead of being chosen. */
  command?: Option;
  emptyText?: string;
  chosen: number;
  active: number;
  onActiveChange: (index: number) => void;
  onChoose: (index: number) => void;
}

export function OptionList({
  id,
  options,
  command,
  emptyText = 'Nenhuma opção',
  chosen,
  active,
  onActiveChange,
  onChoose,
}: OptionListProps) {
  return (
    <Popover.Content
      ref={keepOwnScroll}
      id={id}
      role="listbox"
      align="start"
      sideOffset={4}
      collisionPadding={8}
      onOpenAutoFocus={(event) => event.preventDefault()}
      // The focus never came here; sent back to the field, it would undo the Tab that closed the list.
      onCloseAutoFocus={(event) => event.preventDefault()}
      onMouseDown={(event) => event.preventDefault()}
      onPointerMove={(event) => {
        const index = pointedOption(event);
        if (index !== null && index !== active) onActiveChange(index);
      }}
      onClick={(event) => {
        const index = pointedOption(event);
        if (index !== null) onChoose(index);
      }}
      className={classes(
        menuClasses,
        'max-h-[min(20.5rem,var(--radix-popover-content-available-height,20.5rem))] w-max max-w-[min(28rem,calc(100vw-1rem))] min-w-(--radix-popover-trigger-width) overflow-y-auto overscroll-contain',
      )}
    >
      {options.map((option, index) => (
        <OptionRow
          key={option.value}
          id={`${id}-${index}`}
          index={index}
          label={option.label}
          icon={option.icon}
          note={option.note}
          isCommand={option === command}
          disabled={option.disabled ?? false}
          chosen={index === chosen}
          active={index === active}
        />
      ))}
      {options.length === 0 && <p className="px-3 py-2.5 text-sm text-ink-muted">{emptyText}</p>}
    </Popover.Content>
  );
}

interface OptionRowProps {
  id: string;
  index: number;
  label: string;
  icon?: ReactNode;
  note?: string;
  isCommand?: boolean;
  disabled: boolean;
  chosen: boolean;
  active: boolean;
}

// Lists hold hundreds of rows, and each key press changes only two of them.
export const OptionRow = memo(
  ({ id, index, label, icon, note, isCommand, disabled, chosen, active }: OptionRowProps) => (
    <div
      ref={active ? bringMarkedIntoView : undefined}
      id={id}
      role="option"
      tabIndex={-1}
      data-index={index}
      aria-selected={chosen}
      aria-disabled={disabled || undefined}
      className={disabled ? disabledRow : active ? activeRow : menuRowClasses}
    >
      {isCommand ? <Plus className="text-accent" /> : icon}
      <span className={isCommand ? 'flex-1 truncate font-medium text-accent' : 'flex-1 truncate'} title={label}>
        {label}
      </span>
      {note && (
        <span className="flex min-w-0 items-center gap-1 text-xs font-medium text-warning-ink">
          <TriangleExclamationPoint className="size-3.5 shrink-0" />
          <span className="truncate">{note}</span>
        </span>
      )}
      {chosen && <Check className="text-accent" />}
    </div>
  ),
);

const activeRow = `${menuRowClasses} bg-sunken`;
const disabledRow = `${menuRowClasses} text-ink-faint`;

export function pointedOption(event: MouseEvent): number | null {
  const option = (event.target as Element).closest<HTMLElement>('[role="option"]');
  return option ? Number(option.dataset.index) : null;
}
