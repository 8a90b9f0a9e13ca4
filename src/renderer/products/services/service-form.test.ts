import { expect, test } from 'vitest';
import { checkService, serviceFormOf } from './service-form.ts';

const filled = { ...serviceFormOf(null), nome: ' Corte ', precoCentavos: 1 };

test('a name and one centavo make a service, and what is left blank is sent as null', () => {
  expect(checkService({ ...filled, descricao: '  ' })).toEqual({
    body: {
      nome: 'Corte',
      descricao: null,
      preco: 0.01,
      categoria_id: null,
      tempo_estimado_minutos: 0,
      codigo_tributacao_nacional: null,
    },
    errors: { nome: null, precoCentavos: null },
  });
});

test.each([
  ['nome', '  '],
  ['precoCentavos', 0],
  ['precoCentavos', null],
] as const)('%s of %j is refused', (field, value) => {
  expect(checkService({ ...filled, [field]: value }).errors[field]).toBeTruthy();
});

test.each([
  ['45.9', 45],
  ['-30', 0],
])('%s typed minutes are sent as %i', (minutos, sent) => {
  expect(checkService({ ...filled, minutos }).body.tempo_estimado_minutos).toBe(sent);
});
