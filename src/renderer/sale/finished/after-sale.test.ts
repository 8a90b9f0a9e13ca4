import { AxiosError } from 'axios';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Cliente } from '../../customers/cliente-record.ts';
import { apiClient } from '../../data/api-client.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { queryClient } from '../../data/query-client.ts';
import { notifyAuthChanged } from '../../data/session/session-store.ts';
import { printSaleReceipt } from '../../printing/receipts/sale-receipt.ts';
import { toast } from '../../shell/ui/toast.ts';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import { beginAfterSale } from './after-sale.ts';
import { autoPrintBilledSale } from './auto-print-billed-sale.ts';
import { emitNfce, emitNfe, emitNfeTo, emitNotes } from './finished-sale-notes.ts';
import type { FinishedSale } from './finished-sale-record.ts';
import { dueFollowUps } from './follow-up.ts';
import { standIn } from './stand-in-toast.ts';

vi.mock('../../printing/receipts/sale-receipt.ts');
vi.mock('../../shell/ui/toast.ts');

const cliente = { id: 'c1', nome: 'Amanda', cpf: '90010060510' } as Cliente;
const venda = { id: 'v1', numero_venda: 7, total_centavos: 1800 };
const sale: FinishedSale = {
  venda,
  nfce: null,
  cliente: null,
  receiptCustomer: noReceiptCustomer,
  hasGoods: true,
  hasService: false,
  hasUnregisteredItem: false,
};

const NFCE = '/fiscal/nfce/emitir-agora';
const NFSE = '/fiscal/nfse/emitir-agora';
const HISTORY = '/empresa/impressao-documentos/historico';
const AUTO_STATUS = '/empresa/impressao-documentos/auto-status';
const print = vi.mocked(printSaleReceipt);

beforeEach(() => {
  vi.useFakeTimers();
  print.mockResolvedValue(true);
});

