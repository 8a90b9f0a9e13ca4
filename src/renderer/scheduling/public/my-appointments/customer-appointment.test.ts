import { expect, test } from 'vitest';
import { canBeCancelled, priceOf, startText, statusBadge } from './customer-appointment.ts';

const agendamento = { id: '1', cliente_nome: 'Ana', data_agendamento: '2026-03-05', hora_agendamento_inicio: '14:30' };

test('an appointment tells its start, in older records too', () => {
  expect(startText(agendamento)).toBe('qui, 05/03/2026 às 14:30');
  const older = { hora_agendamento_inicio: '', hora_agendamento: '09:00:00' };
  expect(startText({ ...agendamento, ...older, data_agendamento: '2026-03-05T12:00:00-03:00' })).toBe(
    'qui, 05/03/2026 às 09:00',
  );
  expect(startText({ ...agendamento, data_agendamento: 'a combinar' })).toBe('a combinar às 14:30');
});

test('the price is that of the appointment, else that of the service', () => {
  expect(priceOf({ ...agendamento, valor: '80.50', servico_preco: 70 })).toBe(80.5);
  expect(priceOf({ ...agendamento, valor: 0, servico_preco: 70 })).toBe(70);
});

test.each([
  ['CONFIRMADO', 'CONFIRMADO', true],
  ['pendente', 'AGENDADO', true],
  ['nao_compareceu', 'NÃO COMPARECEU', true],
  ['Cancelado', 'CANCELADO', false],
  ['concluido', 'CONCLUÍDO', false],
  ['em espera', 'EM ESPERA', true],
])('the status %s reads %s', (status, text, cancellable) => {
  expect(statusBadge(status).text).toBe(text);
  expect(canBeCancelled({ ...agendamento, status }, new Date('2026-03-05T14:29'))).toBe(cancellable);
  expect(canBeCancelled({ ...agendamento, status }, new Date('2026-03-05T14:30'))).toBe(false);
});
