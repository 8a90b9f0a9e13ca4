import { tmpdir } from 'node:os';
import type { Page } from '@playwright/test';
import type { PrintRequest } from '../../src/ipc/empresa-bridge.ts';
import { ChromiumHiddenPages } from '../../src/main/shell/chromium-hidden-pages.ts';
import { requireChromium } from '../../src/main/shell/find-chromium.ts';
import type { DeliveryOrder } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import type { ComandaReceiptData } from '../../src/renderer/printing/receipts/comanda-receipt-record.ts';
import type { SaleToPrint } from '../../src/renderer/printing/receipts/sale-receipt-record.ts';
import { extractThermalPrintText } from '../../src/services/printing/thermal-text.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';
import { pdfPageSizes } from '../../testing/browser/pdf-page-sizes.ts';

declare const tested: typeof import('../../testing/pages/receipts-page.ts');
declare global {
  var printRequests: PrintRequest[];
}

const hiddenPages = new ChromiumHiddenPages(requireChromium(), tmpdir());
test.afterAll(() => hiddenPages.close());

const shop = {
  id: 'loja',
  nome: 'Empório São João',
  rua: 'Rua das Flores, 12',
  bairro: 'Centro',
  cidade: 'Campinas',
  estado: 'SP',
  cnpj: '90410827000166',
};
const counter = { modo_conexao: 'sistema', impressora_nome: 'Caixa', largura_papel_mm: 80, quantidade_vias_cupom: 1 };

test.beforeEach(async ({ page }) => {
  const formas = [
    { codigo: 'dinheiro', nome: 'Dinheiro' },
    { codigo: 'prazo', nome: 'A prazo' },
  ];
  await page.route('**/api/empresa', (route) => route.fulfill({ json: [shop] }));
  await page.route('**/api/pagamentos/formas', (route) => route.fulfill({ json: formas }));
  await setPrinters(page, { balcao: counter });
  await page.goto('/api/health');
  await loadInPage(page, 'receipts-page.ts');
  await page.evaluate(() => {
    localStorage.setItem('companyId', 'loja');
    localStorage.setItem('user', JSON.stringify({ id: '1', nome: 'Helena' }));
    globalThis.printRequests = [];
    const imprimirSilencioso = async (request: PrintRequest) => {
      printRequests.push(request);
      return { ok: true, error: null, printerName: null };
    };
    globalThis.tolvarinDesktop = { imprimirSilencioso } as unknown as typeof tolvarinDesktop;
  });
});

const nfce = {
  chave: '35261290410827000166650010000012341123456789',
  protocolo: '135260001234567',
  qrCode: 'https://nfce.example/?p=35|2',
  cpfConsumidor: '12345678909',
};

const sale: SaleToPrint = {
  numero_venda: 1234,
  criado_em: '2026-12-21T17:05:00Z',
  valorTotal: 69.7,
  descontoGeralCentavos: 500,
  itens: [
    {
      descricao: 'X-Burger da casa - Bacon',
      quantidade: 2,
      valorTotal: 49.8,
      componentes: [{ nome: 'Bacon', preco_centavos: 300 }],
      observacao: '+Bacon | sem <molho>',
    },
    { descricao: 'Queijo minas', produto: { tipoVenda: 'peso' }, quantidade: 0.5, valorTotal: 19.9 },
  ],
  pagamentos: [
    { metodo: 'dinheiro', valor: 30, valorRecebido: 50, troco: 20, statusPagamento: 'aprovado' },
    { metodo: 'prazo', valor: 19.85, valorRecebido: 0, statusPagamento: 'pendente' },
    { metodo: 'prazo', valor: 19.85, valorRecebido: 0, statusPagamento: 'pendente' },
  ],
};

