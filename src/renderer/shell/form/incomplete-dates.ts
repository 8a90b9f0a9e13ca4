import { holdsIncompleteDate } from '../ui/fields/date-field.tsx';
import { toast } from '../ui/toast.ts';

/** An incomplete date or time reaches the form as none, which an optional field would save. This leads back to it instead. */
export function refusesIncompleteDate(fields: Element | null): boolean {
  const inputs = [...(fields?.querySelectorAll('input') ?? [])];
  const incomplete = inputs.find((input) => holdsIncompleteDate(input) || holdsIncompleteTime(input));
  if (!incomplete) return false;
  incomplete.focus();
  if (incomplete.type === 'time') toast.error('Horário incompleto', 'Informe hora e minutos, ou apague o horário.');
  else toast.error('Data incompleta', 'Informe dia, mês e ano com quatro dígitos, ou apague a data.');
  return true;
}

function holdsIncompleteTime({ type, validity, disabled }: HTMLInputElement): boolean {
  return type === 'time' && !disabled && validity.badInput;
}
