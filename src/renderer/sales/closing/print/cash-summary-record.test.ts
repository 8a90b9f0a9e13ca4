import { expect, test } from 'vitest';
import { emptyResumoCaixa } from '../../../data/caixa/resumo-caixa.ts';
import { buildCashSummaryA4Html } from './cash-summary-a4.ts';
import { cashSummaryToPrint, type ShownShift } from './cash-summary-record.ts';

const shift = emptyResumoCaixa('05/03/2025');
const shown: ShownShift = { isOpen: true, day: '', openedOn: '2025-03-04', note: 'Faltou <b>troco' };

test.each<[string, Partial<ShownShift>, boolean, string | undefined]>([
  ['the open shift', {}, true, shown.note],
  ['the shift just closed', { isOpen: false }, false, shown.note],
  ['a day of the open shift', { day: '2025-03-04' }, true, undefined],
  ['a day before it', { day: '2025-03-03' }, false, undefined],
])('what is printed for %s', (_, screen, isOpen, observacao) => {
  expect(cashSummaryToPrint(shift, { ...shown, ...screen }, true)).toMatchObject({ isOpen, observacao });
});

test('the sheet leaves out what brought nothing, and prints a note as text', () => {
  const produtosVendidos = [
    { codigoBarras: '', nome: 'Queijo', quantidade: 0.75, total: 30 },
    { codigoBarras: '789', nome: 'Brinde', quantidade: 2, total: 0 },
  ];
  const cash = { dinheiroEmEspecie: 80, sinaisDeReservas: 100 };
  const sheet = (withProducts: boolean) =>
    buildCashSummaryA4Html(
      cashSummaryToPrint({ ...shift, ...cash, totalTaxas: 3.2, produtosVendidos }, shown, withProducts),
      {},
      { operator: 'Helena', time: '05/03/2025, 18:00' },
    )
      .replace(/^.*<body>|<[^>]*>/gs, ' ')
      .replace(/\s+/g, ' ');

  expect(sheet(true)).toContain(
    'Fundo de Abertura R$ 0,00 Vendas Pagas R$ 0,00 Taxas - R$ 3,20 Produtos Vendidos Cód. Barras Produto Qtd Valor ' +
      '- Queijo 0,750 R$ 30,00 Saldo em Caixa -R$ 3,20 Dinheiro em espécie no caixa R$ 80,00 ' +
      'Some os sinais de reservas pagos em dinheiro (R$ 100,00 ao todo) ● CAIXA ABERTO Observações: Faltou &lt;b&gt;troco TOLVARIN',
  );
  expect(sheet(false)).not.toContain('Produtos Vendidos');
});
