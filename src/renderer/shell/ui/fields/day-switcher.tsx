import { ChevronLeft, ChevronRight } from 'lucide-react';
import { addDays, todaySaoPaulo } from '../../../data/days.ts';
import { IconButton } from '../icon-button.tsx';
import { DayPicker, type DayPickerProps } from './day-picker.tsx';

/** A day between the buttons that lead to the one before and after. Without a day they count from today. */
export function DaySwitcher(props: DayPickerProps) {
  const { value, onValueChange, min = '', disabled } = props;
  const day = value || todaySaoPaulo();
  return (
    <div className="flex items-center gap-1">
      <IconButton
        variant="secondary"
        label="Dia anterior"
        disabled={disabled || day <= min}
        onClick={() => onValueChange(addDays(day, -1))}
      >
        <ChevronLeft />
      </IconButton>
      <DayPicker {...props} />
      <IconButton
        variant="secondary"
        label="Próximo dia"
        disabled={disabled}
        onClick={() => onValueChange(addDays(day, 1))}
      >
        <ChevronRight />
      </IconButton>
    </div>
  );
}
