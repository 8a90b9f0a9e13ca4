import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { toast } from '../../shell/ui/toast.ts';
import { printContextFor } from '../print-context.ts';
import { printComandaReceipt } from './comanda-receipt.ts';
import { printAbatimentoReceipt } from './debt-receipt.ts';
import { printMultiSaleReceipt } from './multi-sale-receipt.ts';
import { printSaleReceipt } from './sale-receipt.ts';
import { a4SaleReceipt } from './sale-receipt-a4.ts';
import { type ReceiptSale, receiptSale, type SaleToPrint } from './sale-receipt-record.ts';
import { thermalSaleReceipt } from './sale-receipt-thermal.ts';

const formas = [{ codigo: 'prazo', nome: 'A prazo' }] as FormaPagamento[];

test.each<[string, SaleToPrint, Partial<ReceiptSale>]>([
  [
    'as the counter holds it',
    {
      total_centavos: 9000,
      itens: [{ descricao: 'Pão', quantidade: 2, valor_unitario_centavos: 4500, total_centavos: 9000 }],
      pagamentos: [
        { metodo: 'dinheiro', valor_centavos: 4000, recebido_centavos: 10_000, troco_centavos: 6000 },
        { metodo: 'prazo', valor_centavos: 5000 },
      ],
    },
    { totalCentavos: 9000, status: 'aprovado parcial', recebidoCentavos: 10_000, trocoCentavos: 6000 },
  ],
  [
    'of comandas with cover, service fee and a discount',
    {
      valorTotal: 125,
      descontoGeralCentavos: 500,
      comandaCouvertTotalCentavos: 2000,
      comandaTaxaServicoTotalCentavos: 1000,
    },
    { subtotalCentavos: 10_000, couvertCentavos: 2000, taxaServicoCentavos: 1000, descontoCentavos: 500 },
  ],
  ['of nothing', { valorTotal: 0 }, { subtotalCentavos: null, status: '', totalDevidoCentavos: 0, origem: '' }],
  [
    'of the marketplace, told by the status of its payment',
    { valorTotal: '1.250,50', pagamentos: [{ statusPagamento: 'estornado' }], ...{ origemVenda: 'delivery' } },
    { totalCentavos: 125_050, status: 'estornado', origem: 'Delivery (Tolvarin)' },
  ],
  [
    'with one installment paid late',
    { valorTotal: 300, valorJurosPago: 2, valorTotalPagoComEncargos: 102 },
    { jurosCentavos: 200, totalDevidoCentavos: 30_200 },
  ],
  [
    'that is owed in part, and was paid late in part',
    { contextoImpressao: 'pendencia', valorTotal: 300, valorAtualizadoPendente: 203, valorTotalPagoComEncargos: 102 },
    { jurosCentavos: 0, totalDevidoCentavos: 20_300 },
  ],
  [
    'that is owed, with charges but no sum',
    { contextoImpressao: 'pendencia', valorTotal: 50, valorJurosPendente: 2, valorMultaPendente: '1,00' },
    { totalDevidoCentavos: 5300 },
  ],
])('a sale %s', (_kind, sale, told) => expect(receiptSale(sale, formas)).toMatchObject(told));

test('a sale that was not numbered is known by its time', () => {
  const dataCriacao = '2026-12-21T17:05:09Z';
  expect(receiptSale({ dataCriacao }, formas).numero).toBe(`VD${String(Date.parse(dataCriacao)).slice(-6)}`);
});

test.each([
  [{ quantidade: 0.5, produto: { tipoVenda: 'peso' } }, '500 g'],
  [{ quantidade: '2', unidade: null, produto: { unidade: 'cx' } }, '2 cx'],
  [{ valorTotal: 10, valorUnitario: 4 }, '2,5 un'],
])('the quantity of %j', (item, quantity) => {
  expect(receiptSale({ itens: [item] }, formas).itens[0]?.quantidade).toBe(quantity);
});

