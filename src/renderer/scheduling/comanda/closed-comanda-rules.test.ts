import { expect, test } from 'vitest';
import type { ItemVendaDetalhe } from '../../sales/venda-record.ts';
import type { AgendamentoItem } from '../agendamento-item-record.ts';
import { billedLines, paymentMethodsText } from './closed-comanda-rules.ts';

test.each([
  [['pix', 'pix', 'dinheiro'], 'Pix + Dinheiro'],
  [['cartao_credito'], 'Cartao de credito'],
  [['PRE_PAGO', ''], 'Pre-pago + -'],
  [[], '-'],
])('a sale paid by %j', (methods, text) => {
  expect(paymentMethodsText(methods.map((metodo) => ({ metodo })))).toBe(text);
});

test('what was exchanged since the billing stands in place of what was ordered', () => {
  const ordered = [{ id: 'i', descricao_snapshot: 'Pomada', quantidade: 1, valor_unitario: 42 }] as AgendamentoItem[];
  const sold = [{ id: 'v', descricao: 'Óleo', quantidade: 2, valorTotal: 76, responsavelVenda: 'Taís' }];
  const agendamento = { colaborador: { id: 'b', nome: 'Breno' } };
  expect(billedLines(agendamento, sold as ItemVendaDetalhe[], ordered)).toMatchObject([
    { nome: 'Óleo', centavos: 7600, profissional: 'Taís' },
  ]);
  const unnamed = sold.map((item) => ({ ...item, responsavelVenda: null }));
  expect(billedLines(agendamento, unnamed as ItemVendaDetalhe[], ordered)).toMatchObject([{ profissional: 'Breno' }]);
  expect(billedLines(agendamento, [], ordered)).toMatchObject([{ nome: 'Pomada', centavos: 4200 }]);
});
