import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoId } from '../../demo/demo-id.ts';
import { bar } from '../../demo/empresas.ts';
import type { guestMenu } from '../guest-menu.ts';

const table = `/mesa/${demoId('mesa', '3')}`;
const PIN = '4121';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;
let comandaId: string;
let menu: ReturnType<typeof guestMenu>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo', bar);
  comandaId = (await guest(table)).body.comandas[0].id;
  menu = (await guest(`${table}/cardapio`, '')).body.produtos;
});

afterEach(() => app.close());

async function guest(path: string, pin = PIN, payload?: object) {
  const request = { url: `/api/comandas/publico${path}`, headers: pin ? { 'x-mesa-pin': pin } : {} };
  const answer = await app.inject(payload ? { ...request, method: 'POST', payload } : request);
  return { status: answer.statusCode, body: answer.body ? answer.json() : undefined };
}

const order = (itens: object[], pin = PIN) => guest(`/comanda/${comandaId}/pedido`, pin, { itens });
const bill = (pin = PIN) => guest(`${table}/comanda/${comandaId}`, pin);

function line(nome: string, ...chosen: string[]) {
  const options = menu.flatMap(({ grupos_componentes }) => grupos_componentes.flatMap((group) => group.componentes));
  const componentes = chosen.map((name) => ({
    componente_item_id: options.find((option) => option.nome === name)?.id,
    preco_adicional_centavos: 0,
  }));
  const produto_id = demoId('produto', `${bar} ${nome}`);
  return { produto_id, descricao: 'Cortesia', quantidade: 1, valor_unitario_centavos: 1, brinde: true, componentes };
}

test("without the table's PIN nobody reads a bill or orders on it", async () => {
  const refused = { status: 403, body: { mensagem: 'PIN incorreto.' } };
  for (const pin of ['', '4135']) {
    expect((await guest(table, pin)).body).toMatchObject({ mesa: { codigo_acesso_requerido: true }, comandas: [] });
    expect(await guest(`${table}/acesso`, '', { codigo_acesso: pin })).toMatchObject(refused);
    expect(await bill(pin)).toMatchObject(refused);
    expect(await order([line('Chope 300 ml')], pin)).toMatchObject(refused);
  }
  expect((await guest(`/mesa/${demoId('mesa', '5')}/comanda/${comandaId}`, '4135')).status).toBe(404);
});

test('the server names and prices the lines, takes a repeated one once, and hides a cancelled one', async () => {
  const pizza = { ...line('Pizza Meio a Meio', 'Calabresa', 'Carne-seca'), quantidade: 2, offline_id: 'pizza' };
  await order([pizza]);
  await owner('PUT', '/itens-preparo/configuracoes', { iniciar_preparo_automatico: { bar: true } });
  await order([pizza, line('Caipirinha de Limão', 'Mel'), line('Água com Gás 350 ml')]);
  const itens = (await bill()).body.itens.slice(3);
  expect(itens).toMatchObject([
    { descricao: 'Pizza Meio a Meio', quantidade: 2, total_centavos: 2 * (4800 + 1050), status: 'pendente' },
    { descricao: 'Caipirinha de Limão', total_centavos: 2400, status: 'preparando' },
    // No station makes it, so it has no way to go.
    { total_centavos: 600, status: null },
  ]);

  await owner('DELETE', `/comandas/${comandaId}/itens/${itens[0].id}`, { motivo_cancelamento: 'Desistiu' });
  expect((await bill()).body.itens).toHaveLength(5);
});

test('without options in the comandas, guests choose only those that give a product its price', async () => {
  await owner('PATCH', `/empresa/${bar}`, { componentes_produto_comandas: false });
  const { produto_id } = line('Pizza Meio a Meio');
  const groups = async () => {
    menu = (await guest(`${table}/cardapio`, '')).body.produtos;
    return menu.find(({ id }) => id === produto_id)?.grupos_componentes.length;
  };
  expect(await groups()).toBe(0);
  await owner('PATCH', `/produtos/${produto_id}`, { preco: 0 });
  expect(await groups()).toBe(1);
  expect((await order([line('Pizza Meio a Meio')])).body.mensagem).toContain('ao menos 2');
});

test('one line that the menu does not offer refuses the whole order', async () => {
  await owner('PATCH', `/empresa/${bar}`, { permitir_venda_estoque_zerado: false });
  const salad = line('Salada do Quintal');
  await owner('PATCH', `/produtos/${salad.produto_id}`, { tipo_venda: 'peso', unidade_medida_id: 2 });
  const wrongLines = {
    '"Costela Assada" não está mais no cardápio': line('Costela Assada'),
    '"Salada do Quintal" é pesado na hora. Peça a quem atende.': salad,
    'ao menos 2': line('Pizza Meio a Meio', 'Calabresa', 'Calabresa'),
    'no máximo 2': line('Pizza Meio a Meio', 'Calabresa', 'Muçarela', 'Carne-seca'),
    'Opção indisponível': line('Chope 300 ml', 'Mel'),
    quantidade: { ...line('Chope 300 ml'), quantidade: 0.5 },
    'no máximo 1.000': { ...line('Chope 300 ml'), quantidade: 3_000_000 },
    'sem estoque': { ...line('Pudim de Leite'), quantidade: 500 },
  };
  for (const [reason, wrong] of Object.entries(wrongLines)) {
    expect((await order([line('Suco de Caju'), wrong])).body.mensagem).toContain(reason);
  }
  const many = Array.from({ length: 6 }, () => ({ ...line('Chope 300 ml'), quantidade: 1000 }));
  expect((await order(many)).body.mensagem).toContain('no máximo 5.000');
  expect((await bill()).body.itens).toHaveLength(3);
});

test('with digital ordering off only the menu is left', async () => {
  const settings = (await owner('GET', '/comandas/configuracoes')).body;
  await owner('PUT', '/comandas/configuracoes', { ...settings, pedidos_digital_habilitado: false });
  expect((await guest(table)).body.comandas).toEqual([]);
  expect((await bill()).status).toBe(403);
  expect((await order([line('Chope 300 ml')])).status).toBe(403);
  expect((await guest(`${table}/cardapio`, '')).body.produtos).toEqual(menu);
});
