import { localDay } from '../../data/days.ts';
import { BookedNotice } from './booked-notice.tsx';

/** In the question before members are deleted: who is booked with them from today on. */
export function BookedWithMembers({ ids }: { ids: readonly string[] }) {
  const today = localDay(new Date());
  const forGood = { tipo: 'ferias', data: today, data_inicio: today, data_termino: '9999-12-31' } as const;
  return (
    <div className="mt-3 empty:hidden">
      <BookedNotice absence={forGood} members={ids} />
    </div>
  );
}
