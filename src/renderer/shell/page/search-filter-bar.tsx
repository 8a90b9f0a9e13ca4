import { Search } from 'lucide-react';
import type { KeyboardEvent, ReactNode } from 'react';
import { FilterSelect } from '../ui/fields/filter-select.tsx';
import type { Option } from '../ui/fields/option-keys.ts';
import { TextField } from '../ui/fields/text-field.tsx';
import { fitRow } from './fit-row.ts';

export interface ListFilter {
  /** "Categoria", with the option "Todas", reads "Categoria: Todas". */
  label: string;
  value: string;
  onValueChange: (value: string) => void;
  options: readonly Option[];
  /** Such as all but the one that matters, on a phone. */
  hidden?: boolean;
}

interface SearchFilterBarProps {
  /** The search field shows only with its placeholder and its action. */
  searchPlaceholder?: string;
  searchValue?: string;
  /** Gets the whole text at each key. */
  onSearchChange?: (text: string) => void;
  selects?: readonly ListFilter[];
  /** `PageButton`s beside the search. */
  actions?: ReactNode;
}

export function SearchFilterBar({
  searchPlaceholder,
  searchValue = '',
  onSearchChange,
  selects = [],
  actions,
}: SearchFilterBarProps) {
  const shownSelects = selects.filter(({ hidden }) => !hidden);
  return (
    <div className="flex flex-col gap-2">
      <div ref={fitRow} className="flex gap-2 empty:hidden">
        {searchPlaceholder && onSearchChange && (
          <div className="flex-1 sm:min-w-60">
            <TextField
              type="search"
              icon={<Search />}
              aria-label={searchPlaceholder}
              placeholder={searchPlaceholder}
              value={searchValue}
              onChange={(event) => onSearchChange(event.target.value)}
              onKeyDown={selectAfterEntry}
            />
          </div>
        )}
        {actions}
      </div>
      {shownSelects.length > 0 && (
        <div className="grid grid-cols-[repeat(auto-fit,minmax(10rem,1fr))] gap-2">
          {shownSelects.map(({ label, value, onValueChange, options }) => (
            <FilterSelect key={label} label={label} value={value} onValueChange={onValueChange} options={options} />
          ))}
        </div>
      )}
    </div>
  );
}

/** A scanner ends each code with Enter: the next one takes its place. */
function selectAfterEntry({ key, currentTarget }: KeyboardEvent<HTMLInputElement>) {
  if (key === 'Enter') currentTarget.select();
}
