import { useQuery } from '@tanstack/react-query';
import { useDebounced } from '../../shell/use-debounced.ts';
import { consultarDisponibilidadeQuarto } from '../hospedagem.ts';
import type { ReservationForm } from './reservation-form.ts';

/** Asks the server once the room and the days have stood still. `answer` is only ever that for the present ones. */
export function useRoomAvailability({ quarto_id, isMonthly, entrada, saida }: ReservationForm) {
  const wanted = !isMonthly && quarto_id && entrada && saida ? [quarto_id, entrada, saida].join(' ') : '';
  const asked = useDebounced(wanted, 400);
  const { data, isFetching, refetch } = useQuery({
    queryKey: ['hospedagem-disponibilidade', asked],
    queryFn: ({ signal }) => {
      const [room = '', inicio = '', fim = ''] = asked.split(' ');
      return consultarDisponibilidadeQuarto(room, { inicio, fim }, signal);
    },
    enabled: asked !== '' && asked === wanted,
    staleTime: 0,
    gcTime: 0,
    retry: false,
  });
  const isChecking = wanted !== '' && (asked !== wanted || isFetching);
  return { isChecking, answer: isChecking || !wanted ? undefined : data, checkAgain: () => void refetch() };
}
