import { expect, test } from 'vitest';
import { canSaveReminder, emptyReminder, type ReminderForm, reminderFormOf, reminderPayload } from './reminder-form.ts';

const form: ReminderForm = { ...emptyReminder('2024-05-10'), nome: 'Ligar para a Ana' };

test.each<[Partial<ReminderForm>, boolean]>([
  [{}, true],
  [{ nome: '  ' }, false],
  [{ data_inicio: '' }, false],
  [{ data_fim: '2024-05-09' }, false],
  [{ data_fim: '2024-05-10', repeticao: 'diario', data_fim_repeticao: '2024-05-09' }, false],
  [{ repeticao: 'nunca', data_fim_repeticao: '2024-05-09' }, true],
  [{ todo_dia: true, data_inicio: '', data_fim: '2024-05-09' }, true],
])('a reminder with %j can be saved: %s', (typed, canSave) => {
  expect(canSaveReminder({ ...form, ...typed })).toBe(canSave);
});

test('what is empty or no longer shown is not sent', () => {
  expect(reminderPayload({ ...form, data_fim_repeticao: '2024-06-10' })).toEqual({
    nome: 'Ligar para a Ana',
    todo_dia: false,
    data_inicio: '2024-05-10',
    repeticao: 'nunca',
    notificar_sistema: true,
    notificar_whatsapp: false,
  });
});

test('a stored reminder comes into the form with its days, and notifies by the system unless told otherwise', () => {
  const stored = { id: '1', nome: 'Balanço', todo_dia: false, repeticao: 'anual' } as const;
  const dates = { data_inicio: '2024-05-10T00:00:00.000Z', data_fim: null };
  expect(reminderFormOf({ ...stored, ...dates })).toEqual({
    ...emptyReminder('2024-05-10'),
    nome: 'Balanço',
    repeticao: 'anual',
  });
});
