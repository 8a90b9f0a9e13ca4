/*
 * Tests the customer routes over HTTP against a demo server that is built anew for each test.
 * Requests go through functions that logIn returns, one per user and company, so a test can
 * compare what the owner, a cashier or another company gets. The expected names, numbers and
 * streets come from the demo data, so a change there can break these tests.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { VendaPendente } from '../../../src/renderer/sales/conta-receber-record.ts';
import { saleDebt } from '../../../src/renderer/sales/receivables/sale-debt-rules.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { bar } from '../../demo/empresas.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

// A new server for each test keeps customers that one test adds or deletes out of the next one's
// searches and sums.
beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo');
});

afterEach(() => app.close());

test('a change that is sent again is made once, and dates from when the station made it', async () => {
  const form = { offline_id: 'da-estacao', nome: 'Rosa Antunes', saldo_credito: 5 };
  const first = await owner('POST', '/clientes', form);
  expect(first.body).toMatchObject({ id: 'da-estacao', offline_id: 'da-estacao', saldo_credito_centavos: 500 });
  await owner('PATCH', '/clientes/da-estacao', { nome: 'Rosa Lima' });
  // The customer was renamed in between, yet the repeated request gets the very answer of the
  // first one, old name included.
  expect(await owner('POST', '/clientes', form)).toEqual(first);

  // One hour ago, so that the movement's date can be told apart from the time at which the server
  // received it.
  const made = new Date(Date.now() - 3_600_000).toISOString();
  const load = { offline_id: 'recarga-1', amount: '12.50', paymentMethod: 'pix', criado_em_offline: made };
  await owner('POST', '/clientes/da-estacao/credit', load);
  await owner('POST', '/clientes/da-estacao/credit', load);
  // The opening 5 plus a single load of 12.50 makes 17.5; had the repeated load counted, it would
  // be 30. The new name shows that the repeated creation didn't overwrite the edit.
  expect((await owner('GET', '/clientes/da-estacao')).body).toMatchObject({ nome: 'Rosa Lima', saldo_credito: 17.5 });
  expect((await owner('GET', '/clientes/da-estacao/credit/movements')).body).toMatchObject([
    { offline_id: 'recarga-1', tipo: 'recarga', valor: 12.5, dataMovimentacao: made },
  ]);

  // The form carries the same offline_id, but in another company it is no repeat: a customer with
  // its own id is made.
  const elsewhere = await logIn(app, 'demo', bar);
  expect((await elsewhere('POST', '/clientes', { ...form, id: 'outro' })).body.id).toBe('outro');
});

test('a new customer may begin with credit, which no edit changes', async () => {
  const cashier = await logIn(app, 'caixa');
  const made = (await cashier('POST', '/clientes', { nome: 'Iara Pontes', saldo_credito: 500 })).body;
  expect(made.saldo_credito).toBe(500);
  // The edit is answered normally and the credit in it is ignored, so 500 stays.
  const edited = await owner('PATCH', `/clientes/${made.id}`, { saldo_credito: 900 });
  expect(edited.body.saldo_credito).toBe(500);
});

test('customers are found by name, document and what is special about them, and deleted ones no more', async () => {
  const names = async (query: string) =>
    (await owner('GET', `/clientes?page=1&${query}`)).body.data.map(({ nome }: { nome: string }) => nome);

  // The search goes without the accent and still finds the name that has one.
  expect(await names('search=joao')).toEqual(['João Batista Vidal']);
  // This number differs from the next in its last digit alone, so a near match must find nothing.
  expect(await names('search=900.100.805')).toEqual([]);
  expect(await names('search=900.100.807')).toEqual(['Débora Salles']);
  expect(await names('somenteComCredito=true')).toEqual(['Débora Salles', 'João Batista Vidal', 'Olga Brandão']);
  // The filter goes by the current month, so which names come back depends on the day of the run;
  // only an empty result is wrong.
  expect(await names('somenteAniversariantes=true'), 'in whichever month').not.toEqual([]);

  const [amanda] = (await owner('GET', '/clientes')).body;
  await owner('DELETE', `/clientes/${amanda.id}`);
  expect(await names('search=amanda')).toEqual([]);
  // A deleted customer counts as not found, so deleting twice answers 404 the second time.
  expect((await owner('DELETE', `/clientes/${amanda.id}`)).status).toBe(404);
});

test('a debt is the sum of its pending sales, and every debt payment finds its receipt', async () => {
  let receipts = 0;
  for (const { id, saldo_devedor } of (await owner('GET', '/clientes')).body) {
    const pending: VendaPendente[] = (await owner('GET', `/vendas/pending/${id}`)).body;
    // Summing in whole centavos and dividing once at the end avoids the rounding errors of adding
    // fractions.
    const owed = pending.reduce((sum, sale) => sum + saleDebt(sale).totalAtualizadoCentavos, 0);
    expect(saldo_devedor).toBe(owed / 100);

    for (const { venda_id, dataMovimentacao, valor } of (await owner('GET', `/clientes/${id}/abatimentos`)).body) {
      // A receipt is looked up by its sale and the exact moment of the payment, so the movement's
      // date must match what the sale stored.
      const receipt = await owner('GET', `/vendas/${venda_id}/abatimento-recibo?momento=${dataMovimentacao}`);
      expect(receipt.body.valor_abatido_centavos / 100).toBe(valor);
      receipts += 1;
    }
  }
  // Without this the test would also pass if the loops found no payments at all.
  expect(receipts).toBeGreaterThan(3);
});

test("a customer's record tells the main one of the addresses", async () => {
  const [{ id }] = (await owner('GET', '/clientes')).body;
  const address = { endereco: 'Rua Nova', numero: '7', bairro: 'Centro', cidade: 'Valinhos', estado: 'SP' };
  const { enderecos } = (await owner('POST', `/clientes/${id}/enderecos`, { ...address, principal: true })).body;
  // The first address was the main one until the new one claimed that place, so there is still
  // just one.
  expect(enderecos.map(({ principal }: { principal: boolean }) => principal)).toEqual([false, true]);
  expect((await owner('GET', `/clientes/${id}`)).body).toMatchObject({ endereco: 'Rua Nova', cidade: 'Valinhos' });

  // Index 1 is the address added above. Once the main one is gone, the customer's record shows the
  // remaining address again.
  await owner('DELETE', `/clientes/${id}/enderecos/${enderecos[1].id}`);
  expect((await owner('GET', `/clientes/${id}`)).body).toMatchObject({ endereco: 'Rua das Acácias' });
});
