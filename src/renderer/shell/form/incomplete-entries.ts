import { typedNumber } from '../../data/numbers.ts';
import { holdsIncompleteDate } from '../ui/fields/incomplete-date.ts';
import { toast } from '../ui/toast.ts';

/**
 * An incomplete date or time, and a text that is no number ("7-", "69,9079,90"), would reach the form as nothing or as their
 * beginning, and be saved. This leads back to it instead.
 */
export function refusesIncompleteEntry(fields: Element | null): boolean {
  for (const input of fields?.querySelectorAll<HTMLInputElement>('input, [data-incomplete-date]') ?? []) {
    const fault = !input.disabled && faultOf(input);
    if (!fault) continue;
    input.focus();
    toast.error(...fault);
    return true;
  }
  return false;
}

function faultOf(input: HTMLInputElement): News | undefined {
  if (holdsIncompleteDate(input)) {
    return ['Data incompleta', 'Informe dia, mês e ano com quatro dígitos, ou apague a data.'];
  }
  if (input.type === 'time' && input.validity.badInput) {
    return ['Horário incompleto', 'Informe hora e minutos, ou apague o horário.'];
  }
  if (holdsNoNumber(input)) return ['Número inválido', 'Confira o número, ou apague-o.'];
}

/** What a browser can't read in a field of the type `number` is not in its value. */
export function holdsNoNumber({ type, value, validity, dataset }: HTMLInputElement): boolean {
  if (type === 'number') return validity.badInput;
  return 'number' in dataset && value.trim() !== '' && Number.isNaN(typedNumber(value));
}

type News = [title: string, description: string];
