import { Search } from 'lucide-react';
import { classes } from '../ui/classes.ts';
import type { Option } from '../ui/fields/option-keys.ts';
import { Select } from '../ui/fields/select.tsx';
import { TextField } from '../ui/fields/text-field.tsx';

export interface FilterSelect {
  value: string;
  onValueChange: (value: string) => void;
  /** Shown until a value is chosen; also names the filter. */
  placeholder: string;
  options: readonly Option[];
}

interface SearchFilterBarProps {
  /** The search field shows only with its placeholder and its action. */
  searchPlaceholder?: string;
  searchValue?: string;
  /** Gets the whole text at each key. */
  onSearchChange?: (text: string) => void;
  selects?: readonly FilterSelect[];
  className?: string;
  searchClassName?: string;
  selectsClassName?: string;
  selectClassName?: string;
}

export function SearchFilterBar({
  searchPlaceholder,
  searchValue = '',
  onSearchChange,
  selects = [],
  className,
  searchClassName,
  selectsClassName,
  selectClassName,
}: SearchFilterBarProps) {
  return (
    <div className={classes('flex flex-col gap-2', className)}>
      {searchPlaceholder && onSearchChange && (
        <TextField
          type="search"
          icon={<Search />}
          aria-label={searchPlaceholder}
          placeholder={searchPlaceholder}
          value={searchValue}
          onChange={(event) => onSearchChange(event.target.value)}
          className={searchClassName}
        />
      )}
      {selects.length > 0 && (
        <div className={classes('grid gap-2 sm:grid-cols-2 xl:grid-cols-4', selectsClassName)}>
          {selects.map(({ placeholder, ...select }) => (
            <Select
              key={placeholder}
              aria-label={placeholder}
              placeholder={placeholder}
              {...select}
              className={classes('border-line-strong hover:border-edge', selectClassName)}
            />
          ))}
        </div>
      )}
    </div>
  );
}
