/*
 * Lets a service order have a deadline or none, as a controlled field: the day lives with the
 * parent, and both the date field and the clear button report through the same callback. The
 * button is there only while a day is set.
 */
import { X } from 'lucide-react';
import { DateField } from '../../../shell/ui/fields/date-field.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { useDeviceDay } from '../../../shell/use-business-day.ts';

interface DeadlineFieldProps {
  /** yyyy-mm-dd, or empty. */
  value: string;
  /**
   * Clearing reports an empty string, not null; it becomes null only when the draft is turned into
   * a request body.
   */
  onValueChange: (day: string) => void;
}

export function DeadlineField({ value, onValueChange }: DeadlineFieldProps) {
  // Serves as the minimum for the date field, taken from the device's day.
  const today = useDeviceDay();
  return (
    <Field
      label={
        <>
          Prazo de Entrega <span className="font-normal text-ink-muted">(opcional)</span>
        </>
      }
    >
      <div className="flex gap-2">
        <DateField min={today} value={value} onValueChange={onValueChange} />
        {/* Tab leads to the next field. The date's own keys empty it as well. */}
        {value && (
          <IconButton label="Limpar prazo" tabIndex={-1} onClick={() => onValueChange('')}>
            <X />
          </IconButton>
        )}
      </div>
    </Field>
  );
}
