/*
 * Loads the company's opening hours and saves them. Loaded days pass through
 * `normalizeHorarioFuncionamento`, so callers meet one set of names; the answers to saving are
 * returned as the server gives them.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../api-client.ts';
import { getCompanyId } from '../session/session.ts';
import {
  type HorarioFuncionamento,
  type HorarioFuncionamentoRecebido,
  normalizeHorarioFuncionamento,
} from './horarios-funcionamento-record.ts';

export const horariosFuncionamentoQuery = () =>
  queryOptions({ queryKey: ['horarios-funcionamento', getCompanyId()], queryFn: listarHorariosFuncionamento });

export async function listarHorariosFuncionamento(): Promise<HorarioFuncionamento[]> {
  const { data } = await apiClient.get<HorarioFuncionamentoRecebido[]>('/empresa/horarios-funcionamento');
  return data.map(normalizeHorarioFuncionamento);
}

/** One day after the other; the first that fails ends it, and the days before it stay saved. */
export async function salvarHorariosFuncionamento(days: HorarioFuncionamento[]): Promise<HorarioFuncionamento[]> {
  const saved: HorarioFuncionamento[] = [];
  // Each day waits for the one before, so the result keeps the order of `days`. If the third
  // fails, the caller gets the error and not the two answers already collected.
  for (const day of days) {
    saved.push((await apiClient.post<HorarioFuncionamento>('/empresa/horarios-funcionamento', day)).data);
  }
  return saved;
}
