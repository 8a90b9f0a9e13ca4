/*
 * Drives products, categories, services and comanda settings through the client's own functions,
 * with offline routing connected to answer the requests. The tests fill the station's tables, its
 * stored product list or both, then act and look at the answers, the list or the queued changes.
 * Tables and list are filled separately, so a product can stand in one of them and not in the
 * other.
 */
import { beforeEach, expect, vi } from 'vitest';
import { type OfflineStation, test } from '../../../../../testing/offline-station.ts';
import { listarCategorias } from '../../../products/categorias.ts';
import {
  buscarProdutoPorId,
  criarProduto,
  editarProduto,
  excluirProduto,
  listarProdutosPaginado,
  listarTamanhosProdutos,
} from '../../../products/produtos.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import * as offlineRouting from '../offline-routing.ts';
import { productList } from '../read-models.ts';

beforeEach(() => connectClient(offlineRouting));

test('a product is created, changed and deleted, and the server learns of each step', async ({ station }) => {
  await saveShop(station);
  const pie = await criarProduto({ nome: 'Torta', categoria_id: 'doces', tipo_venda: 'peso', estoque: 5, preco: 40 });
  // None of these was typed: the category's name comes from its id, kg from tipo_venda 'peso', and
  // the rest is derived or filled in for a new product.
  expect(pie).toMatchObject({
    categoria: 'Doces',
    unidade_medida_codigo: 'kg',
    preco_final: 40,
    cfop: '5102',
    visivel_comanda_digital: true,
    status_estoque: 'Estoque adequado',
    status_produto: 'Sem validade cadastrada',
  });
  // The list began with a total of 2, and the new product goes to the front.
  expect(await names()).toEqual([3, 'Torta', 'Café', 'Pão']);

  // The stock of 8 equals the stored one, so it shows in the answer but not in the queued change
  // further down. The new unit id makes the names be looked up again.
  const edited = await editarProduto('cafe', { nome: 'Café moído', estoque: 8, unidade_medida_id: 2 });
  expect(edited).toMatchObject({ estoque: 8, unidade_medida_codigo: 'pct', categoria: 'Mercearia', delivery: false });
  expect(await names()).toEqual([3, 'Torta', 'Café moído', 'Pão']);
  // Two were sold since the form read 10.
  const restocked = { estoque: 20, ajuste_estoque: { id: 'compra', lido: 10 } };
  expect(await editarProduto('cafe', restocked)).toMatchObject({ estoque: 18 });
  // Zero counts as a given stock and not as a missing one, so it replaces the 18.
  expect(await editarProduto('cafe', { estoque: 0 })).toMatchObject({ status_estoque: 'Acabou o estoque' });
  expect(await buscarProdutoPorId('cafe')).toMatchObject({ nome: 'Café moído', estoque: 0 });

  await excluirProduto('cafe');
  // This product is stored nowhere here, yet its deletion is queued, and the slash in its id has
  // to survive the path. The list's total drops only for cafe, from 3 to 2.
  await excluirProduto('longe/daqui');
  expect(await names()).toEqual([2, 'Torta', 'Pão']);
  await expect(buscarProdutoPorId('cafe')).rejects.toThrow('Produto não encontrado.');
  // An edit, unlike a deletion, needs the stored row. It fails before anything is queued, so no
  // entry for this id follows below.
  await expect(editarProduto('outro', {})).rejects.toThrow('Produto nao encontrado no cache local.');

  const queued = await station.queued();
  // The order matters as well: the changes must stand in the order in which they were made.
  expect(queued.map(({ tipo, payload }) => [tipo, payload])).toEqual([
    ['produto_criar', expect.objectContaining({ id: pie.id, offline_id: pie.id, nome: 'Torta' })],
    ['produto_editar', { id: 'cafe', nome: 'Café moído', unidade_medida_id: 2 }],
    ['produto_editar', { id: 'cafe', ...restocked }],
    ['produto_editar', { id: 'cafe', estoque: 0 }],
    ['produto_excluir', { id: 'cafe' }],
    ['produto_excluir', { id: 'longe/daqui' }],
  ]);
  expect(queued[0]).toMatchObject({ referencia_tabela: 'produtos', referencia_id: pie.id, usuario_id: 'dono' });
});

