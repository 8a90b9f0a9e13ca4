import { holdsIncompleteDate } from '../ui/fields/date-field.tsx';
import { toast } from '../ui/toast.ts';

/**
 * An incomplete date or time, and a number such as "7-", reach the form as nothing, which an optional field would save.
 * This leads back to it instead.
 */
export function refusesIncompleteEntry(fields: Element | null): boolean {
  const inputs = [...(fields?.querySelectorAll('input') ?? [])];
  const incomplete = inputs.find((input) => holdsIncompleteDate(input) || holdsUnreadable(input));
  if (!incomplete) return false;
  incomplete.focus();
  const [title, description] = news[incomplete.type] ?? news.date;
  toast.error(title, description);
  return true;
}

function holdsUnreadable({ type, validity, disabled }: HTMLInputElement): boolean {
  return (type === 'time' || type === 'number') && !disabled && validity.badInput;
}

const news: { date: News; [type: string]: News | undefined } = {
  date: ['Data incompleta', 'Informe dia, mês e ano com quatro dígitos, ou apague a data.'],
  time: ['Horário incompleto', 'Informe hora e minutos, ou apague o horário.'],
  number: ['Número inválido', 'Confira o número, ou apague-o.'],
};

type News = [title: string, description: string];
