/*
 * Checks which obstacle checkoutStop reports first, starting from an order that passes and
 * changing one thing at a time. orderWith builds the order and stopOf reduces the answer to the
 * sheet and the description. The clock is passed in, so the results don't depend on the day the
 * tests run.
 */
import { expect, test } from 'vitest';
import { emptyDraft } from '../page/checkout-draft.ts';
import { chosenPayment } from '../payment/chosen-payment.ts';
import { type CheckoutStep, checkoutStop, type OrderToCheck } from './checkout-checks.ts';

/**
 * Months count from zero, so this is 10 March 2026 at noon, local time.
 */
const now = new Date(2026, 2, 10, 12);
/**
 * One method paid in cash and one paid online, so both the change rules and the document rule can
 * be reached.
 */
const formas = [
  { id: 'dinheiro', nome: 'Dinheiro', codigo: 'dinheiro', descricao: null },
  { id: 'pix', nome: 'Pix', codigo: 'pix_online', descricao: null },
] as unknown as Parameters<typeof chosenPayment>[1];

/**
 * cliente and numero are shortcuts into nested objects, merged with the defaults instead of
 * replacing them.
 */
interface Changes extends Partial<Omit<OrderToCheck, 'dadosCliente' | 'confirmacaoEndereco'>> {
  cliente?: Partial<OrderToCheck['dadosCliente']>;
  numero?: string;
}

/** An order of R$ 50,00 that may go out, but for the changes. */
function orderWith({ cliente, numero = '80', ...changes }: Changes): OrderToCheck {
  const dadosCliente = {
    ...emptyDraft.dadosCliente,
    nome: 'Marina',
    telefone: '(19) 99876-5432',
    endereco: 'Rua das Flores',
    formaPagamentoId: 'dinheiro',
    ...cliente,
  };
  // payment is derived from the merged customer data, so changing formaPagamentoId in a test also
  // changes the kind of payment. The remaining changes come last and win over the defaults.
  return {
    ...emptyDraft,
    dadosCliente,
    confirmacaoEndereco: { ...emptyDraft.confirmacaoEndereco, numero },
    valorTroco: '',
    trocoDefinido: true,
    totalCentavos: 5000,
    payment: chosenPayment(dadosCliente.formaPagamentoId, formas),
    ...changes,
  };
}

/**
 * Gives undefined when nothing stops the order, otherwise the pair [sheet, description], each of
 * which may itself be undefined.
 */
const stopOf = (changes: Changes, step: CheckoutStep = 'revisar') => {
  const stop = checkoutStop(step, orderWith(changes), now);
  return stop && [stop.sheet, stop.news?.[1]];
};

// Includes the edges that just pass: cash of exactly 50 reais for a total of 5000 centavos, and a
// time one minute after now. A pickup passes without street and number.
test('a whole order goes on', () => {
  expect(stopOf({})).toBeUndefined();
  expect(stopOf({ tipoEntrega: 'retirar', numero: '', cliente: { endereco: '' } })).toBeUndefined();
  expect(stopOf({ cliente: { formaPagamentoId: 'pix', cpf: '11.222.333/0001-81' } })).toBeUndefined();
  expect(stopOf({ valorTroco: '50' })).toBeUndefined();
  expect(stopOf({ agendamentoDataHora: '2026-03-10T12:01' })).toBeUndefined();
});

// The refused edges: a time equal to now counts as passed, and 45 reais are 4500 centavos against
// 5000.
test.each<[string, Changes, (string | undefined)[]]>([
  ['no name', { cliente: { nome: ' ' } }, ['guest-data', undefined]],
  ['half a phone', { cliente: { telefone: '(19) 998' } }, ['guest-data', 'Informe um telefone valido para continuar.']],
  ['a wrong CPF', { cliente: { cpf: '111.111.111-11' } }, [undefined, 'Confira o documento informado para continuar.']],
  ['no document for the site', { cliente: { formaPagamentoId: 'pix' } }, ['document', undefined]],
  ['a time that has passed', { agendamentoDataHora: '2026-03-10T12:00' }, ['time', expect.stringContaining('futuro')]],
  ['a time that is none', { agendamentoDataHora: 'amanhã' }, ['time', 'Escolha uma data e horario validos.']],
  ['too little cash', { valorTroco: '45' }, [undefined, expect.stringContaining('maior ou igual ao total')]],
  ['cash without an answer', { trocoDefinido: false }, ['change', undefined]],
])('%s holds it up', (_, changes, stop) => {
  expect(stopOf(changes)).toEqual(stop);
});

test('missing fields are named together, after wrong ones', () => {
  // Three fields are missing at once. "revisar" names the address before the payment, "confirmar"
  // the payment first.
  const nothing = { numero: '', cliente: { endereco: '', formaPagamentoId: '' } };
  expect(stopOf(nothing)).toEqual([undefined, 'Preencha Endereço de entrega, Número do endereço, Forma de pagamento']);
  expect(stopOf(nothing, 'confirmar')).toEqual([
    undefined,
    'Preencha Forma de pagamento, Endereço de entrega, Número do endereço',
  ]);
  // With a past time added, the schedule is reported instead of the missing fields.
  expect(stopOf({ ...nothing, agendamentoDataHora: '2026-03-09T12:00' })?.[0]).toBe('time');
});
