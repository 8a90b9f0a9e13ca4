import { horariosFuncionamentoQuery } from '../../data/company/horarios-funcionamento.ts';
import { queryClient } from '../../data/query-client.ts';
import { toast } from '../../shell/ui/toast.ts';
import { horariosTrabalhoColaboradorQuery } from '../../staff/colaboradores.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { ausenciasQuery } from '../ausencias.ts';
import { feriadosQuery } from '../feriados.ts';
import { daysOffTexts } from './days-off-rules.ts';
import { outOfHoursTexts } from './out-of-hours-rules.ts';

/** For an appointment that somebody else has got: says what the booking form would. What can't be read is left out. */
export async function warnOfDaysOff({ colaborador, ...agendamento }: Agendamento): Promise<void> {
  if (!colaborador.id) return;
  const time = { ...agendamento, hora_agendamento_fim: agendamento.hora_agendamento_fim ?? '' };
  const [ausencias, feriados, horariosFuncionamento, horariosTrabalho] = await Promise.all([
    queryClient.fetchQuery(ausenciasQuery()).catch(() => []),
    queryClient.fetchQuery(feriadosQuery()).catch(() => []),
    // The agenda shows these, and would tell of a failed read.
    queryClient.ensureQueryData(horariosFuncionamentoQuery()).catch(() => []),
    queryClient.fetchQuery(horariosTrabalhoColaboradorQuery(colaborador.id)).catch(() => []),
  ]);
  const [text, ...more] = [
    ...daysOffTexts(colaborador, [time], { ausencias, feriados }),
    ...outOfHoursTexts(colaborador, [time], { horariosFuncionamento, horariosTrabalho }),
  ];
  if (text) toast.warning(text, more.join(' '));
}