test("a product doesn't take another one's barcode, but may share its internal code", async ({ station }) => {
  // The barcodes become 7890, 7891 and 7892, and only the last belongs to a deleted product.
  const [rice, sugar, gone] = ['Arroz', 'Açúcar', 'Antigo'].map((nome, i) => {
    return { id: nome, empresa_id: 'loja', nome, codigo_barras: `789${i}`, excluido: nome === 'Antigo' };
  });
  await station.save({ produtos: [rice, sugar, gone] as object[] });
  const refusal = 'O produto "Arroz" já tem este código de barras.';
  await expect(criarProduto({ nome: 'Feijão', codigo_barras: '7890' })).rejects.toThrow(refusal);
  // The leading zero makes it another spelling of 7890, which still belongs to the rice.
  await expect(editarProduto('Açúcar', { codigo_barras: '07890' })).rejects.toThrow(refusal);
  // Both refusals came before saving, so the server has nothing to learn.
  expect(await station.queued()).toEqual([]);
  // 7892 is free again because its holder is deleted. R1 is then used twice, since only barcodes
  // are checked.
  await editarProduto('Açúcar', { codigo: 'R1', codigo_barras: '7892' });
  await criarProduto({ nome: 'Feijão', codigo: 'R1' });
});

test('the sizes in use are offered once each, in their order', async ({ station }) => {
  await saveShop(station);
  // Compared as plain text, '10' would come before '8'; the expected order goes by number.
  for (const tamanho of ['10', '8', '10']) await criarProduto({ nome: 'Bermuda', tamanho });
  expect(await listarTamanhosProdutos()).toEqual(['8', '10']);
});

test('what is typed for a new product is there when it is edited next', async ({ station }) => {
  // None of these three fields has a usual value for new products, so they reach the table only
  // because the body is carried over whole.
  const { id } = await criarProduto({ nome: 'Vinho', marca_id: 'm1', condicao: 'usado', cst: '060' });
  expect(await station.rows('produtos')).toMatchObject([{ id, marca_id: 'm1', condicao: 'usado', cst: '060' }]);
});

// Each case gives the stored promotion, the new price and the price then charged, on top of a
// stored price of 10. In the second the price stays 10, so the 7 is kept as it is. In the third
// 12.55 less 30 percent is 8.785, rounded to 8.79. The last has no discount, so its promotional
// price of 7 holds.
test.for<[string, object, number, number]>([
  ['without a promotion the new price', {}, 12.5, 12.5],
  ['the promotion while the price stays', { promocao: true, preco_final: 7, desconto_percentual: 30 }, 10, 7],
  ['the new price less the discount', { promocao: true, preco_final: 7, desconto_percentual: 30 }, 12.55, 8.79],
  ['the promotional price', { promocao: true, preco_final: 7, preco_promocional: 7 }, 12, 7],
])('a changed product costs %s', async ([, promotion, preco, charged], { station }) => {
  await station.save({
    produtos: [{ id: 'p', empresa_id: 'loja', nome: 'Bolo', preco: 10, preco_final: 10, ...promotion }],
  });
  expect(await editarProduto('p', { preco })).toMatchObject({ preco, preco_final: charged });
});

test('an edited product keeps its options, and is weighed at its new price', async ({ station }) => {
  const grupos_componentes = [{ grupo_id: 'coberturas', nome: 'Coberturas' }];
  const acai = { id: 'acai', empresa_id: 'loja', preco: 50, preco_final: 50, preco_kg: 50, grupos_componentes };
  await station.save({ produtos: [acai] });
  // The list has to hold the product too, because an edit takes the options as objects from there.
  await station.bridge.saveOfflineReadModels({ companyId: 'loja', readModels: { [productList]: { data: [acai] } } });
  await editarProduto('acai', { preco: 60 });
  // The price per kilo follows to 60 because the stored one was above zero and the charged price
  // changed.
  expect((await apiClient.get('/produtos/acai')).data).toMatchObject({ preco_kg: 60, grupos_componentes });
});