const comanda: ComandaReceiptData = {
  numero: '12',
  mesa_numero: '5',
  cliente_nome: 'João Batista de Almeida',
  responsavel_nome: 'Ana',
  data_abertura: '2026-12-21T23:15:00Z',
  data_fechamento: '2026-12-22T01:40:00Z',
  status: 'fechada',
  total_centavos: 3170,
  taxa_servico_percentual: 10,
  taxa_servico_total_centavos: 270,
  couvert_quantidade_pessoas: 1,
  couvert_total_centavos: 200,
  itens: [
    ...['2026-12-21T23:20:00Z', '2026-12-22T00:10:00Z'].map((criado_em) => ({
      descricao: 'Pastel de queijo',
      quantidade: 1,
      total_centavos: 1350,
      observacoes: 'sem pimenta',
      lancado_por_nome: 'Ana',
      criado_em,
    })),
    { descricao: 'Caldo', quantidade: 1, total_centavos: 0, brinde: true },
    { descricao: 'Torrada', quantidade: 1, total_centavos: 900, status: 'cancelado' },
  ],
};

test('the receipt of a sale', async ({ page }) => {
  const receipt = { sale, customer: { nome: 'Rui Lima', cpf: '12345678909' }, nfceData: nfce, cupomFiscal: true };
  const { html } = await printed(page, (options: typeof receipt) => tested.printSaleReceipt(options), receipt);
  expect(await thermalText(html, 80)).toBe(`
Emporio Sao Joao
Rua das Flores, 12, Centro
Campinas - SP
CNPJ: 90.410.827/0001-66
Cliente: Rui Lima
CPF: 123.456.789-09
------------------------------------------------
CUPOM FISCAL
VENDA #1234
DATA DA VENDA: 21/12/2026, 14:05
ITEM               QTD                     VALOR
X-Burger da casa   2 un                    49,80
------------------------------------------------
Queijo minas       500 g                   19,90
------------------------------------------------
FORMA DE PAGAMENTO                         MISTO
Dinheiro                                R$ 30,00
A prazo (2x)                            R$ 39,70
STATUS                          APROVADO PARCIAL
SUBTOTAL                                R$ 74,70
DESCONTO                               - R$ 5,00
VALOR DA VENDA                          R$ 69,70
VALOR RECEBIDO                          R$ 50,00
TROCO                                   R$ 20,00
OPERADOR: Helena
------------------------------------------------
NFC-e - NOTA FISCAL DO CONSUMIDOR ELETRONICA
3526 1290 4108 2700 0166 6500 1000 0012 3411
2345 6789
Protocolo: 135260001234567
[https://nfce.example/?p=35|2]
Consulte pela Chave de Acesso em:
https://www.nfce.fazenda.sp.gov.br/consulta
*** VENDA FINALIZADA ***
Obrigado pela preferencia!
Volte sempre!
Venda realizada via www.tolvarin.com.br
______________________________
Assinatura
`);
});