test('on a sheet, the payments of a debt that was paid in part add up to the sale', () => {
  const pagamentos = [
    { metodo: 'prazo', valor: 58.59, statusPagamento: 'aprovado' },
    { metodo: 'dinheiro', valor: 20.33, valorRecebido: 20.33, statusPagamento: 'aprovado' },
    { metodo: 'prazo', valor: 38.26, statusPagamento: 'pendente' },
  ];
  const sale = receiptSale({ valorTotal: 58.59, pagamentos }, formas);
  const customer = { nome: '', documento: '', endereco: '' };
  const page = a4SaleReceipt({ sale, company: {}, customer, title: 'CUPOM NÃO FISCAL', operator: 'Helena' });
  const [, payments = ''] = page.split('Forma de pagamento');
  expect(payments.match(/\d+,\d\d/g)).toEqual(['20,33', '38,26']);
});

test.each([
  ['cancelado', '*** VENDA CANCELADA ***'],
  ['estornado', '*** VENDA ESTORNADA ***'],
])('the copy of a sale that is %s says so on every paper', (statusPagamento, words) => {
  const sale = receiptSale({ numero_venda: 505, valorTotal: 10, statusPagamento }, formas);
  const customer = { nome: '', documento: '', endereco: '' };
  const receipt = { sale, company: {}, customer, title: 'CUPOM NÃO FISCAL', operator: 'Helena' };
  const roll = thermalSaleReceipt(receipt, printContextFor({}, undefined), 1);
  expect(a4SaleReceipt(receipt)).toContain(`Nº 505 — ${words}</div>`);
  expect(roll).toContain(words);
  expect(roll).not.toContain('FINALIZADA');
});

test('the receipt of a paid instalment adds up to the sale', async () => {
  answerCalls({ balcao: { modo_conexao: 'sistema', impressora_nome: 'Térmica' } });
  const print = vi.fn(async (_request: { html: string }) => ({ ok: true }));
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso: print });
  const ofThree = { totalVendaCentavos: 30_000, totalAtualizadoCentavos: 10_000, valorAbatidoCentavos: 10_000 };
  await printAbatimentoReceipt({ ...ofThree, valorRestanteCentavos: 20_000, quitado: false });
  expect(print.mock.calls[0]?.[0].html).toMatch(/TOTAL DEVIDO<\/td><td>:<\/td><td>R\$\s300,00/);
});

const showError = vi.spyOn(toast, 'error').mockReturnValue(1);
beforeEach(() => showError.mockClear());
afterEach(() => vi.unstubAllGlobals());

test('the user learns of each receipt that does not come out', async () => {
  const close = vi.fn();
  expect(await printSaleReceipt({ sale: null, autoClosePreview: close })).toBe(false);
  expect(await printMultiSaleReceipt([])).toBe(false);
  expect(await printComandaReceipt(null)).toBe(false);
  expect([close, showError].map(({ mock }) => mock.calls)).toEqual([[], []]);

  answerCalls(new Error('sem conexão'));
  expect(await printSaleReceipt({ sale: {}, destino: 'pdf', autoClosePreview: close })).toBe(false);
  expect(await printMultiSaleReceipt([{}])).toBe(false);
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso: vi.fn() });
  expect(await printComandaReceipt({ numero: 1, total_centavos: 0, itens: [] })).toBe(false);
  expect(close).toHaveBeenCalledOnce();
  expect(showError.mock.calls).toEqual([
    ['Erro ao salvar PDF', 'sem conexão'],
    ['Erro ao imprimir', 'sem conexão'],
    ['Erro ao imprimir', expect.stringContaining('Nenhuma configuracao de impressora foi encontrada')],
  ]);
});

test('a PDF that the user gave up is not saved, and no failure', async () => {
  answerCalls([]);
  vi.stubGlobal('tolvarinDesktop', { salvarPdfDeHtml: async () => ({ ok: true, canceled: true }) });
  expect(await printSaleReceipt({ sale: {}, destino: 'pdf' })).toBe(false);
  expect(await printComandaReceipt({ numero: 1, total_centavos: 0, itens: [] }, { destino: 'pdf' })).toBe(false);
  expect(showError).not.toHaveBeenCalled();
});
