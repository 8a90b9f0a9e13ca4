import { useQuery } from '@tanstack/react-query';
import { horariosFuncionamentoQuery } from '../../data/company/horarios-funcionamento.ts';
import { localDay } from '../../data/days.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { horariosTrabalhoColaboradorQuery } from '../../staff/colaboradores.ts';
import type { AgendamentoHorario } from '../agendamento-record.ts';
import { ausenciasQuery } from '../ausencias.ts';
import { feriadosQuery } from '../feriados.ts';
import { daysOffTexts, passedDayText } from './days-off-rules.ts';
import { outOfHoursTexts } from './out-of-hours-rules.ts';

interface DaysOffNoticeProps {
  /** Without an id until somebody is chosen. */
  colaborador: { id: string | null; nome: string };
  /** The appointment's, then those of its series. */
  times: readonly AgendamentoHorario[];
}

/** Tells that the day has passed or is a holiday, that a member of staff isn't there, or that the shop is closed. */
export function DaysOffNotice({ colaborador, times }: DaysOffNoticeProps) {
  const absences = useQuery(ausenciasQuery());
  const holidays = useQuery(feriadosQuery());
  // A server may keep these from whoever books.
  const { data: horariosFuncionamento = [] } = useQuery(horariosFuncionamentoQuery());
  const { data: horariosTrabalho = [] } = useQuery({
    ...horariosTrabalhoColaboradorQuery(colaborador.id ?? ''),
    enabled: Boolean(colaborador.id),
  });
  const texts = [
    passedDayText(times, localDay(new Date())),
    ...daysOffTexts(colaborador, times, { ausencias: absences.data ?? [], feriados: holidays.data ?? [] }),
    ...outOfHoursTexts(colaborador, times, { horariosFuncionamento, horariosTrabalho }),
  ].filter((text) => text !== null);
  return (
    <>
      {texts.length > 0 && (
        // It stays in view beside the dates of a series, which stand far below it.
        <Notice tone="warning" className="sticky -top-5 z-10">
          <ul className="max-h-35 overflow-y-auto">
            {texts.map((text) => (
              <li key={text}>{text}</li>
            ))}
          </ul>
        </Notice>
      )}
      <FailedReadNotice query={absences.isError ? absences : holidays}>
        Não foi possível conferir ausências e feriados.
      </FailedReadNotice>
    </>
  );
}