test('what runs out or expires soon is listed, and how its stock moved', async ({ station }) => {
  // Only Date is faked, so the timers that asynchronous work may wait for keep running. Three
  // hours behind UTC it is still 22:00 on 10 May, and the expected results below take that day as
  // today.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-05-11T01:00:00Z') });
  const data = [
    { id: 'hoje', estoque: 2, estoque_minimo: 1, data_validade: '2024-05-10' },
    { id: 'junho', estoque: '1', estoque_minimo: 1, data_validade: '2024-06-09T00:00:00.000Z' },
    { id: 'depois', data_validade: '2024-06-10' },
    { id: 'ontem', estoque: 9, data_validade: '2024-05-09' },
  ];
  await station.bridge.saveOfflineReadModels({ companyId: 'loja', readModels: { [productList]: { data } } });
  const move = { empresa_id: 'loja', produto_id: 'hoje', usuario_id: 'dono' };
  await station.save({
    movimentos_estoque: [
      { ...move, id: '1', criado_em: '2024-05-09T12:00:00Z' },
      { ...move, id: '2', criado_em: '2024-05-10 12:00:00' },
      { ...move, id: '3', usuario_id: 'outro' },
      { ...move, id: '4', produto_id: 'junho' },
    ],
  });

  const idsAt = async (path: string) => {
    const { data } = await apiClient.get(path);
    // Some routes answer with a page that holds its rows in data, others with the bare array.
    return (data.data ?? data).map(({ id }: { id: string }) => id);
  };
  // A stock equal to its minimum counts as low, also as the text '1', and so does a product with
  // neither value. With 2 over a minimum of 1, hoje is left out.
  expect(await idsAt('/produtos/low-stock')).toEqual(['junho', 'depois']);
  // From 10 May, 9 June is 30 days away and still included, while 10 June is one day too far. What
  // expired on 9 May isn't listed either.
  expect(await idsAt('/produtos/proximos-vencer')).toEqual(['hoje', 'junho']);
  // In this path hoje is the product's id and not a day, so the movement of 9 May belongs to the
  // answer. The newest comes first, though the two dates are written differently.
  expect(await idsAt('/estoque/movimentos/hoje')).toEqual(['2', '1']);
  vi.useRealTimers();
});

test('categories stand by name', async ({ station }) => {
  // By bare character codes Água would come last, as Á lies beyond the unaccented letters.
  const categorias = ['Padaria', 'Água', 'Bebidas'].map((descricao) => ({
    id: descricao,
    empresa_id: 'loja',
    descricao,
  }));
  await station.save({ categorias });
  expect((await listarCategorias()).map(({ descricao }) => descricao)).toEqual(['Água', 'Bebidas', 'Padaria']);
});

test('services and the settings of comandas can be read', async ({ station }) => {
  const defaults = { habilitar_brinde: true, habilitar_couvert: false, taxa_servico_percentual: 0 };
  // No settings are stored yet, so the answer consists of defaults under the company's id.
  expect((await apiClient.get('/comandas/configuracoes')).data).toMatchObject({ empresa_id: 'loja', ...defaults });
  await station.save({
    comandas_configuracoes: [
      { id: 's', empresa_id: 'loja', habilitar_brinde: false, habilitar_couvert: true, taxa_servico_percentual: 12.5 },
    ],
    servicos: [
      { id: '1', empresa_id: 'loja', nome: 'Pintura', ativo: true, excluido: false },
      { id: '2', empresa_id: 'loja', nome: 'Instalação', ativo: true, excluido: false },
      { id: '3', empresa_id: 'loja', nome: 'Instalação antiga', ativo: false, excluido: false },
      { id: '4', empresa_id: 'loja', nome: 'Instalação errada', ativo: true, excluido: true },
    ],
  });
  expect((await apiClient.get('/comandas/configuracoes')).data).toMatchObject({
    id: 's',
    habilitar_brinde: false,
    habilitar_couvert: true,
    taxa_servico_percentual: 12.5,
  });
  // The arrays must agree in length, so the inactive and the deleted service would make this fail
  // if they came along.
  expect((await apiClient.get('/servicos')).data).toMatchObject({ data: [{ id: '1' }, { id: '2' }] });
  // Case and accents don't matter to the search, and it doesn't bring back services 3 and 4, whose
  // names match as well.
  expect((await apiClient.get('/servicos?search=INSTALACAO')).data).toMatchObject({ data: [{ id: '2' }] });
});

/**
 * Fills both the tables, which edits read, and the stored list, which the listing shows. Pão
 * stands only in the list, so it can be listed here but not edited.
 */
async function saveShop(station: OfflineStation): Promise<void> {
  const coffee = {
    ...{ id: 'cafe', empresa_id: 'loja', nome: 'Café', categoria_id: 'mercearia', categoria: 'Mercearia' },
    ...{ estoque: 8, estoque_minimo: 2, delivery: false, excluido: false, unidade_medida_id: 1 },
  };
  await station.save({
    categorias: [
      { id: 'doces', empresa_id: 'loja', descricao: 'Doces' },
      { id: 'mercearia', empresa_id: 'loja', descricao: 'Mercearia' },
    ],
    unidades_medida: [{ id: 2, codigo: 'pct', descricao: 'Pacote', tipo: 'unidade' }],
    produtos: [coffee],
  });
  const data = [coffee, { id: 'pao', nome: 'Pão' }];
  await station.bridge.saveOfflineReadModels({ companyId: 'loja', readModels: { [productList]: { data, total: 2 } } });
}

/**
 * Puts the total before the names, so that one comparison covers the count, the products and their
 * order.
 */
async function names(): Promise<(number | string)[]> {
  const { total, data } = await listarProdutosPaginado();
  return [total, ...data.map(({ nome }) => nome)];
}
