/*
 * Checks the routes for NF-e notes issued on their own: returns of a sale, shipments for repair,
 * their cancellation and the list of recipients. Each test logs the owner in at the oficina demo
 * company and starts from sale 2, whose note supplies key, recipient and items for the new notes.
 * Those items are what can still be returned, so they change as notes are issued and cancelled.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoEmpresa } from '../../demo/empresas.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo', demoEmpresa('oficina'));
});
afterEach(() => app.close());

const path = '/fiscal/nfe/avulsa';
/**
 * Asks the server anew on each call, because the quantities in the answer shrink with every return
 * note.
 */
const saleWithNfe = async () => (await owner('GET', `${path}/venda/2`)).body;

test("a return refers to the sale's NF-e, leaves it in place and gives nothing back twice", async () => {
  const { chave, venda_id, destinatario, itens } = await saleWithNfe();
  const note = { operacao: 'devolucao_venda', venda_id, destinatario, itens };
  // Without the key of the sale's note, the return is refused.
  expect((await owner('POST', path, note)).body.detalhe).toContain('referenciar');

  const issue = async () => (await owner('POST', path, { ...note, chave_referenciada: chave })).body;
  const { nfe } = await issue();
  // The first note returned everything, so an identical second one has nothing left to give back,
  // and the items now stand at quantity 0.
  expect((await issue()).detalhe).toContain('falta devolver');
  expect((await saleWithNfe()).itens[0]).toMatchObject({ ...itens[0], quantidade: 0 });
  await owner('POST', `${path}/${nfe.id}/cancelar`, { justificativa: 'Emitida em duplicidade' });
  // Cancelling frees the items for a new return. Its number follows directly on the first: the
  // refused attempt used none up, and the cancelled number is not given out again.
  expect((await issue()).nfe.numero).toBe(nfe.numero + 1);
  expect((await owner('GET', `/fiscal/nfe/venda/${venda_id}`)).body.nota.chave).toBe(chave);
  expect((await owner('GET', `${path}/venda/5`)).body.detalhe).toBe('A venda #5 não tem NF-e nem NFC-e autorizada.');
  // The encoded slash makes the number read 2/1, which must not be taken for sale 2.
  expect((await owner('GET', `${path}/venda/2%2F1`)).status).toBe(404);
});

test("what was exchanged since stays on the sale's note, and can be returned", async () => {
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const { venda_id, itens } = await saleWithNfe();
  const sold = (await owner('GET', `/vendas/${venda_id}`)).body.itens[0];
  // An exchange needs a different product, so the first one with another name than the item sold
  // is taken.
  const other = (await owner('GET', '/produtos?search=')).body.data.find(
    ({ nome }: { nome: string }) => nome !== sold.descricao,
  );
  const exchange = await owner('POST', `/vendas/${venda_id}/itens/${sold.id}/trocar`, {
    ...{ motivo: 'Peça errada para o carro', senha_proprietario: 'demo1234' },
    ...{ produto_id_novo: other.id, quantidade: 1, valor_unitario_centavos: 1, forma_devolucao_diferenca: 'troco' },
  });
  expect(exchange.status, JSON.stringify(exchange.body)).toBe(200);
  // The exchange changes the sale but not its note, so the items open to return are the same as
  // before.
  expect((await saleWithNfe()).itens).toEqual(itens);
});

test('a refunded sale with an NFC-e has its return note', async () => {
  const sales = (await owner('GET', '/vendas/search')).body;
  const { id, numero_venda } = sales.find((one: { nfceStatus?: string }) => one.nfceStatus === 'autorizada');
  const clienteId = (await owner('GET', '/clientes')).body[0].id;
  await owner('POST', '/caixa/abertura', { valor_abertura: 0 });
  expect((await owner('POST', `/vendas/${id}/estorno`, { clienteId })).status).toBe(200);

  const { chave, venda_id, itens } = (await owner('GET', `${path}/venda/${numero_venda}`)).body;
  // The recipient is borrowed from the sale with an NF-e, while key, sale and items come from the
  // refunded one.
  const { destinatario } = await saleWithNfe();
  const note = { operacao: 'devolucao_venda', venda_id, chave_referenciada: chave, destinatario, itens };
  expect((await owner('POST', path, note)).body.nfe.numero).toBeGreaterThan(0);
});

test('a repair shipment needs NCMs, is marked as back, and is cancelled once', async () => {
  const { destinatario, itens } = await saleWithNfe();
  // Overrides are spread last, so a test can replace the items and keep the rest of the note.
  const issue = (more = {}) => owner('POST', path, { operacao: 'remessa_conserto', destinatario, itens, ...more });
  expect((await issue({ itens: [{ ...itens[0], ncm: null }] })).body.detalhe).toContain('sem NCM');

  // Two shipments go to the same recipient, who must still be listed only once, and first as the
  // latest.
  await issue();
  const { id } = (await issue()).body.nfe;
  const [latest, ...others] = (await owner('GET', `${path}/destinatarios`)).body;
  expect(latest).toEqual(destinatario);
  expect(others).not.toContainEqual(destinatario);
  expect((await owner('POST', `${path}/${id}/retorno`, { retornou: true })).status).toBe(204);

  const cancel = async (justificativa: string) =>
    (await owner('POST', `${path}/${id}/cancelar`, { justificativa })).status;
  // A reason this short is refused, since an NF-e cancellation asks for at least 15 characters.
  // The longer one passes once; repeated, it fails because the note is already cancelled.
  expect(await cancel('Engano')).toBe(422);
  expect(await cancel('Emitida em duplicidade')).toBe(204);
  expect(await cancel('Emitida em duplicidade')).toBe(422);
});
