import { type ReactNode, useId, useState } from 'react';
import { useDialogKeys } from '../../../shell/keys/dialog-keys.ts';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import { type Option, optionAfterKey, optionByTyping } from '../../../shell/ui/fields/option-keys.ts';
import { OptionRow, pointedOption } from '../../../shell/ui/fields/option-list.tsx';
import { TextField, type TextFieldProps } from '../../../shell/ui/fields/text-field.tsx';
import { searchedListProps } from '../../../shell/ui/fields/use-searched-list.ts';
import { useTypeAhead } from '../../../shell/ui/fields/use-type-ahead.ts';

interface PlaceSheetProps {
  title: string;
  /** A field that narrows the options. Without it, typing jumps to one of them. */
  search?: TextFieldProps;
  options: readonly Option[];
  value: string;
  onChoose: (value: string) => void;
  onClose: () => void;
  /** Stands in for an empty list. */
  children?: ReactNode;
}

/** A list of states or cities over the address form. */
export function PlaceSheet({ title, search, options, value, onChoose, onClose, children }: PlaceSheetProps) {
  const id = useId();
  const typeAhead = useTypeAhead();
  const [pointed, setPointed] = useState(value);
  const active = Math.max(
    0,
    options.findIndex((option) => option.value === pointed),
  );
  const list = searchedListProps(id, options.length, active);

  function point(index: number | null) {
    const option = options[index ?? -1];
    if (option) setPointed(option.value);
  }

  function choose(index: number | null) {
    const option = options[index ?? -1];
    if (!option) return;
    onChoose(option.value);
    onClose();
  }

  const keys = useDialogKeys(({ key, target, repeat, ctrlKey, metaKey, altKey }) => {
    if (target instanceof HTMLButtonElement || ctrlKey || metaKey || altKey) return false;
    if (key === 'Enter') {
      if (!repeat) choose(active);
    } else if (/^(Arrow|Page)(Up|Down)$/.test(key)) point(optionAfterKey(options, active, key));
    else if (!search && key.length === 1) point(optionByTyping(options, active, typeAhead.add(key)));
    else return false;
    return true;
  });

  return (
    <Dialog ref={keys} open onOpenChange={onClose} size="sm" className="sm:h-128">
      <DialogHeader title={title} />
      {search && (
        <div className="px-3 pt-3">
          <TextField
            {...list.field}
            aria-label={search.placeholder}
            {...search}
            onFocus={(event) => event.target.select()}
            onChange={(event) => {
              setPointed('');
              search.onChange?.(event);
            }}
          />
        </div>
      )}
      {options.length === 0 && children}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the sheet's keys steer the list. */}
      <div
        id={list.id}
        role="listbox"
        aria-label={title}
        aria-activedescendant={list.field['aria-activedescendant']}
        tabIndex={-1}
        onPointerMove={(event) => point(pointedOption(event))}
        onClick={(event) => choose(pointedOption(event))}
        className="min-h-0 flex-1 scroll-py-3 overflow-y-auto p-3 outline-none"
      >
        {options.map((option, index) => (
          <OptionRow
            key={option.value}
            id={list.row(index).id}
            index={index}
            label={option.label}
            disabled={false}
            chosen={option.value === value}
            active={index === active}
          />
        ))}
      </div>
    </Dialog>
  );
}
