import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { mayHaveBeenTaken, refusalMessage } from '../../../data/api-error.ts';
import { addDays, localDay } from '../../../data/days.ts';
import { newId } from '../../../data/new-id.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { dayDate, shortDay } from '../booking-dates.ts';
import {
  type BookingEntry,
  bookingEnd,
  bookingSlotsOverlap,
  listFreeBookingSlots,
  weekDays,
} from '../booking-slots.ts';
import { writeCustomerCache } from '../customer-cache.ts';
import { horariosOcupadosKey, horariosOcupadosQuery, profissionaisQuery, publicBookingApi } from '../public-booking.ts';
import type { ServicoPublico } from '../public-booking-record.ts';
import type { CustomerData } from './customer-form.ts';
import { useCart } from './use-cart.ts';

export type Booking = ReturnType<typeof useBooking>;

/** What a customer has chosen of a service, and the bookings that come of it. */
export function useBooking(slug: string, servico: ServicoPublico) {
  const [cart, setCart] = useCart(slug);
  const [view, setView] = useState<'selection' | 'summary' | 'done'>(cart.length > 0 ? 'summary' : 'selection');
  const [booked, setBooked] = useState<readonly BookingEntry[]>([]);
  const [colaboradorId, setColaboradorId] = useState('');
  const [chosenDay, setChosenDay] = useState('');
  const [anchor, setAnchor] = useState('');
  const [chosenTime, setChosenTime] = useState('');
  const saving = useSave();

  const now = new Date();
  const today = localDay(now);
  const day = chosenDay || today;
  const week = weekDays(anchor || day, today);
  const isEarlierWeekOver = weekDays(addDays(anchor || day, -7), today).length === 0;

  const professionals = useQuery(profissionaisQuery(slug, String(servico.id)));
  const colaborador = professionals.data?.find(({ id }) => id === colaboradorId);
  const times = useQuery(horariosOcupadosQuery(slug, colaboradorId, day));
  const clock = { day: today, hora: now.toTimeString().slice(0, 'hh:mm'.length) };
  const free =
    colaborador && times.data ? listFreeBookingSlots({ servico, colaborador, day }, times.data, cart, clock) : [];
  // Someone else may have taken it since.
  const time = free.includes(chosenTime) ? chosenTime : '';
  const selection = colaborador && time ? { servico, colaborador, day, hora: time } : null;

  function clearSelection() {
    setColaboradorId('');
    setChosenDay('');
    setAnchor('');
    setChosenTime('');
  }

  function addSelection(): boolean {
    if (!selection) {
      toast.error('Atenção', colaboradorId ? 'Selecione um horário' : 'Selecione um profissional');
      return false;
    }
    if (cart.some((entry) => bookingSlotsOverlap(selection, entry))) {
      toast.error(
        'Horário já selecionado',
        'Esse horário já está na sua lista de serviços ou conflita com outro serviço selecionado.',
      );
      return false;
    }
    setCart([...cart, { id: newId(), ...selection }]);
    clearSelection();
    return true;
  }

  /** Each entry is a booking of its own: those that fail stay in the cart. Answers the others, and the first failure. */
  async function bookAll(customer: CustomerData) {
    setCart(cart.map((entry) => ({ ...entry, isUnanswered: true })));
    const answers = await Promise.allSettled(
      cart.map((entry) =>
        publicBookingApi.createPublicBooking(slug, {
          servico_id: entry.servico.id,
          colaborador_id: entry.colaborador.id,
          data_agendamento: entry.day,
          hora_agendamento_inicio: entry.hora,
          hora_agendamento_fim: bookingEnd(entry),
          cliente_nome: customer.nome,
          cliente_telefone: customer.whatsapp,
          ...(customer.observacoes && { observacoes: customer.observacoes }),
          offline_id: entry.id,
        }),
      ),
    );
    const succeeded = cart.filter((_, index) => answers[index]?.status === 'fulfilled');
    setBooked((before) => [...before, ...succeeded]);
    setCart(
      cart.flatMap((entry, index) => {
        const answer = answers[index];
        if (answer?.status !== 'rejected') return [];
        return { ...entry, isUnanswered: entry.isUnanswered || mayHaveBeenTaken(answer.reason) };
      }),
    );
    if (succeeded.length > 0) writeCustomerCache(slug, customer);
    const failure = answers.find((answer) => answer.status === 'rejected');
    return { succeeded, failure };
  }

  return {
    view,
    cart,
    booked,
    professionals,
    colaboradorId,
    chooseProfessional(id: string) {
      if (id !== colaboradorId) setChosenTime('');
      setColaboradorId(id);
    },
    today,
    day,
    week,
    anchor: anchor || day,
    chooseDay(next: string) {
      if (next !== day) setChosenTime('');
      setChosenDay(next);
      setAnchor(next);
    },
    showNextWeek: () => setAnchor(addDays(anchor || day, 7)),
    showPreviousWeek: isEarlierWeekOver ? null : () => setAnchor(addDays(anchor || day, -7)),
    times,
    free,
    time,
    chooseTime: setChosenTime,
    selection,
    addSelection,
    clearSelection,
    show: setView,
    remove(entry: BookingEntry) {
      const left = cart.filter((one) => one !== entry);
      setCart(left);
      if (left.length === 0 && booked.length > 0) {
        toast.dismiss();
        setView('done');
      }
    },
    isBooking: saving.isSaving,
    book(customer: CustomerData): void {
      setView('summary');
      toast.dismiss();
      let more: string[] = [];
      void saving.run({
        async write() {
          const { succeeded, failure } = await bookAll(customer);
          more = succeeded.map(bookedText);
          if (!failure) return;
          const isInDoubt = cart.some((entry) => entry.isUnanswered && !succeeded.includes(entry));
          if (isInDoubt && !mayHaveBeenTaken(failure.reason)) more.unshift(EARLIER_TRY);
          throw failure.reason;
        },
        failure(error) {
          const reason = refusalMessage(error, mayHaveBeenTaken(error) ? ANSWER_LOST : 'Ocorreu um erro inesperado');
          const news = more.length > 0 ? [`${reason.replace(/\.$/, '')}.`, ...more].join(' ') : reason;
          toast.error('Erro ao criar agendamentos', news);
        },
        refresh: [horariosOcupadosKey(slug)],
        onSaved: () => setView('done'),
      });
    },
  };
}

const ANSWER_LOST = 'A resposta não chegou. Confira em “Meus agendamentos” antes de tentar de novo.';

/** Of a refusal: the time may be taken by the customer's own booking. */
const EARLIER_TRY = 'A tentativa anterior pode ter sido gravada: confira em “Meus agendamentos”.';

function bookedText({ servico, day, hora }: BookingEntry): string {
  return `${servico.nome} em ${shortDay(dayDate(day))} às ${hora} está agendado.`;
}