test('several sales and a comanda on one receipt', async ({ page }) => {
  const paidLate = { valorJurosPago: 2, valorTotalPagoComEncargos: 102 };
  const sales: SaleToPrint[] = [
    { ...sale, pagamentos: [{ metodo: 'dinheiro', valor: 69.7 }] },
    {
      numero_venda: 1300,
      dataCriacao: '20/11/2026 09:10:11',
      statusPagamento: 'aprovado',
      valorTotal: 300,
      ...paidLate,
    },
  ];
  await setPrinters(page, { balcao: { ...counter, largura_papel_mm: 58 } });
  const { html } = await printed(
    page,
    ({ sales, comanda, nfce }) => {
      const block = tested.buildComandaBlockHtml(comanda, { paperWidth: '58' }, 2, 3);
      return tested.printMultiSaleReceipt(sales, null, [nfce], [{ html: block, totalReais: 31.7 }]);
    },
    { sales, comanda, nfce },
  );
  expect(await thermalText(html, 58)).toBe(`
Emporio Sao Joao
Rua das Flores, 12, Centro
Campinas - SP
CNPJ: 90.410.827/0001-66
--------------------------------
VENDA #1234 - CUPOM FISCAL
DATA DA VENDA: 21/12/2026, 14:05
ITEM         QTD           VALOR
X-Burger da  2 un          49,80
casa
--------------------------------
Queijo minas 500 g         19,90
FORMA DE PAGAMENTO      Dinheiro
STATUS                  APROVADO
SUBTOTAL                R$ 74,70
DESCONTO               - R$ 5,00
VALOR DA VENDA          R$ 69,70
OPERADOR: Helena
CPF: 123.456.789-09
NFC-e
3526 1290 4108 2700 0166 6500
1000 0012 3411 2345 6789
Protocolo: 135260001234567
[https://nfce.example/?p=35|2]
- - - - - - - - - - - - - - - -
VENDA #1300 - CUPOM NAO FISCAL
DATA DA VENDA: 20/11/2026, 09:10
ITEM         QTD           VALOR
VENDA AVULSA 1 un         300,00
STATUS                  APROVADO
VALOR DA VENDA         R$ 300,00
JUROS                    R$ 2,00
TOTAL DEVIDO           R$ 302,00
OPERADOR: Helena
- - - - - - - - - - - - - - - -
COMANDA #12
- MESA 5
CLIENTE: Joao Batista de Almeida
GARCOM:                      Ana
DATA:                 21/12/2026
HORA CHEGADA:              20:15
HORA SAIDA:                22:40
ITEM         QTD           VALOR
Pastel de    2 un       R$ 27,00
queijo
OBS: sem
pimenta
20:20h Ana
--------------------------------
Caldo        1 un        R$ 0,00
BRINDE
COUVERT (1 PESSOA)       R$ 2,00
TAXA DE SERVICO (10,00%) R$ 2,70
TOTAL                   R$ 31,70
--------------------------------
TOTAL GERAL: R$ 403,40
3 vendas selecionadas
`);
});

test('the receipt of a comanda', async ({ page }) => {
  await page.evaluate(writeDatesWithoutComma);
  const payments = { pagamentosParciais: [{ participante: 'Rui', metodo_label: 'Pix', valor_centavos: 1000 }] };
  const { html } = await printed(page, (data: ComandaReceiptData) => tested.printComandaReceipt(data), {
    ...comanda,
    ...payments,
    saldoRestanteCentavos: 2170,
  });
  expect(await thermalText(html, 80)).toBe(`
Emporio Sao Joao
Rua das Flores, 12, Centro
Campinas - SP
CNPJ: 90.410.827/0001-66
------------------------------------------------
COMANDA #12
MESA:                                          5
CLIENTE:                 Joao Batista de Almeida
GARCOM:                                      Ana
DATA:                                 21/12/2026
HORA CHEGADA:                              20:15
HORA SAIDA:                                22:40
STATUS:                                  FECHADA
------------------------------------------------
ITEM                    QTD                VALOR
Pastel de queijo        2 un            R$ 27,00
OBS: sem pimenta
20:20h Ana
------------------------------------------------
Caldo                   1 un             R$ 0,00
BRINDE
------------------------------------------------
COUVERT (1 PESSOA)                       R$ 2,00
TAXA DE SERVICO (10,00%)                 R$ 2,70
TOTAL                                   R$ 31,70
JA PAGO
RUI - Pix                               R$ 10,00
RESTANTE A PAGAR                        R$ 21,70
------------------------------------------------
Venda realizada via www.tolvarin.com.br
`);
});

