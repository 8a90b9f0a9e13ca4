/*
 * Pins down the order in which a credit form's refusals are chosen, and where the new balance on a
 * load's receipt comes from.
 */
import { expect, test } from 'vitest';
import { type CreditForm, checkCredit, creditRefusal, loadReceipt } from './credit-form.ts';

/**
 * A valid load of 10,00; the refusal cases override only the fields they are about.
 */
const load: CreditForm = { tipo: 'entrada', centavos: 1000, method: 'pix', notes: '' };

// Zero without a method must report the missing field, so that check comes first. The amount 3001
// passes as a load and fails as a withdrawal from 3000.
test.each<[Partial<CreditForm>, string | undefined]>([
  [{ centavos: null }, 'Preencha todos os campos obrigatórios.'],
  [{ centavos: 0, method: '' }, 'Preencha todos os campos obrigatórios.'],
  [{ centavos: 0 }, 'O valor deve ser maior que zero.'],
  [{ centavos: 3001 }, undefined],
  [{ tipo: 'saida', centavos: 3000 }, undefined],
  [{ tipo: 'saida', centavos: 3001 }, 'O cliente só tem R$ 30,00 de crédito disponível.'],
])('with a balance of 30,00, %j is refused with: %s', (typed, message) => {
  expect(creditRefusal({ ...load, ...typed }, 3000)?.message).toBe(message);
});

// A saldo_credito of zero falls back to 500 + 1000, but zero in centavos is taken as given.
test.each([
  [{}, 1500],
  [{ saldo_credito: 17.9 }, 1790],
  [{ saldo_credito: 0 }, 1500],
  [{ saldo_credito: 17.9, saldo_credito_centavos: 0 }, 0],
])('10,00 on top of 5,00, answered with %j, leaves %i centavos on the receipt', (answer, saldoAtualCentavos) => {
  expect(loadReceipt('Ana', 500, checkCredit(load, 500).body, answer)).toMatchObject({
    saldoAnteriorCentavos: 500,
    valorAdicionadoCentavos: 1000,
    saldoAtualCentavos,
  });
});
