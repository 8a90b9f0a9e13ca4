/*
 * Covers products through requests to a demo server: codes, filters and pages, hidden costs,
 * option groups and stock changes. Each test has its own server and owner session, and some log a
 * cashier in beside the owner to compare what the two see and change. Figures such as 45 active
 * products rest on the demo data and move with it.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo');
});

afterEach(() => app.close());

// Each row pairs a code with part of the answer it must give. The first product is on promotion:
// (19.9 - 17.9) / 19.9 is 10.05 percent. The second code shows that blanks around it are ignored.
// The last three carry an amount after seven digits: 2000777 01497 5 is 14.97, which at 4.99 makes
// 3 units, and 01198 at 5.99 makes 2 kg. Where the amount is 00000, the product's own price
// counts.
test.each([
  ['7899990010099', { nome: 'Café Torrado e Moído 500 g', preco: 19.9, preco_final: 17.9, desconto_percentual: 10.05 }],
  [' 1009 ', { nome: 'Café Torrado e Moído 500 g' }],
  ['2000101011989', { nome: 'Banana Prata', preco_final: 11.98, peso_kg_final: 2, preco_unitario_final: 5.99 }],
  ['2000777014975', { nome: 'Quindim', preco_final: 14.97, quantidade_final: 3, preco_unitario_final: 4.99 }],
  ['2000777000005', { nome: 'Quindim', preco_final: 4.99 }],
])('the code %s names a product and what it costs', async (code, found) => {
  // The barcode is just the seven digits with which two codes of the table begin.
  await owner('POST', '/produtos', { nome: 'Quindim', codigo_barras: '2000777', preco: 4.99 });
  expect((await owner('GET', `/produtos/barcode/${encodeURIComponent(code)}`)).body.data).toMatchObject(found);
});

test('all sizes of a shoe may have one internal code, which names none of them, and a barcode goes before it', async () => {
  const add = async (fields: object) => (await owner('POST', '/produtos', { nome: 'Tênis', ...fields })).body;
  // The elements are awaited in order, and at first the small size alone has the code.
  const [small, large] = [await add({ codigo: '4410', tamanho: '38' }), await add({ tamanho: '39' })];
  const found = async () => (await owner('GET', '/produtos/barcode/4410')).body.data?.id;
  expect(await found()).toBe(small.id);
  expect((await owner('PATCH', `/produtos/${large.id}`, { codigo: '4410' })).status).toBe(200);
  // Two products now share 4410, so the lookup gives neither.
  expect(await found()).toBeUndefined();
  const { id } = await add({ codigo_barras: '4410' });
  // As a barcode 4410 belongs to one product, which wins over the two that have it as internal
  // code.
  expect(await found()).toBe(id);
});

test('products are filtered and paged', async () => {
  const find = async (query: string) => (await owner('GET', `/produtos?${query}`)).body;
  const { id, categoria_id } = (await find('search=arroz')).data[0];
  const { id: localizacao_id } = (await owner('POST', '/localizacoes', { nome: 'Depósito', descricao: null })).body;
  await owner('PATCH', `/produtos/${id}`, { localizacao_id });

  // The filter takes the location's name, although the product was given its id.
  expect(await find('localizacao_id=Dep%C3%B3sito')).toMatchObject({ total: 1, data: [{ localizacao: 'Depósito' }] });
  // total counts all matches and not those on the page: of 11, page 2 holds one.
  expect(await find(`categoria_id=${categoria_id}&page=2&perPage=10`)).toMatchObject({ page: 2, total: 11 });
  // The summary is not cut down to the page, which holds a single product here.
  expect(await find('resumo=true&perPage=1&page=2')).toMatchObject({
    data: [{}],
    resumo: { ativos: 45, baixo_estoque: 3, vencidos: 1 },
  });
  // sem_marca asks for products without a brand: the yogurt has one and the soap has none.
  expect((await find('marca_id=sem_marca&search=iogurte')).total).toBe(0);
  expect((await find('marca_id=sem_marca&search=sabonete')).total).toBe(1);
  expect((await find('status=em_promocao')).data).toMatchObject([{ nome: 'Café Torrado e Moído 500 g' }]);
  expect((await find('status=Acabou%20o%20estoque')).data).toMatchObject([{ nome: 'Ovos Brancos, dúzia', estoque: 0 }]);
  expect((await owner('GET', '/produtos/barcode/nada')).status).toBe(404);
});

test('a form may send a whole product back, and staff change no cost that they do not see', async () => {
  const [rice] = (await owner('GET', '/produtos?search=arroz')).body.data;
  const cashier = await logIn(app, 'caixa');
  const [seen] = (await cashier('GET', '/produtos?search=arroz')).body.data;
  // The cashier gets 0 for the cost, with custo_oculto to tell it from a real 0.
  expect(seen).toMatchObject({ custo: 0, custo_oculto: true, categoria: 'Mercearia' });

  const estoque = rice.estoque - 3.5;
  // Sends back all that the cashier saw, including the cost of 0 and a false preco_final. Only the
  // stock may come out changed.
  const changed = await cashier('PATCH', `/produtos/${rice.id}`, { ...seen, estoque, preco_final: 1 });
  expect(changed.body).toMatchObject({ estoque, preco_final: rice.preco });
  expect((await owner('GET', `/produtos/${rice.id}`)).body).toMatchObject({ custo: rice.custo, margem: rice.margem });

  const loss = { productId: rice.id, type: 'prejuizo', quantity: 0.3, reason: 'Pacote rasgado' };
  await owner('POST', '/estoque/movimentos', loss);
  // Compared loosely, because subtracting 0.3 in floating point need not be exact.
  expect((await owner('GET', `/produtos/${rice.id}`)).body.estoque).toBeCloseTo(estoque - 0.3, 9);
  // The latest movement comes first. The saida of 3.5 was booked by the PATCH itself, from the
  // difference in stock.
  expect((await owner('GET', `/estoque/movimentos/${rice.id}`)).body.slice(0, 2)).toMatchObject([
    { tipo: 'prejuizo', quantidade: 0.3, motivo: 'Pacote rasgado' },
    { tipo: 'saida', quantidade: 3.5 },
  ]);
});

test('staff who see no costs take in a note at its cost, except for what was given away', async () => {
  const { id } = (await owner('POST', '/produtos', { nome: 'Incenso', custo: 2, preco: 5 })).body;
  const cashier = await logIn(app, 'caixa');
  // The cost goes out twice, in reais as custo and in centavos with the movement, so 2.5 is also
  // sent as 250.
  const arrive = async (custo: number) => {
    const movimento_estoque = { motivo: 'Compra NF 9', custo_unitario_centavos: custo * 100, data_compra: null };
    // The answer hides the cost from the cashier, which is why the owner reads what was stored.
    expect((await cashier('PATCH', `/produtos/${id}`, { custo, movimento_estoque })).body.custo).toBe(0);
    return (await owner('GET', `/produtos/${id}`)).body;
  };
  expect(await arrive(2.5)).toMatchObject({ custo: 2.5, margem: 150 });
  // A cost of one centavo stands for goods given away and leaves the 2.5 in place.
  expect(await arrive(0.01)).toMatchObject({ custo: 2.5 });
});

test('option groups belong to several products, and a channel can do without them', async () => {
  const [rice] = (await owner('GET', '/produtos?search=arroz')).body.data;
  const options = [{ nome: 'Presente', descricao: null, preco_adicional_centavos: 300, ativo: true, ordem: 0 }];
  const group = { nome: 'Embalagem', tipo_calculo: 'soma', componentes: options };
  const { id: grupo_id } = (await owner('POST', '/produtos/componentes/grupos', group)).body;
  const link = { grupo_id, obrigatorio: false, minimo_escolhas: 0, maximo_escolhas: 1, ordem: 0, ativo: true };
  // Sends the same link at each call, so the second answer shows whether its id survived the
  // replacement.
  const linkAgain = async () => (await owner('PATCH', `/produtos/${rice.id}/componentes`, { grupos: [link] })).body;
  const [{ vinculo_id }] = await linkAgain();
  // Bags and open orders name it.
  expect(await linkAgain()).toMatchObject([{ vinculo_id }]);

  const offered = async (canal: string) => (await owner('GET', `/produtos/${rice.id}/componentes?canal=${canal}`)).body;
  expect(await offered('pdv')).toMatchObject([{ grupo_nome: 'Embalagem', componentes: options }]);
  expect((await owner('GET', `/produtos/${rice.id}`)).body.tem_componentes).toBe(true);
  await owner('PATCH', `/empresa/${rice.empresa_id}`, { componentes_produto_pdv: false });
  // The setting concerns the till alone: pdv gets nothing while comandas still gets the group.
  expect([await offered('pdv'), (await offered('comandas')).length]).toEqual([[], 1]);
  await owner('PATCH', `/produtos/${rice.id}`, { preco: 0 });
  // At a price of 0 the options have to price the product, so the till gets the group despite the
  // setting. It now asks for at least one choice, though the link itself asks for none.
  expect(await offered('pdv')).toMatchObject([{ obrigatorio: true, minimo_escolhas: 1 }]);

  await owner('DELETE', `/produtos/componentes/grupos/${grupo_id}`);
  // Deleting the group took its link along.
  expect(await offered('comandas')).toEqual([]);
});

test('a changed stock keeps what was sold meanwhile, and is changed once', async () => {
  const { id } = (await owner('POST', '/produtos', { nome: 'Vela', estoque: 10 })).body;
  // lido is the stock that the form had read, so what counts is the typed figure less 10, applied
  // to the present stock. ajuste names one edit, which may arrive more than once.
  const change = (estoque: number, ajuste: string) =>
    owner('PATCH', `/produtos/${id}`, { estoque, ajuste_estoque: { id: ajuste, lido: 10 } });
  // Sold after the form had read 10, which leaves 7.
  await owner('POST', '/estoque/movimentos', { productId: id, type: 'saida', quantity: 3, reason: 'Venda' });

  // All five send the same id, so each takes the place of the one before and none adds up. 22 is
  // 12 above the 10 that was read and gives 7 + 12 = 19, both times. 21 gives 18, 10 leads back to
  // 7, and 0 would give -3 but ends at 0.
  for (const [typed, stock] of [
    [22, 19],
    [22, 19],
    [21, 18],
    [10, 7],
    [0, 0],
  ] as const) {
    expect((await change(typed, 'mesmo')).body.estoque).toBe(stock);
  }
  // Another id is a new edit on the present stock of 0, so 12 - 10 gives 2.
  expect((await change(12, 'outro')).body.estoque).toBe(2);
});
