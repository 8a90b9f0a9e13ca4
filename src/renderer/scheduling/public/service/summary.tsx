import { Trash } from 'lucide-react';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { dayDate, shortDay } from '../booking-dates.ts';
import type { Booking } from './use-booking.ts';

export function Summary({ booking: { cart, remove, isBooking } }: { booking: Booking }) {
  return (
    <section>
      <h2 className="mb-3 px-1 text-lg font-semibold">Resumo dos Agendamentos ({cart.length})</h2>
      <ol className="divide-y divide-line rounded-card bg-surface shadow-card empty:hidden">
        {cart.map((entry, index) => (
          <li key={entry.id} className="flex items-center gap-3 p-4">
            <span className="w-5 shrink-0 text-center text-ink-faint tabular-nums">{index + 1}</span>
            <div className="min-w-0 flex-1">
              <p className="text-base font-medium wrap-anywhere">{entry.servico.nome}</p>
              <p className="text-ink-muted wrap-anywhere">{entry.colaborador.nome}</p>
              <p className="tabular-nums">
                {shortDay(dayDate(entry.day))} às {entry.hora}
              </p>
            </div>
            <IconButton label="Remover serviço" size="lg" disabled={isBooking} onClick={() => remove(entry)}>
              <Trash />
            </IconButton>
          </li>
        ))}
      </ol>
    </section>
  );
}
