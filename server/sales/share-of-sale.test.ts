/*
 * These cases check how one sale is split among its sellers, and that a sale without an
 * appointment goes whole to one person. They vary a single fixture by seller, and the expected
 * payments follow the seller's part of the total.
 */
import { expect, test } from 'vitest';
import { newItemVenda, newVenda, type Venda } from './records/vendas.ts';
import { shareOfSale } from './share-of-sale.ts';

const line = (id: string, total_centavos: number, colaborador_id?: string | null) =>
  newItemVenda({
    id,
    descricao: id,
    quantidade: 1,
    valor_unitario_centavos: total_centavos,
    total_centavos,
    colaborador_id,
  });

/**
 * The lines come to 10000, and the discount of 1000 leaves 9000, which the two payments add up to.
 * So 10% comes off each line: 6000 becomes 5400.
 */
const sale = {
  ...newVenda({
    numero_venda: 1,
    usuario_id: 'dona',
    responsavel_venda_id: 'caixa',
    agendamento_id: 'horário',
    total_centavos: 9000,
    desconto_geral_centavos: 1000,
    itens: [line('corte', 6000, 'ana'), line('barba', 2000, 'beto'), line('pomada', 2000, null)],
  }),
  pagamentos: [
    { metodo: 'pix', valor_centavos: 3000, metadados: null },
    { metodo: 'dinheiro', valor_centavos: 6000, metadados: null },
  ],
} as unknown as Venda;

test.each([
  ['ana', 5400, [1800, 3600]],
  ['beto', 1800, [600, 1200]],
  ['caixa', 1800, [600, 1200]],
])('of an appointment that three sold to, %s has %i centavos', (seller, total_centavos, paid) => {
  const share = shareOfSale(sale, seller);
  expect(share).toMatchObject({ total_centavos, itens: [{}] });
  expect(share?.pagamentos.map(({ valor_centavos }) => valor_centavos)).toEqual(paid);
});

// Without an appointment, the members named on the lines earn nothing from it.
test.each([
  ['caixa', 9000],
  ['ana', undefined],
])('a sale at the counter counts for whoever made it: %s has %j', (seller, total) => {
  expect(shareOfSale({ ...sale, agendamento_id: null }, seller)?.total_centavos).toBe(total);
});
