import { useQuery } from '@tanstack/react-query';
import { formatDateBR } from '../../data/dates.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { customerNames } from '../agendamento-record.ts';
import { agendamentosQuery } from '../agendamentos.ts';
import { type AbsentTime, bookedDuring } from '../booking/days-off-rules.ts';

const MOST_SHOWN = 5;

interface BookedNoticeProps {
  absence: AbsentTime;
  /** The members of staff who will be away; everybody without it. */
  members?: readonly string[];
}

/** Tells who is booked already at a time that is about to be without service: nobody else tells them not to come. */
export function BookedNotice({ absence, members }: BookedNoticeProps) {
  const data_inicio = absence.data;
  const data_fim = absence.data_termino || data_inicio;
  const query = useQuery({
    ...agendamentosQuery({ data_inicio, data_fim, colaborador_id: members?.length === 1 ? members[0] : undefined }),
    enabled: data_inicio !== '' && !members?.includes(''),
  });
  const booked = bookedDuring(absence, query.data ?? []).filter(
    ({ colaborador }) => !members || members.includes(colaborador.id ?? ''),
  );
  const more = booked.length - MOST_SHOWN;
  return (
    <>
      {booked.length > 0 && (
        <Notice tone="warning">
          <p>{booked.length === 1 ? 'Há um cliente marcado:' : `Há ${booked.length} clientes marcados:`}</p>
          <ul className="font-normal">
            {booked.slice(0, MOST_SHOWN).map(({ id, data_agendamento, hora_agendamento_inicio, ...one }) => (
              <li key={id}>
                {formatDateBR(data_agendamento)} às {hora_agendamento_inicio}: {customerNames(one)}
              </li>
            ))}
            {more > 0 && <li>e mais {more}</li>}
          </ul>
          <p>Avise ou remarque: os agendamentos continuam na agenda.</p>
        </Notice>
      )}
      <FailedReadNotice query={query}>Não foi possível conferir os agendamentos já marcados.</FailedReadNotice>
    </>
  );
}
