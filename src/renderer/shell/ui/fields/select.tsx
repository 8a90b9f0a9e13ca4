import { ChevronDown } from 'lucide-react';
import { Popover } from 'radix-ui';
import { type ComponentProps, type KeyboardEvent, type ReactNode, useId, useState } from 'react';
import { flushSync } from 'react-dom';
import { divertStrayScan } from '../../keys/stray-scans.ts';
import { classes } from '../classes.ts';
import { type FieldSize, fieldClasses, fieldSizes } from './field-classes.ts';
import { useFieldWiring } from './field-wiring.ts';
import { type Option, optionAfterKey, optionByTyping } from './option-keys.ts';
import { OptionList } from './option-list.tsx';
import { useTypeAhead } from './use-type-ahead.ts';

export interface SelectProps<Value extends string> extends Omit<ComponentProps<'button'>, 'value' | 'children'> {
  options: readonly Option<Value>[];
  value: Value | null;
  onValueChange: (value: Value) => void;
  placeholder?: string;
  /** Stands before the chosen option, as in "Categoria: Todas". */
  caption?: string;
  size?: FieldSize;
  /** The list's last entry, which chooses nothing: "Nova Estação". */
  newEntry?: { label: string; run: () => void };
  /** Up to two small buttons for the chosen record, inside the field. Null while there are none. */
  actions?: ReactNode;
  /** What a list without options says. */
  emptyText?: string;
  onOpen?: () => void;
}

/** The focus stays on the field while the list is open; the list only shows where the keys have led. */
export function Select<Value extends string>({
  options: choices,
  value,
  onValueChange,
  placeholder = 'Selecione...',
  caption = '',
  size = 'md',
  newEntry,
  actions,
  emptyText,
  onOpen,
  className,
  ...props
}: SelectProps<Value>) {
  const wired = useFieldWiring(props);
  const listId = useId();
  const [open, setOpen] = useState(false);
  const [active, setActive] = useState(-1);
  const typeAhead = useTypeAhead();
  const command = newEntry && { value: '\0new', label: newEntry.label };
  const options: readonly Option[] = command ? [...choices, command] : choices;
  const chosen = choices.findIndex((option) => option.value === value);

  function changeOpen(next: boolean) {
    setOpen(next);
    if (!next) return;
    setActive(chosen);
    onOpen?.();
  }

  function choose(index: number) {
    const option = options[index];
    if (option?.disabled) return;
    setOpen(false);
    const choice = choices[index];
    if (choice && choice.value !== value) onValueChange(choice.value);
    else if (option && option === command) newEntry?.run();
  }

  function press(event: KeyboardEvent<HTMLButtonElement>) {
    const { key } = event;
    if (event.ctrlKey || event.metaKey || event.altKey) return;
    // The first digit of a scanned code may have opened the list, which keeps its keys from the dialog.
    if (divertStrayScan(event.nativeEvent)) {
      setOpen(false);
      return event.preventDefault();
    }

    if (key.length === 1 && (key !== ' ' || (open && typeAhead.isTyping()))) {
      const found = optionByTyping(options, open ? active : chosen, typeAhead.add(key));
      // A key that begins no option, as most codes' first digit, opens nothing: the dialog may take the article.
      if (!open && found === null) return;
      if (!open) changeOpen(true);
      // A scanned card such as "C13" chooses nothing. What its letter has found is given up for its digits.
      setActive(found ?? (/\d/.test(key) ? chosen : active));
    } else if (!open) {
      if (!openingKeys.includes(key)) return;
      changeOpen(true);
    } else if (key === 'Tab') {
      flushSync(() => choose(active < choices.length ? active : -1));
      // A field that the choice brings along may have taken the focus, and Tab would leave it.
      if (document.activeElement === event.currentTarget) return;
    } else if (key === 'Enter' || key === ' ') {
      choose(active);
    } else {
      const next = optionAfterKey(options, active, key);
      if (next === null) return;
      setActive(next);
    }
    event.preventDefault();
  }

  const field = (
    <Popover.Root open={open} onOpenChange={changeOpen}>
      <Popover.Trigger
        role="combobox"
        aria-haspopup="listbox"
        aria-controls={open ? listId : undefined}
        aria-activedescendant={open && active >= 0 ? `${listId}-${active}` : undefined}
        {...wired}
        onKeyDown={press}
        className={classes(
          fieldClasses,
          fieldSizes[size],
          'flex min-w-0 items-center justify-between gap-2 text-left',
          chosen < 0 && 'text-ink-faint',
          className,
        )}
      >
        {options[chosen]?.icon}
        <span className={actions ? 'mr-16 flex-1 truncate' : 'flex-1 truncate'}>
          {caption + (options[chosen]?.label ?? placeholder)}
        </span>
        <ChevronDown className="size-4 shrink-0 text-ink-muted" />
      </Popover.Trigger>
      <Popover.Portal>
        <OptionList
          id={listId}
          options={options}
          command={command}
          emptyText={emptyText}
          chosen={chosen}
          active={active}
          onActiveChange={setActive}
          onChoose={choose}
        />
      </Popover.Portal>
    </Popover.Root>
  );
  if (actions === undefined) return field;
  return (
    <div className="relative w-full min-w-0">
      {field}
      <span className="absolute top-1/2 right-8 flex -translate-y-1/2">{actions}</span>
    </div>
  );
}

const openingKeys = ['Enter', ' ', 'ArrowDown', 'ArrowUp'];