test('the receipts of a customer account', async ({ page }) => {
  const debt = await printed(page, () =>
    tested.printAbatimentoReceipt({
      segundaVia: true,
      numeroVenda: 1234,
      clienteNome: 'Rui Lima',
      dataHora: '21/12/2026, 14:05:30',
      metodo: 'cartao_credito',
      totalVendaCentavos: 10000,
      valorMultaCentavos: 200,
      valorJurosCentavos: 50,
      valorAbatidoCentavos: 5000,
      valorRestanteCentavos: 5250,
      quitado: false,
      totalEmAbertoTodasContasCentavos: 123456,
      itens: [{ descricao: 'Feijão à moda da casa', produto: { tipoVenda: 'peso' }, quantidade: 2.5, valorTotal: 100 }],
    }),
  );
  expect(await thermalText(debt.html, 58)).toBe(`
Emporio Sao Joao
Rua das Flores, 12, Centro
Campinas - SP
CNPJ: 90.410.827/0001-66
--------------------------------
COMPROVANTE DE ABATIMENTO
*** 2 VIA ***
Venda #1234
DATA DO RECEBIMENTO: 21/12/2026,
14:05:30
CLIENTE: Rui Lima
METODO: Cartao Credito
VALOR DA VENDA :       R$ 100,00
MULTA ATRASO :           R$ 2,00
JUROS :                  R$ 0,50
TOTAL DEVIDO :         R$ 102,50
TOTAL ABATIDO :         R$ 50,00
RESTANTE (ESTA VENDA) : R$ 52,50
STATUS :                 PARCIAL
--------------------------------
TOTAL EM ABERTO      R$ 1.234,56
(TODAS AS CONTAS) :
--------------------------------
ITENS DA VENDA
ITEM            QTD        VALOR
Feijao a moda da 2,5 kg   100,00
casa
--------------------------------
OPERADOR: Helena
Venda realizada via
www.tolvarin.com.br
`);
  const credit = await printed(page, () =>
    tested.printCreditReceipt({
      dataHora: '21/12/2026, 14:05:30',
      saldoAnteriorCentavos: 1000,
      valorAdicionadoCentavos: 5000,
      saldoAtualCentavos: 6000,
      descricao: 'Presente',
    }),
  );
  expect(await thermalText(credit.html, 80)).toBe(`
Emporio Sao Joao
Rua das Flores, 12, Centro
Campinas - SP
CNPJ: 90.410.827/0001-66
------------------------------------------------
COMPROVANTE DE RECARGA DE CREDITO
DATA: 21/12/2026, 14:05:30
CLIENTE: Nao informado
FORMA DE PAGAMENTO: Nao informado
SALDO ANTERIOR :                        R$ 10,00
VALOR ADICIONADO :                      R$ 50,00
SALDO ATUAL :                           R$ 60,00
------------------------------------------------
OBSERVACOES: Presente
------------------------------------------------
OPERADOR: Helena
www.tolvarin.com.br
`);
});

test('a payment on a sale without items ends with its figures', async ({ page }) => {
  const payment = { totalVendaCentavos: 900, valorAbatidoCentavos: 900, valorRestanteCentavos: 0, quitado: true };
  const { html } = await printed(page, (data) => tested.printAbatimentoReceipt({ ...data, itens: [] }), payment);
  expect(await thermalText(html, 58)).toMatch(/QUITADO\n-+\nOPERADOR/);
});

test('on the narrowest paper no word runs over the edge and no quantity is broken', async ({ page }) => {
  const narrow = { ...counter, largura_papel_mm: 48 };
  await setPrinters(page, { balcao: narrow, delivery: narrow, cozinha: narrow });
  const word = 'semcebola,semtomate,semalface,semmaionese';
  const item = { descricao: word, observacao: word, observacoes: word, quantidade: 12.345, componentes: [] };
  const itens = [{ ...item, valorTotal: 1400, total_centavos: 140000, valor_centavos: 140000 }];
  const requests = await page.evaluate(
    async ({ sale, comanda, itens }) => {
      const amounts = { totalVendaCentavos: 140000, valorAbatidoCentavos: 140000, valorRestanteCentavos: 0 };
      await tested.printSaleReceipt({ sale: { ...sale, itens } });
      await tested.printMultiSaleReceipt([{ ...sale, itens }, sale]);
      await tested.printComandaReceipt({ ...comanda, itens });
      await tested.printAbatimentoReceipt({ ...amounts, quitado: true, itens });
      await tested.printDeliveryOrder({ pedido: { itens } as unknown as DeliveryOrder });
      await tested.printPreparationTicket({ itens });
      return printRequests;
    },
    { sale, comanda, itens },
  );
  expect(requests).toHaveLength(6);
  for (const { html } of requests) {
    expect(await pdfSizes(html)).toEqual([expect.stringMatching(/^48x/)]);
    await page.setContent(html);
    expect(await page.evaluate(misfits), await page.title()).toEqual([]);
  }
});

