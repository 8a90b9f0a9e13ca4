/*
 * Checks which parts of a rental get billed and what is advised about a customer's credit.
 * Contracts are built through `normalizeContrato`, so each row names only the fields that matter
 * and the rest take their defaults.
 */
import { expect, test } from 'vitest';
import { normalizeContrato } from '../contrato-record.ts';
import { billedParts, creditAdvice } from './billed-parts.ts';

const onCredit = {
  forma_pagamento_locacao: 'A prazo',
  forma_pagamento_locacao_codigo: 'prazo',
  forma_pagamento_caucao: 'Dinheiro',
  parcelas: 3,
};
/**
 * It keeps the 3 instalments of `onCredit`, to show that a card payment is booked without "em 3x".
 */
const byCard = { ...onCredit, forma_pagamento_locacao: 'Cartão', forma_pagamento_locacao_codigo: 'cartao_credito' };
const rental = (centavos: number, method: string) => ({ label: 'Locação', centavos, method });
const deposit = { label: 'Caução', centavos: 10_000, method: 'Dinheiro' };

// The rental is the total less the deposit: 30,000 - 10,000 = 20,000 centavos. The deposit is
// billed only if `valor_a_faturar_centavos` is above zero and it has no sale; a standing
// `venda_id` takes the rental out instead.
test.each([
  [{ caucao_venda_id: 'c', configuracoes_json: onCredit }, [rental(20_000, 'A prazo em 3x')]],
  [{ caucao_venda_id: 'c', configuracoes_json: byCard }, [rental(20_000, 'Cartão')]],
  [
    { status: 'entregue', valor_a_faturar_centavos: 30_000, configuracoes_json: onCredit },
    [rental(20_000, 'A prazo em 3x'), deposit],
  ],
  [{ status: 'entregue', venda_id: 'v', valor_a_faturar_centavos: 10_000, configuracoes_json: onCredit }, [deposit]],
  [{ valor_total_centavos: 0, valor_caucao_centavos: 0 }, []],
])('a rental of R$ 300,00 with a deposit of R$ 100,00 that is %o bills %o', (contrato, parts) => {
  // The row is spread after these amounts, so that the last one can set them to zero.
  const amounts = { valor_total_centavos: 30_000, valor_caucao_centavos: 10_000 };
  expect(billedParts(normalizeContrato({ id: '1', ...amounts, ...contrato }))).toEqual(parts);
});

// Advice needs a rental part. The third row has its rental sale and the fourth has a deposit as
// large as the total, so both give null.
test.each([
  [byCard, {}, 'mude o contrato para "A prazo" e abata em Clientes, Pendentes.'],
  [onCredit, {}, 'abata em Clientes, Pendentes.'],
  // Its deposit alone is billed again.
  [byCard, { status: 'entregue', venda_id: 'v', valor_a_faturar_centavos: 10_000 }, null],
  [byCard, { valor_total_centavos: 10_000 }, null],
])('credit pays for a rental that is %o, %o: %s', (configuracoes_json, changes, advice) => {
  const amounts = { valor_total_centavos: 30_000, valor_caucao_centavos: 10_000, cliente: { nome: 'Rafael' } };
  const contrato = normalizeContrato({ id: '1', ...amounts, configuracoes_json, ...changes });
  const text = advice && `Rafael tem R$\u00a0400,00 de crédito. Para usá-lo, ${advice}`;
  // Without credit there is no advice, whatever the contract.
  expect([creditAdvice(contrato, 40_000), creditAdvice(contrato, 0)]).toEqual([text, null]);
});
