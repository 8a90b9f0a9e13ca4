/*
 * Warns of appointments that still lie ahead for the given members of staff. The query reads from
 * today on, then the component narrows the result to appointments that hold their time and belong
 * to those members, sorts them by start and lists the first few. A failed read gets a notice of
 * its own, so that an empty list isn't taken for nobody being booked.
 */
import { useQuery } from '@tanstack/react-query';
import { formatDateBR } from '../data/dates.ts';
import { localDay } from '../data/days.ts';
import { FailedReadNotice } from '../shell/page/list-states.tsx';
import { Notice } from '../shell/ui/notice.tsx';
import { appointmentStart, customerNames } from './agendamento-record.ts';
import { agendamentosQuery } from './agendamentos.ts';
import { keepsOthersOut } from './booking/appointment-time-rules.ts';

const MOST_SHOWN = 5;

/** Tells who is booked from today on with members of staff who are about to be deleted: nobody else tells them not to come. */
export function BookedNotice({ members }: { members: readonly string[] }) {
  // The filter takes a single colaborador_id, so several members mean reading everybody's
  // appointments and picking theirs out below.
  const query = useQuery(
    agendamentosQuery({
      data_inicio: localDay(new Date()),
      colaborador_id: members.length === 1 ? members[0] : undefined,
    }),
  );
  const booked = (query.data ?? [])
    .filter((one) => keepsOthersOut(one) && members.includes(one.colaborador.id ?? ''))
    .toSorted((one, other) => appointmentStart(one).getTime() - appointmentStart(other).getTime());
  // Zero or negative while all fit. With 7 booked, five are listed and "e mais 2" follows.
  const more = booked.length - MOST_SHOWN;
  return (
    <div className="mt-3 empty:hidden">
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
    </div>
  );
}
