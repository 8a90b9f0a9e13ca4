import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { VendaDetalhe } from '../../../src/renderer/sales/venda-record.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { mercado } from '../../demo/empresas.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo');
  await owner('POST', '/caixa/abertura', { valor: 100 });
});

afterEach(async () => {
  vi.useRealTimers();
  await app.close();
});

const consent = { motivo: 'O cliente levou o errado.', senha_proprietario: 'demo1234' };
const read = async (path: string) => (await owner('GET', path)).body;
const product = async (nome: string) => (await read(`/produtos?search=${nome}`)).data[0];
const caio = async () => (await read('/clientes?search=Caio'))[0];

/** One sack of rice to Caio, for R$ 30,00. */
async function sell(...payments: [metodo: string, centavos: number][]): Promise<VendaDetalhe> {
  const line = { tipo: 'produto', descricao: 'Arroz', quantidade: 1, valor_unitario_centavos: 3000 };
  const { body } = await owner('POST', '/vendas', {
    total: 30,
    cliente_id: (await caio()).id,
    items: [{ ...line, produto_id: (await product('Arroz')).id, total_centavos: 3000 }],
    pagamentos: payments.map(([metodo, valor_centavos]) => ({ metodo, valor_centavos, troco_centavos: 0 })),
  });
  return read(`/vendas/${body.venda.id}`);
}

async function exchange({ id, itens }: VendaDetalhe, valor_unitario_centavos: number, more = {}) {
  const troca = { produto_id_novo: (await product('Banana')).id, quantidade: 0.5, valor_unitario_centavos };
  return owner('POST', `/vendas/${id}/itens/${itens[0]?.id}/trocar`, { ...troca, ...consent, ...more });
}

type Payment = [string, number];
const instalment: Payment = ['prazo', 1000];

test.each<[string, Payment[], number, object, object, string]>([
  [
    'dearer, in instalments',
    [instalment, instalment, instalment],
    6200,
    {},
    { rateado_nas_parcelas_centavos: 100 },
    'prazo 10.33, prazo 10.34, prazo 10.33',
  ],
  ['dearer, paid', [['pix', 3000]], 8000, { metodo_diferenca: 'dinheiro' }, {}, 'pix 30, dinheiro 10'],
  [
    'cheaper by more than is owed',
    [['pix', 2000], instalment],
    1000,
    { forma_devolucao_diferenca: 'credito' },
    { credito_gerado_centavos: 1500, rateado_nas_parcelas_centavos: -1000 },
    'pix 5, prazo 0',
  ],
  [
    'cheaper, change for cash',
    [['dinheiro', 3000]],
    4000,
    { forma_devolucao_diferenca: 'troco' },
    { troco_gerado_centavos: 1000 },
    'dinheiro 20',
  ],
  [
    'cheaper, change for PIX',
    [['pix', 3000]],
    4000,
    { forma_devolucao_diferenca: 'troco' },
    {},
    'pix 30, dinheiro -10',
  ],
])('an exchange: %s', async (_, payments, pricePerKg, how, outcome, after) => {
  const [rice, bananas] = [await product('Arroz'), await product('Banana')];
  const sale = await sell(...payments);
  expect(await exchange(sale, pricePerKg, how)).toMatchObject({ status: 200, body: outcome });
  expect((await exchange(sale, pricePerKg, how)).status).toBe(404);

  const { valorTotal, pagamentos }: VendaDetalhe = await read(`/vendas/${sale.id}`);
  expect(valorTotal).toBe(pricePerKg / 200);
  expect(pagamentos.map(({ metodo, valor }) => `${metodo} ${valor}`).join(', ')).toBe(after);
  expect((await product('Arroz')).estoque).toBe(rice.estoque);
  expect((await product('Banana')).estoque).toBe(bananas.estoque - 0.5);
});

test('an exchange costs its total, though no price of a unit comes to it', async () => {
  const sale = await sell(['pix', 3000]);
  expect((await exchange(sale, 5998, { total_centavos: 3000 })).status).toBe(200);
  expect(await read(`/vendas/${sale.id}`)).toMatchObject({ valorTotal: 30 });
});

test('a refused exchange leaves the stock alone', async () => {
  const sale = await sell(['pix', 3000]);
  const { estoque } = await product('Arroz');
  expect((await exchange(sale, 8000)).body.mensagem).toBe('Informe como cobrar a diferença.');
  await owner('POST', '/caixa/fechamento', { valor: 130 });
  expect((await exchange(sale, 8000, { metodo_diferenca: 'pix' })).body.erro).toBe('CAIXA_FECHADO');
  expect((await product('Arroz')).estoque).toBe(estoque);
});

