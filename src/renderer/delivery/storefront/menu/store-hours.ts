import type { HorarioFuncionamento } from '../../../data/company/horarios-funcionamento-record.ts';

/** As the device's clock counts them, from Sunday. */
export const storeWeekdays = [
  { nome: 'Domingo', chave: 'domingo' },
  { nome: 'Segunda', chave: 'segunda' },
  { nome: 'Terça', chave: 'terca' },
  { nome: 'Quarta', chave: 'quarta' },
  { nome: 'Quinta', chave: 'quinta' },
  { nome: 'Sexta', chave: 'sexta' },
  { nome: 'Sábado', chave: 'sabado' },
] as const;

type Hours = Pick<HorarioFuncionamento, 'abertura' | 'fechamento' | 'fechado'>;

export function formatStoreHours(entry: Hours | undefined): string {
  if (entry?.fechado) return 'Fechado';
  if (!entry?.abertura || !entry.fechamento) return 'Não informado';
  return `${entry.abertura.slice(0, 5)} às ${entry.fechamento.slice(0, 5)}`;
}
