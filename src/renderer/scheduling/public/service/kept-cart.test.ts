import { expect, test } from 'vitest';
import type { BookingEntry } from '../booking-slots.ts';
import { keepCart, readCart, renewChoice } from './kept-cart.ts';

test('a choice is booked anew once its booking was cancelled, and the others are as they were', () => {
  const choice = { servico: { id: '1' }, colaborador: { id: '2' }, day: '2999-03-10', isInDoubt: true };
  const cart = ['10:00', '11:00'].map((hora) => ({ ...choice, hora, id: hora }) as BookingEntry);
  keepCart('barbearia', cart);
  renewChoice('barbearia', {
    ...{ id: '9', cliente_nome: 'Rui' },
    ...{ data_agendamento: '2999-03-10', hora_agendamento_inicio: '11:00:00' },
  });
  expect(readCart('barbearia')).toEqual([
    cart[0],
    { ...cart[1], id: expect.not.stringMatching('11:00'), isInDoubt: false },
  ]);
});