test('copies and sheets reach the printer that is there for them', async ({ page }) => {
  const print = (modelo?: 'a4') =>
    printed(page, ({ sale, modelo }) => tested.printSaleReceipt({ sale, modelo }), { sale, modelo });
  const network = { ...counter, modo_conexao: 'rede', host: '10.0.0.9', quantidade_vias_cupom: 3 };

  await setPrinters(page, { balcao: { ...counter, quantidade_vias_cupom: 3 } });
  const inPage = await print();
  expect([inPage.copies, (await pdfSizes(inPage.html)).length]).toEqual([1, 3]);
  await setPrinters(page, { balcao: network });
  const onRequest = await print();
  expect([onRequest.copies, (await pdfSizes(onRequest.html)).length]).toEqual([3, 1]);

  expect(await print('a4')).toMatchObject({ modoConexao: 'rede', pageSizeMm: { width: 210, height: 297 } });
  const laser = { ...counter, tipo: 'documentos', impressora_nome: 'Laser', quantidade_vias_cupom: 2 };
  await setPrinters(page, { balcao: network, documentos: laser });
  const sheet = await print('a4');
  expect(sheet).toMatchObject({ printerName: 'Laser', copies: 2 });
  expect(await pdfSizes(sheet.html)).toEqual(['210x297']);
});

/** Runs in the page: Chrome 109 puts none between day and time. */
function writeDatesWithoutComma() {
  const { formatToParts } = Intl.DateTimeFormat.prototype;
  function format(this: Intl.DateTimeFormat, date: Date): string {
    const parts = formatToParts.call(this, date).map(({ value }) => value.replace(',', ''));
    return parts.join('');
  }
  Object.defineProperty(Intl.DateTimeFormat.prototype, 'format', { value: format });
}

/** Runs in a receipt: what is wider than its paper, and the quantities that take more than a line. */
function misfits(): string[] {
  const lineCount = (element: Element) => {
    const text = document.createRange();
    text.selectNodeContents(element);
    return text.getClientRects().length;
  };
  const tooWide = [...document.querySelectorAll('main')].filter((root) => root.scrollWidth > root.clientWidth);
  const broken = [...document.querySelectorAll('.quantity')].filter((cell) => lineCount(cell) > 1);
  return [...tooWide, ...broken].map(({ className }) => className);
}

async function setPrinters(page: Page, printers: Record<string, object>): Promise<void> {
  await page.route('**/api/empresa/impressao*', (route) => route.fulfill({ json: printers }));
}

/** What the host is asked to print. */
async function printed<Data>(page: Page, print: (data: Data) => Promise<boolean>, data?: Data): Promise<PrintRequest> {
  expect(await page.evaluate(print as (data: unknown) => Promise<boolean>, data)).toBe(true);
  return page.evaluate(() => printRequests.at(-1) as PrintRequest);
}

async function thermalText(html: string, paperWidth: number): Promise<string> {
  const segments = await inHiddenPage(html, (paper) => extractThermalPrintText(paper, paperWidth));
  const lines = segments.flatMap(({ t, v }) => {
    if (t === 'l' || t === 'd') return v.trimEnd();
    return t === 'Q' ? `[${v}]` : [];
  });
  return `\n${lines.join('\n')}\n`;
}

async function pdfSizes(html: string): Promise<string[]> {
  return pdfPageSizes(await inHiddenPage(html, (paper) => paper.toPdf()));
}

async function inHiddenPage<Answer>(
  html: string,
  read: (paper: Awaited<ReturnType<typeof hiddenPages.open>>) => Promise<Answer>,
): Promise<Answer> {
  const paper = await hiddenPages.open();
  try {
    await paper.write(html);
    return await read(paper);
  } finally {
    await paper.close();
  }
}
