import { parseDateValue } from '../../../data/dates.ts';

/** On the guest's own clock: "Aberta às 19:05". */
export function openedAt({ data_abertura }: { data_abertura: string }): string {
  return `Aberta às ${formatTimeHHMM(data_abertura)}`;
}

function formatTimeHHMM(value: string): string {
  return parseDateValue(value)?.toLocaleTimeString('pt-BR', { hour: '2-digit', minute: '2-digit' }) ?? '--:--';
}