afterEach(() => {
  dueFollowUps.set([]);
  queryClient.clear();
  vi.resetAllMocks();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each<[string, string, Partial<FinishedSale>, string, number]>([
  ['manual', 'nfce', {}, 'consumer', 0],
  ['manual', 'nfce', { cliente }, 'success', 0],
  ['nao_fiscal', 'nfce', { cliente }, 'success', 1],
  ['fiscal', 'nfce', {}, 'nfce', 1],
  ['fiscal', 'nfe', {}, 'consumer', 0],
  ['fiscal', 'nfce', { hasUnregisteredItem: true }, 'consumer', 0],
  ['fiscal', 'nfce', { venda: { ...venda, offline: true } }, 'consumer', 0],
  ['fiscal', 'nfce', { venda: { ...venda, total_centavos: 0 } }, 'consumer', 0],
  ['fiscal', 'nfce', { hasGoods: false, hasService: true }, 'nfse', 1],
])(
  'mode %s and %s: the sale %o leads to the dialog %s and %i receipts',
  async (mode, tipo_cupom, more, dialog, prints) => {
    station(mode, { '/empresa': [{ id: 'loja', tipo_cupom, emite_nfse_venda_mista: true }] });
    await finish(more);
    expect(shown()?.dialog?.name).toBe(dialog);
    expect(print).toHaveBeenCalledTimes(prints);
  },
);

test('the automatic receipt is read back patiently, names the customer and is logged', async () => {
  const stored = { numero_venda: 7, itens: [] };
  const read = vi.fn().mockRejectedValueOnce(new Error()).mockRejectedValueOnce(new Error()).mockReturnValue(stored);
  const { bodies } = station('nao_fiscal', { '/vendas/v1': read });
  await finish({ cliente });

  expect(print.mock.lastCall).toMatchObject([{ sale: stored, copies: 20, customer: cliente }]);
  expect(bodies(HISTORY)).toMatchObject([
    {
      tipo_documento: 'cupom_venda',
      tipo_impressao: 'auto',
      status: 'sucesso',
      vias_impressas: 20,
      payload_snapshot: { chave_grupo: 'v1', cliente_nome: 'Amanda', cliente_cpf: '90010060510' },
    },
  ]);
});

test('a receipt that some station printed by itself is not printed again', async () => {
  const { bodies } = station('nao_fiscal', { [AUTO_STATUS]: { ja_impresso: true } });
  await finish();
  expect(shown()?.isPrinted).toBe(true);
  expect(print).not.toHaveBeenCalled();
  expect(bodies(HISTORY)).toEqual([]);
});

test('a failed automatic print is told and logged, and the receipt is still offered', async () => {
  const { bodies } = station('nao_fiscal', { [AUTO_STATUS]: () => Promise.reject(new Error('Sem resposta')) });
  await finish({ cliente });
  expect(shown()).toMatchObject({ isPrinted: false, dialog: { name: 'success' } });
  expect(toast.error).toHaveBeenLastCalledWith('Falha na autoimpressao', expect.any(String));
  expect(bodies(HISTORY)).toMatchObject([{ status: 'falha', vias_impressas: 0, mensagem_erro: 'Sem resposta' }]);
});

test('a second try of the NFC-e keeps the NFS-e of the first', async () => {
  const nfce = vi.fn().mockRejectedValueOnce(new Error('SEFAZ fora do ar'));
  nfce.mockReturnValue({ nfce: { chave: '35' } });
  const { bodies } = station('fiscal', { [NFCE]: nfce });
  await finish({ cliente, hasService: true });
  expect(shown()).toMatchObject({ dialog: { nfce: { error: 'SEFAZ fora do ar' } }, nfse: { status: 'sucesso' } });
  expect(print).not.toHaveBeenCalled();

  for (const followUp of dueFollowUps.get()) await emitNfce(followUp, { isAutomatic: true, issuesNfse: true });
  await vi.advanceTimersByTimeAsync(800);
  expect(bodies(NFCE)).toEqual([{ venda_id: 'v1' }, { venda_id: 'v1' }]);
  expect(bodies(NFSE)).toHaveLength(1);
  expect(print.mock.lastCall).toMatchObject([{ nfceData: { chave: '35' }, nfseData: { chave: '56', numero: 3 } }]);
  expect(bodies(HISTORY)).toMatchObject([{ tipo_documento: 'cupom_fiscal_venda', tipo_impressao: 'reimpressao' }]);
});

test('an NF-e is followed by the NFS-e of the services, once', async () => {
  const company = { tipo_cupom: 'nfce_nfe', emite_nfse_venda_mista: true } as Empresa;
  const { bodies } = station('manual', { [NFCE]: () => Promise.reject(new Error('SEFAZ fora do ar')) });
  await finish({ cliente, hasService: true });
  await finish({ cliente, hasService: true, venda: { ...venda, id: 'v2' } });
  const [first, second] = dueFollowUps.get();
  if (second) await emitNotes(second, company, { isAutomatic: false });
  for (const followUp of [first, second]) {
    if (!followUp) continue;
    await emitNfe(followUp);
    // The next sale is under way.
    standIn(followUp, company);
    await vi.advanceTimersByTimeAsync(0);
  }
  expect(toast.success).toHaveBeenCalledWith('NF-e autorizada', 'Venda 7', undefined);
  expect(bodies(NFSE)).toEqual([{ venda_id: 'v2' }, { venda_id: 'v1' }]);
  expect(dueFollowUps.get().map((followUp) => followUp.get().dialog)).toMatchObject([{ name: 'nfse' }]);
});

test('an NF-e that is refused while the next sale is under way is told as such', async () => {
  station('manual', { '/fiscal/nfe/emitir-agora': () => Promise.reject(new Error('O cliente está sem CPF.')) });
  await finish({ cliente });
  for (const followUp of dueFollowUps.get()) {
    const emission = emitNfe(followUp);
    standIn(followUp, null);
    await emission;
    standIn(followUp, null);
  }
  expect(toast.success).not.toHaveBeenCalled();
  const told = ['Venda 7 sem NF-e', 'O cliente está sem CPF.'];
  expect(toast.lastingError).toHaveBeenCalledWith('note:v1', ...told, expect.anything());
});

test.each<[string, Partial<FinishedSale>, string[]]>([
  ['without a customer becomes that of the last recipient', {}, ['c1', 'c2']],
  ['on credit stays with its customer', { venda: { ...venda, cliente_id: 'c3' } }, []],
])('a sale %s, whoever its NF-e is for', async (_, more, linked) => {
  const { bodies } = station('manual');
  await finish(more);
  for (const followUp of dueFollowUps.get()) {
    await emitNfeTo(followUp, cliente);
    await emitNfeTo(followUp, { ...cliente, id: 'c2' });
  }
  expect(bodies('/vendas/v1/cliente')).toEqual(linked.map((cliente_id) => ({ cliente_id })));
});

test('a shop that issues only NFS-e issues it beside goods, too', async () => {
  const { bodies } = station('manual');
  await finish({ cliente, hasService: true });
  for (const followUp of dueFollowUps.get()) {
    await emitNotes(followUp, { tipo_cupom: 'nfse' } as Empresa, { isAutomatic: false });
  }
  expect([bodies(NFCE), bodies(NFSE)]).toEqual([[], [{ venda_id: 'v1' }]]);
});

test('a note whose answer was lost is found on the next try, and printed', async () => {
  const nota = { status: 'autorizada', chave: '35' };
  const lost = () => Promise.reject(new AxiosError('Network Error'));
  const { bodies } = station('fiscal', { [NFCE]: lost, '/fiscal/nfce/venda/v1': { nota } });
  await finish();
  expect(shown()).toMatchObject({ dialog: { nfce: { status: 'erro' } } });

  for (const followUp of dueFollowUps.get()) await emitNfce(followUp, { isAutomatic: true, issuesNfse: false });
  await vi.advanceTimersByTimeAsync(800);
  expect(bodies(NFCE)).toHaveLength(1);
  expect(print.mock.lastCall).toMatchObject([{ nfceData: { chave: '35' } }]);
});

test('a rejected NFS-e stays off the fiscal receipt', async () => {
  station('fiscal', { [NFSE]: { status: 'rejeitada', chave_acesso: '56' } });
  await finish({ hasService: true });
  expect(shown()?.nfse).toEqual({ status: 'erro', error: 'Status inesperado: rejeitada' });
  expect(print.mock.lastCall).toMatchObject([{ cupomFiscal: true, nfseData: undefined }]);
});

test('a note that came with the sale is read, not requested again', async () => {
  const nota = { status: 'autorizada', chave: '35', xml_autorizado: '<qrCode>https://nfce.example</qrCode>' };
  const { bodies } = station('fiscal', { '/fiscal/nfce/venda/v1': { nota } });
  await finish({ nfce: { status: 'autorizada' } });
  expect(bodies(NFCE)).toEqual([]);
  expect(print.mock.lastCall).toMatchObject([{ nfceData: { chave: '35', qrCode: 'https://nfce.example' } }]);
});

test('a late note is printed with its own sale, and the dialogs of the next wait their turn', async () => {
  const slow = (chave: string, delay: number) => () =>
    new Promise((answer) => setTimeout(answer, delay, { nfce: { chave } }));
  station('fiscal', { [NFCE]: vi.fn().mockImplementationOnce(slow('1', 1500)).mockImplementationOnce(slow('2', 0)) });
  beginAfterSale({ ...sale, cliente });
  await finish({ venda: { ...venda, id: 'v2' } });

  expect(print.mock.calls.flat()).toMatchObject([
    { sale: { id: 'v2' }, customer: null, nfceData: { chave: '2' } },
    { sale: { id: 'v1' }, customer: cliente, nfceData: { chave: '1' } },
  ]);
  expect(dueFollowUps.get().map((followUp) => followUp.get().sale.venda.id)).toEqual(['v1', 'v2']);
});

test.each([
  ['900.100.605-10', 1, 0],
  ['900.100.605-11', 0, 1],
])('a sale that the agenda bills to the CPF %s requests %i NFC-e', async (cpfConsumidor, requests, failures) => {
  const { bodies } = station('fiscal', { '/vendas/v1': { id: 'v1', valorTotal: 18, itens: [], cpfConsumidor } });
  await autoPrintBilledSale('v1');
  expect(bodies(NFCE)).toHaveLength(requests);
  expect(toast.error).toHaveBeenCalledTimes(failures);
});

test('the next user is not shown the sale of the one before', async () => {
  const { storage } = station('manual');
  await finish();
  storage.clear();
  notifyAuthChanged();
  expect(shown()).toBeUndefined();
});

async function finish(more: Partial<FinishedSale> = {}) {
  beginAfterSale({ ...sale, ...more });
  await vi.advanceTimersByTimeAsync(5000);
}

function shown() {
  return dueFollowUps.get()[0]?.get();
}

/** A desktop edition whose server answers by path; a function is asked for each answer. */
function station(mode: string, more: Record<string, unknown> = {}) {
  const answers: Record<string, unknown> = {
    '/empresa': [{ id: 'loja', tipo_cupom: 'nfce', emite_nfse_venda_mista: true }],
    '/empresa/impressao': { balcao: { modo_auto_impressao_venda: mode, quantidade_vias_cupom: 25 } },
    [AUTO_STATUS]: { ja_impresso: false },
    [NFCE]: { nfce: { chave: '35' } },
    '/fiscal/nfe/emitir-agora': { nfe: { chave: '55' } },
    [NFSE]: { status: 'autorizada', chave_acesso: '56', numero_nfse: 3 },
    ...more,
  };
  const storage = new Map(Object.entries({ token: 'token', user: '{"id":"u1","nome":"Helena"}', companyId: 'loja' }));
  const browserStorage = { getItem: (key: string) => storage.get(key) ?? null, setItem: () => undefined };
  vi.stubGlobal('localStorage', browserStorage);
  vi.stubGlobal('sessionStorage', browserStorage);
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso: () => undefined });

  const sent: { url: string; data?: string }[] = [];
  apiClient.defaults.adapter = async (config) => {
    const { url = '' } = config;
    sent.push({ url, data: config.data });
    const answer = answers[url];
    const data = typeof answer === 'function' ? await answer() : answer;
    return { data, status: 200, statusText: 'OK', headers: {}, config };
  };
  const bodies = (path: string) => sent.filter(({ url }) => url === path).map(({ data = '' }) => JSON.parse(data));
  return { bodies, storage };
}
