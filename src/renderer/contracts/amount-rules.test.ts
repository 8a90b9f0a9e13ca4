import { expect, test } from 'vitest';
import {
  type ContractTerms,
  contractAmounts,
  contractPendingCentavos,
  depositChange,
  depositShare,
  keepsDeposit,
} from './amount-rules.ts';

const charge = { produto_id: null, quantidade: 2, valor_unitario_centavos: 1500 };
const percent = (percentual: number) => ({ tipo: 'percentual', percentual, centavos: 0 }) as const;
const reais = (centavos: number) => ({ tipo: 'reais', percentual: 0, centavos }) as const;

test.each<[Partial<ContractTerms>, number[]]>([
  [{}, [13_000, 0, 13_000, 0]],
  [{ desconto: percent(10), caucao: percent(33.33) }, [13_000, 1300, 11_700, 3900]],
  [{ desconto: percent(150) }, [13_000, 13_000, 0, 0]],
  // Too much in reais is told apart, so that the form can refuse it.
  [{ desconto: reais(14_000), caucao: reais(5000) }, [13_000, 14_000, 0, 5000]],
])('the amounts of a contract for R$ 100,00 with R$ 30,00 of extra charges: %o', (terms, amounts) => {
  const { subtotalCentavos, descontoCentavos, totalCentavos, caucaoCentavos } = contractAmounts({
    baseCentavos: 10_000,
    itens: [charge, { ...charge, produto_id: '7' }],
    desconto: reais(0),
    caucao: null,
    ...terms,
  });
  expect([subtotalCentavos, descontoCentavos, totalCentavos, caucaoCentavos]).toEqual(amounts);
});

test.each([
  [{ status: 'aberto' }, 40_000],
  [{ status: 'Cancelado ' }, 0],
  [{ status: 'aberto', numero_venda: 12 }, 0],
  [{ status: 'finalizado' }, 0],
  [{ status: 'entregue', valor_a_faturar_centavos: 30_000 }, 30_000],
  [{ status: 'aberto', valor_caucao_centavos: 60_000 }, 0],
])('%o owes %i centavos', (contrato, owed) => {
  const amounts = { valor_total_centavos: 50_000, valor_caucao_centavos: 10_000 };
  expect(contractPendingCentavos({ ...amounts, ...contrato })).toBe(owed);
});

test.each([
  [30_000, 10_000, '33,33'],
  [10_000, 1250, '12,50'],
  [10_000, 1000, '10'],
  [0, 1000, '0'],
])('of %i centavos, a deposit of %i is %s%%', (valor_total_centavos, valor_caucao_centavos, share) => {
  expect(depositShare({ valor_total_centavos, valor_caucao_centavos })).toBe(share);
});

test.each([
  [[10_000, 'pix'], { from: 8000, to: 10_000, methods: null }],
  [[10_000, 'dinheiro'], { from: 8000, to: 10_000, methods: { from: 'pix', to: 'dinheiro' } }],
  [[8000, 'dinheiro'], { from: 8000, to: 8000, methods: { from: 'pix', to: 'dinheiro' } }],
  [[6000, 'pix'], { from: 8000, to: 6000, methods: null }],
  [[0, null], { from: 8000, to: 0, methods: null }],
  [[8000, 'pix'], null],
] as const)('a deposit of R$ 80,00 by Pix that becomes %o', (deposit, expected) => {
  const paid = ([valor_caucao_centavos, method]: readonly [number, string | null]) => ({
    valor_caucao_centavos,
    configuracoes_json: { forma_pagamento_caucao: method, forma_pagamento_caucao_codigo: method },
  });
  const charged = { ...paid([8000, 'pix']), caucao_venda_id: '12' };
  expect(depositChange(paid(deposit), charged)).toEqual(expected);
  // After the delivery, an undone deposit waits for "Faturar".
  expect(keepsDeposit(paid(deposit), { ...charged, caucao_venda_id: null, status: 'entregue' })).toBe(true);
});
