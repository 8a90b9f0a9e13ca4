import { Search } from 'lucide-react';
import { useDialogKeys } from '../../../shell/keys/dialog-keys.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';

interface LookupFieldProps {
  placeholder: string;
  value: string;
  onValueChange: (typed: string) => void;
  isBusy: boolean;
  onLookUp: () => void;
}

/** A number that Enter or "Buscar" looks up. */
export function LookupField({ placeholder, value, onValueChange, isBusy, onLookUp }: LookupFieldProps) {
  const row = useDialogKeys(({ key, repeat, target }): boolean => {
    if (key !== 'Enter' || target !== row.current?.querySelector('input')) return false;
    if (!repeat && !isBusy) onLookUp();
    return true;
  });
  return (
    <div ref={row} className="flex gap-2 sm:max-w-sm">
      <TextField
        inputMode="numeric"
        isTypedAnew={false}
        aria-label={placeholder}
        placeholder={placeholder}
        value={value}
        onChange={(event) => onValueChange(event.target.value)}
      />
      <Button icon={<Search />} busy={isBusy && 'Buscar'} onClick={onLookUp}>
        Buscar
      </Button>
    </div>
  );
}
