import { useQuery } from '@tanstack/react-query';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import type { AgendamentoHorario } from '../agendamento-record.ts';
import { ausenciasQuery } from '../ausencias.ts';
import { feriadosQuery } from '../feriados.ts';
import { daysOffTexts } from './days-off-rules.ts';

interface DaysOffNoticeProps {
  colaborador: { id: string; nome: string };
  /** The appointment's, then those of its series. */
  times: readonly AgendamentoHorario[];
}

/** Tells that a member of staff is away, or that it is a holiday. */
export function DaysOffNotice({ colaborador, times }: DaysOffNoticeProps) {
  const absences = useQuery(ausenciasQuery());
  const holidays = useQuery(feriadosQuery());
  const texts = daysOffTexts(colaborador, times, {
    ausencias: absences.data ?? [],
    feriados: holidays.data ?? [],
  });
  return (
    <>
      {texts.length > 0 && (
        <Notice tone="warning">
          <ul>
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
