/*
 * Drives the registry, category, combo, picture and product routes through requests and checks the
 * rules they keep: names, permissions, unique positions and barcodes, deletions, margins and the
 * picture limit. Each test builds its own demo server and logs the owner in on it. The checks look
 * at answers and at later reads, not at the store itself.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { mercado } from '../../demo/empresas.ts';
import { caixa } from '../../staff/demo/colaboradores.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo');
});

afterEach(() => app.close());

/**
 * Takes the first hit, so the search text has to be narrow enough to put the wanted product in
 * front.
 */
const product = async (search: string) => (await owner('GET', `/produtos?search=${search}`)).body.data[0];

test('no registry takes or keeps an empty name', async () => {
  const paths = [
    'categorias',
    'marcas',
    'fornecedores',
    'localizacoes',
    'servicos',
    'produtos/combos',
    'produtos/componentes/grupos',
  ];
  for (const path of paths) {
    const before = await owner('GET', `/${path}`);
    // Both fields are sent because some registries are named by nome and others by descricao. The
    // single blank shows that spaces do not make a name.
    const { body } = await owner('POST', `/${path}`, { nome: ' ', descricao: ' ' });
    expect(body.mensagem, path).toMatch(/^Informe o nome/);
    // Some of these routes insert before they check the name, so an unchanged list proves that the
    // refusal undid the insert.
    expect((await owner('GET', `/${path}`)).body).toEqual(before.body);
  }
});

test('only who may open a screen that writes them changes registries and stock', async () => {
  const cashier = await logIn(app, 'caixa');
  await owner('DELETE', `/colaboradores/${caixa}/empresas/${mercado}/permissoes/150`);
  const statusOf = async (path: string) => (await cashier('POST', path, { nome: 'Cera', descricao: 'Cera' })).status;
  const paths = ['/categorias', '/marcas', '/fornecedores', '/localizacoes', '/estoque/movimentos'];
  for (const path of paths) expect(await statusOf(path), path).toBe(403);

  // The cashier's session was opened before this grant and still profits from it, so rights are
  // not fixed at login. Suppliers open up while stock movements stay shut, because the two ask for
  // different rights.
  await owner('POST', `/colaboradores/${caixa}/permissoes`, { empresa_id: mercado, permissao_id: '119' });
  expect([await statusOf('/fornecedores'), await statusOf('/estoque/movimentos')]).toEqual([200, 403]);
});

test('a position and a barcode belong to one record, which may send them again', async () => {
  const { id } = (await owner('POST', '/categorias', { descricao: 'Doces', ordem_delivery: 3 })).body;
  expect((await owner('POST', '/categorias', { descricao: 'Sucos', ordem_delivery: 3 })).body.mensagem).toContain(
    '"Doces"',
  );
  // Sending its own position back is no clash, since the check passes over the record with the
  // same id.
  expect((await owner('PATCH', `/categorias/${id}`, { ordem_delivery: 3 })).status).toBe(200);

  const [butter, onion] = [await product('Manteiga'), await product('Cebola')];
  // Differs only by the leading zero from the barcode that the butter gets next, and has to count
  // as the same code.
  const codigo_barras = '012345678905';
  await owner('PATCH', `/produtos/${butter.id}`, { codigo_barras: '12345678905' });
  expect((await owner('POST', '/produtos', { nome: 'Nata', codigo_barras })).body.mensagem).toContain('Manteiga');
  expect((await owner('PATCH', `/produtos/${onion.id}`, { codigo_barras })).status).toBe(409);
  // The holder itself may send the code in its longer form.
  expect((await owner('PATCH', `/produtos/${butter.id}`, { codigo_barras })).status).toBe(200);
});

test('a product holds on to its category, and does without brand, supplier and location', async () => {
  const { categoria_id, marca_id, fornecedor_id, localizacao_id } = await product('Manteiga');
  // A category in use blocks its deletion, whereas the three deletions below go through and clear
  // the product's field.
  expect((await owner('DELETE', `/categorias/${categoria_id}`)).body.erro).toBe('CATEGORIA_EM_USO');
  await owner('DELETE', `/marcas/${marca_id}`);
  await owner('DELETE', `/fornecedores/${fornecedor_id}`);
  await owner('DELETE', `/localizacoes/${localizacao_id}`);
  expect(await product('Manteiga')).toMatchObject({
    categoria_id,
    marca_id: null,
    fornecedor_id: null,
    localizacao_id: null,
  });
});

test('the margins follow the prices unless they are sent', async () => {
  const { id } = (await owner('POST', '/produtos', { nome: 'Nata', custo: 4, preco: 5 })).body;
  const change = async (body: object) => (await owner('PATCH', `/produtos/${id}`, body)).body;
  // No price is sent, so the margin remains (5 - 4) / 4, that is 25; without a wholesale price its
  // margin is null.
  expect(await change({ nome: 'Nata Fresca' })).toMatchObject({ margem: 25, margem_atacado: null });
  // Against the cost of 4, a price of 6 gives 50 and a wholesale price of 5 gives 25.
  expect(await change({ preco: 6, preco_atacado: 5 })).toMatchObject({ margem: 50, margem_atacado: 25 });
  // The sent 199 stands although (6 - 2) / 2 would give 200. The wholesale margin was not sent and
  // follows the new cost: (5 - 2) / 2 gives 150.
  expect(await change({ custo: 2, margem: 199 })).toMatchObject({ margem: 199, margem_atacado: 150 });
});

test('a combo that is switched off leaves the delivery', async () => {
  const { id } = (await owner('POST', '/produtos/combos', { nome: 'Dupla', ativo: true, delivery: true })).body;
  // A change that leaves ativo and delivery out keeps the stored delivery flag.
  expect((await owner('PATCH', `/produtos/combos/${id}`, { preco: 9 })).body.delivery).toBe(true);
  expect((await owner('PATCH', `/produtos/combos/${id}`, { ativo: false })).body.delivery).toBe(false);
});

test('a product has six pictures in all, and any of them changes places with the main one', async () => {
  const { id, url_imagem } = await product('Mate');
  expect((await app.inject(url_imagem)).headers['content-type']).toBe('image/png');
  const path = `/produtos/${id}/imagens`;
  const added = [];
  // The uploads run one after another, so their order is certain. The main picture takes one of
  // the six places, five more fit, and added[5] is the refusal.
  for (const url of ['/1', '/2', '/3', '/4', '/5', '/6']) added.push((await owner('POST', path, { url })).body);
  expect(added[5].erro).toBe('LIMITE_DE_IMAGENS');

  await owner('DELETE', `${path}/${added[0].id}`);
  expect((await owner('PATCH', `${path}/${added[1].id}/principal`, {})).body).toEqual({ url_imagem: '/2' });
  // The swap keeps the record's id and place, so added[1] comes first with the former main
  // picture. slice(2, 5) is '/3' to '/5' and leaves the refusal out.
  expect((await owner('GET', path)).body).toEqual([{ id: added[1].id, url: url_imagem }, ...added.slice(2, 5)]);
});
