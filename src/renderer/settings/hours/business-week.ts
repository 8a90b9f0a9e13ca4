import { queryOptions } from '@tanstack/react-query';
import { buscarEmpresaPorId } from '../../data/company/empresa.ts';
import { horariosFuncionamentoQuery, listarHorariosFuncionamento } from '../../data/company/horarios-funcionamento.ts';
import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { businessWeekOf } from './business-hours-rules.ts';

export const businessWeekQuery = () =>
  queryOptions({
    queryKey: [...horariosFuncionamentoQuery().queryKey, 'semana'],
    queryFn: async () => businessWeekOf(await readBusinessHours(getCompanyId())),
  });

/** The company's own list, else the hours' route, which alone answers offline. One of the two must tell. */
async function readBusinessHours(companyId: string): Promise<HorarioFuncionamento[]> {
  if (!companyId) return [];
  const company = isOfflineMode() ? undefined : await buscarEmpresaPorId(companyId).catch(() => undefined);
  const own = company?.horarios_funcionamento;
  if (!Array.isArray(own)) return listarHorariosFuncionamento();
  return own.length > 0 ? own : listarHorariosFuncionamento().catch(() => own);
}
