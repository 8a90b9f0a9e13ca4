import { holdsIncompleteDate } from '../ui/fields/date-field.tsx';
import { toast } from '../ui/toast.ts';

/** An incomplete date reaches the form as none, which an optional field would save. This leads back to it instead. */
export function refusesIncompleteDate(fields: Element | null): boolean {
  const incomplete = [...(fields?.querySelectorAll('input') ?? [])].find(holdsIncompleteDate);
  if (!incomplete) return false;
  incomplete.focus();
  toast.error('Data incompleta', 'Informe dia, mês e ano com quatro dígitos, ou apague a data.');
  return true;
}
