import { expect, it } from 'vitest';
import type { Comanda } from '../comanda-record.ts';
import { comandaFormBody } from '../opening/comanda-form.ts';
import { filledComandaForm, replacesCard } from './comanda-edit.ts';

it.each([
  [new Date(2026, 2, 10, 0, 30).toISOString(), '2026-03-10T00:30'],
  [`${new Date(+new Date(2026, 2, 10, 22) + 5 * 3_600_000).toISOString().slice(0, 19)}+05:00`, '2026-03-10T22:00'],
  ['2026-03-10T14:00:00', '2026-03-10T14:00'],
  [null, null],
])('saves the planned check-in %s without moving it', (checkin_previsto, saved) => {
  expect(comandaFormBody(filledComandaForm({ checkin_previsto } as Comanda)).checkin_previsto).toBe(saved);
});

it.each([
  ['A1', ' A1 ', false],
  ['A1', 'B2', true],
  ['A1', '', true],
  [null, 'B2', false],
])('card %s, typed "%s": asks the owner is %s', (cartao_codigo_barras, cartao_codigo, asks) => {
  const comanda = { cartao_codigo_barras } as Comanda;
  expect(replacesCard(comanda, comandaFormBody({ ...filledComandaForm(comanda), cartao_codigo }))).toBe(asks);
});
