import { expect, test } from 'vitest';
import type { Cliente } from '../../../customers/cliente-record.ts';
import { debtorsOf, linesOf, noTender, type PaymentLine, pagamentoOf, paysExactly } from './closing-payment.ts';

const [ana, bia, caio] = ['ana', 'bia', 'caio'].map((id) => ({ id }) as Cliente);
const line = (metodo: string, valorCentavos: number, more: Partial<PaymentLine> = {}) => ({
  ...noTender,
  id: metodo,
  metodo,
  valorCentavos,
  ...more,
});

test.each([
  ['no method', [line('', 1000)], false],
  ['cash that is short', [line('dinheiro', 1000, { receivedCentavos: 999 })], false],
  ['exact cash', [line('dinheiro', 1000, { receivedCentavos: 1000 })], true],
  ['credit without a customer', [line('prazo', 1000)], false],
  ['lines that leave a centavo', [line('pix', 600), line('cartao_debito', 399)], false],
  ['lines above a total that was discounted since', [line('pix', 600), line('cartao_debito', 900)], false],
])('R$ 10,00 paid with %s', (_, lines, isPaid) => {
  expect(paysExactly(lines, 1000)).toBe(isPaid);
});

test.each([
  ['dinheiro', { recebido_centavos: 5000, status: 'aprovado' }],
  ['pix', { recebido_centavos: 3000, status: 'aprovado' }],
  ['prazo', { recebido_centavos: 3000, status: 'pendente', cliente_id: 'ana' }],
])('%s takes of the cash and the customer entered only what is its own', (metodo, own) => {
  const sent = pagamentoOf(line(metodo, 3000, { receivedCentavos: 5000, cliente: ana }));
  expect(sent).toEqual({ metodo, valor_centavos: 3000, ...own });
});

test('the debtors of a mixed payment are those of its credit lines, not who was chosen before', () => {
  const mixedLines = [
    line('prazo', 100, { cliente: bia }),
    line('pre_pago', 100, { cliente: ana }),
    line('prazo', 100, { cliente: caio }),
    line('prazo', 100, { cliente: bia }),
  ];
  const payment = { ...line('pagamento_misto', 0, { cliente: ana }), mixedLines };
  expect(debtorsOf(linesOf(payment, 400))).toEqual([bia, caio]);
});
