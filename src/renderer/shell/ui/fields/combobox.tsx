import { LoaderCircle } from 'lucide-react';
import { Popover } from 'radix-ui';
import { type KeyboardEvent, useId, useState } from 'react';
import { searchKey } from '../../../data/search-text.ts';
import { matchingOptions, type Option, optionAfterKey } from './option-keys.ts';
import { OptionList } from './option-list.tsx';
import { TextField } from './text-field.tsx';

interface ComboboxProps {
  options: readonly Option[];
  value: string;
  /** Empty when the user empties the field. */
  onValueChange: (value: string) => void;
  placeholder?: string;
  /** In the placeholder's place while the list is asked for. */
  searchPlaceholder?: string;
  /** Says that nothing matches what was typed. */
  noMatchText: string;
  disabled?: boolean;
  /** The options are on their way. The field can be typed into meanwhile, or a Tab from the field before would pass it by. */
  loading?: boolean;
}

/**
 * A choice from a list too long to scroll: typing narrows it. What was typed but not chosen goes when the field is left, unless it
 * names one option in full.
 */
export function Combobox({
  options,
  value,
  onValueChange,
  placeholder,
  searchPlaceholder = placeholder,
  noMatchText,
  disabled = false,
  loading = false,
}: ComboboxProps) {
  const listId = useId();
  const [typed, setTyped] = useState<string | null>(null);
  const [wantsList, setWantsList] = useState(false);
  const open = wantsList && !loading && !disabled;
  const [active, setActive] = useState(-1);
  const matches = matchingOptions(options, typed ?? '');
  const chosen = matches.findIndex((option) => option.value === value);
  const shown = matches.length > 0 ? matches : [{ value: '', label: noMatchText, disabled: true }];

  function show() {
    if (wantsList) return;
    setActive(chosen);
    setWantsList(true);
  }

  function leave() {
    setWantsList(false);
    setTyped(null);
  }

  function leaveField() {
    const [named, another] = matches.filter(({ label }) => searchKey(label) === searchKey(typed ?? ''));
    if (named && !another) onValueChange(named.value);
    leave();
  }

  function type(text: string) {
    setTyped(text);
    setWantsList(true);
    setActive(text.trim() ? 0 : -1);
    if (!text) onValueChange('');
  }

  function choose(index: number) {
    const option = matches[index];
    if (!option) return;
    leave();
    onValueChange(option.value);
  }

  function press(event: KeyboardEvent) {
    if (event.key === 'Escape' && open) leave();
    else if (event.key === 'Enter' && open) choose(active);
    else if (event.key === 'ArrowDown' && !open) show();
    else if (open && /^(Arrow(Up|Down)|Page(Up|Down))$/.test(event.key)) {
      setActive(optionAfterKey(matches, active, event.key) ?? active);
    } else return;
    event.preventDefault();
  }

  return (
    // The field itself says when the list closes: a click into the field is none from outside.
    <Popover.Root open={open}>
      <Popover.Anchor asChild>
        <div>
          <TextField
            role="combobox"
            aria-autocomplete="list"
            aria-expanded={open}
            aria-controls={open ? listId : undefined}
            aria-activedescendant={open && active >= 0 ? `${listId}-${active}` : undefined}
            value={typed ?? options.find((option) => option.value === value)?.label ?? ''}
            placeholder={wantsList ? searchPlaceholder : placeholder}
            disabled={disabled}
            action={loading && <LoaderCircle className="mr-2 size-4 animate-spin text-ink-muted" />}
            onChange={(event) => type(event.target.value)}
            onFocus={show}
            onClick={show}
            onBlur={leaveField}
            onKeyDown={press}
          />
        </div>
      </Popover.Anchor>
      <Popover.Portal>
        <OptionList
          id={listId}
          options={shown}
          chosen={chosen}
          active={active}
          onActiveChange={setActive}
          onChoose={choose}
        />
      </Popover.Portal>
    </Popover.Root>
  );
}