test('what an NFS-e names stays on its sale, the goods beside it may go', async () => {
  const line = (tipo: string, descricao: string) => {
    return { tipo, descricao, quantidade: 1, valor_unitario_centavos: 3000, total_centavos: 3000 };
  };
  const { id: venda_id } = (
    await owner('POST', '/vendas', {
      total: 90,
      cliente_id: (await caio()).id,
      items: [line('servico', 'Hospedagem'), line('produto', 'Água'), line('produto', 'Suco')],
      pagamentos: [{ metodo: 'prazo', valor_centavos: 9000, troco_centavos: 0 }],
    })
  ).body.venda;
  await owner('POST', '/fiscal/nfse/emitir-agora', { venda_id });
  const [stay, water] = (await read(`/vendas/${venda_id}`)).itens;
  const cancel = (item: { id: string }) =>
    owner('POST', `/vendas/${venda_id}/itens/cancelar`, { ...consent, item_ids: [item.id] });
  expect((await cancel(stay)).body.mensagem).toContain('Esta venda tem NFS-e autorizada.');
  expect((await cancel(water)).status).toBe(200);
});

test('a refund credits the total of a paid sale', async () => {
  const refund = async ({ id }: VendaDetalhe) =>
    (await owner('POST', `/vendas/${id}/estorno`, { clienteId: (await caio()).id })).status;
  expect(await refund(await sell(['prazo', 3000]))).toBe(409);
  expect(await refund(await sell(['pix', 3000]))).toBe(200);
  expect((await caio()).saldo_credito).toBe(30);
});

test('a sale is neither cancelled nor its method corrected under a note, and no method in a closed shift', async () => {
  const correct = async ({ id, pagamentos }: VendaDetalhe) =>
    (await owner('PATCH', `/vendas/${id}/pagamentos/${pagamentos[0]?.id}/forma`, { ...consent, metodo: 'pix' })).body;
  const [noted, late] = [await sell(['dinheiro', 3000]), await sell(['dinheiro', 3000])];
  await owner('POST', '/fiscal/nfce/emitir-agora', { venda_id: noted.id });
  expect((await correct(noted)).erro).toBe('NOTA_AUTORIZADA');
  expect((await owner('POST', `/vendas/${noted.id}/cancelar`, consent)).body.erro).toBe('NOTA_AUTORIZADA');
  await owner('POST', '/caixa/fechamento', { valor: 160 });
  expect((await correct(late)).erro).toBe('CAIXA_FECHADO');
});

test('where each has a register of their own, the one that took the payment decides about its method', async () => {
  await owner('POST', '/caixa/fechamento', { valor: 100 });
  await owner('PATCH', `/empresa/${mercado}`, { modo_caixa: 'colaborador' });
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const cashier = await logIn(app, 'caixa');
  await cashier('POST', '/caixa/abertura', { valor: 50 });
  const { id, pagamentos } = await sell(['dinheiro', 3000]);
  const correct = async (metodo: string) =>
    (await cashier('PATCH', `/vendas/${id}/pagamentos/${pagamentos[0]?.id}/forma`, { ...consent, metodo })).status;

  await cashier('POST', '/caixa/fechamento', { valor: 50 });
  expect(await correct('pix')).toBeLessThan(300);
  await owner('POST', '/caixa/fechamento', { valor: 100 });
  expect(await correct('dinheiro')).toBe(409);
});

test('a payment online keeps its method, and cancelling its sale warns that the money stays', async () => {
  const { id, pagamentos } = await sell(['pix_online', 3000]);
  const correction = { ...consent, metodo: 'dinheiro' };
  expect((await owner('PATCH', `/vendas/${id}/pagamentos/${pagamentos[0]?.id}/forma`, correction)).status).toBe(409);
  expect((await owner('POST', `/vendas/${id}/cancelar`, consent)).body.aviso).toContain('pagamento online');
});

test('an NF-e stands after 24 hours, and outlives its sale', async () => {
  const { id: venda_id, numero_venda } = await sell(['prazo', 3000]);
  await owner('POST', '/fiscal/nfe/emitir-agora', { venda_id });
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 25 * 60 * 60 * 1000 });
  owner = await logIn(app, 'demo');
  const { body } = await owner('POST', '/fiscal/nfe/cancelar', { venda_id, justificativa: consent.motivo });
  expect(body.detalhe).toContain('24 horas');

  const cancelled = await owner('POST', `/vendas/${venda_id}/cancelar`, consent);
  expect(cancelled.body.aviso).toBe('A NF-e continua valendo: emita a nota de devolução em Relatórios, Fiscal.');
  const returnable = await read(`/fiscal/nfe/avulsa/venda/${numero_venda}`);
  expect(returnable.itens).toMatchObject([{ quantidade: 1 }]);
});

test('credit that an exchange has given back already does not come back with the cancelled sale', async () => {
  const { id, saldo_credito_centavos } = await caio();
  await owner('POST', `/clientes/${id}/credit`, { amount: 2000, paymentMethod: 'pix' });
  const sale = await sell(['dinheiro', 1000], ['pre_pago', 2000]);
  expect((await exchange(sale, 3000, { forma_devolucao_diferenca: 'credito' })).status).toBe(200);
  expect((await caio()).saldo_credito_centavos).toBe(saldo_credito_centavos + 1500);
  await owner('POST', `/vendas/${sale.id}/cancelar`, consent);
  expect((await caio()).saldo_credito_centavos).toBe(saldo_credito_centavos + 2000);
});
