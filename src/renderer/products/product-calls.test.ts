import { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { beforeEach, expect, test, vi } from 'vitest';
import { apiClient } from '../data/api-client.ts';
import { getApiOrigin } from '../data/server-address.ts';
import { baixarXmlNota, cancelarNfse, emitirNfceAgora, emitirNfeAgora } from '../sales/notas-fiscais.ts';
import { criarCategoria, listarCategorias } from './categorias.ts';
import { editarCombo, listarCombos } from './combos.ts';
import { listarEstacoesPreparo } from './estacoes-preparo.ts';
import { listarComponentesProduto, salvarComponentesProduto } from './grupos-componentes.ts';
import { definirImagemPrincipalProduto } from './imagens-produto.ts';
import {
  buscarProdutoPorCodigoBarras,
  buscarProdutoPorId,
  listarProdutos,
  listarProdutosPaginado,
} from './produtos.ts';
import { buscarPromocaoProduto } from './promocoes.ts';
import { listarServicos } from './servicos.ts';

let asked: InternalAxiosRequestConfig;

function answer(data: unknown, status = 200) {
  apiClient.defaults.adapter = async (config) => {
    asked = config;
    const response = { data, status, statusText: '', headers: {}, config };
    if (status >= 400) throw new AxiosError('', '', config, null, response);
    return response;
  };
}

beforeEach(() => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => undefined });
  answer(undefined);
});

const cafe = { id: '1', nome: 'Café' };
const named = expect.objectContaining(cafe);

test.each<[string, unknown, () => Promise<unknown>, unknown]>([
  ['products in data', { data: [cafe] }, () => listarProdutos(), [named]],
  ['a bare list of products', [cafe], () => listarProdutos(), [named]],
  ['data without a list', { data: null }, () => listarProdutos(), []],
  ['no body', '', () => listarProdutos(), []],
  [
    'a page without its numbers',
    { data: [cafe] },
    () => listarProdutosPaginado('', 3, 8),
    { data: [named], page: 3, perPage: 8, total: 0 },
  ],
  ['a scanned product', { data: cafe }, () => buscarProdutoPorCodigoBarras('789'), named],
  ['nothing scanned', { data: null }, () => buscarProdutoPorCodigoBarras('789'), null],
  ['categories without a body', null, () => listarCategorias(), []],
  ['services only in data', [cafe], () => listarServicos(), []],
  [
    'a new main picture',
    { url_imagem: '/a.png' },
    () => definirImagemPrincipalProduto('1', '2'),
    { url_imagem: `${getApiOrigin()}/a.png` },
  ],
  [
    'combos priced in centavos, and free ones',
    [
      { ...cafe, preco_centavos: 1990, quantidade_itens: 0, itens: [{ id: '3' }, { id: '4' }] },
      { ...cafe, preco: 0, preco_centavos: 1990 },
    ],
    () => listarCombos(),
    [
      expect.objectContaining({ preco: 19.9, quantidade_itens: 2 }),
      expect.objectContaining({ preco: 0, quantidade_itens: 0, itens: [] }),
    ],
  ],
  [
    'option groups with the least they may say',
    [{ grupo_id: '5', maximo_escolhas: 0, componentes: [{ ...cafe, preco_adicional_centavos: 250 }] }],
    () => listarComponentesProduto('1'),
    [
      expect.objectContaining({
        obrigatorio: false,
        maximo_escolhas: 1,
        ativo: true,
        tipo_calculo: 'soma',
        componentes: [expect.objectContaining({ preco_adicional: 2.5, ativo: true })],
      }),
    ],
  ],
])('answers come in several shapes: %s', async (_name, body, call, expected) => {
  answer(body);
  expect(await call()).toEqual(expected);
});

test.each<[string, () => Promise<unknown>, unknown]>([
  ['a note without a consumer', () => emitirNfceAgora('9', '', null), { venda_id: '9' }],
  ['a note with a name', () => emitirNfceAgora('9', '', 'Ana'), { venda_id: '9', nome_consumidor: 'Ana' }],
  ['a note without a customer', () => emitirNfeAgora('9'), { venda_id: '9' }],
  ['a cancelled service note', () => cancelarNfse('9', 'Desistência'), { venda_id: '9', motivo: 'Desistência' }],
  ['a category without a type', () => criarCategoria({ descricao: 'Pães' }), { descricao: 'Pães', tipo: 'produto' }],
  [
    'an obligatory choice of nothing',
    () =>
      salvarComponentesProduto('1', [
        { grupo_id: '5', obrigatorio: true, minimo_escolhas: 0, maximo_escolhas: 0, ordem: 7, ativo: true },
      ]),
    { grupos: [{ grupo_id: '5', obrigatorio: true, minimo_escolhas: 1, maximo_escolhas: 1, ordem: 0, ativo: true }] },
  ],
])('only what was given is sent: %s', async (_name, call, body) => {
  await call();
  expect(JSON.parse(asked.data)).toEqual(body);
});

test('a combo keeps its items when something else of it is changed', async () => {
  answer([{ ...cafe, itens: [{ id: '3', produto_id: '4', quantidade: '2' }] }]);
  await editarCombo('1', { nome: 'Café duplo' });
  expect(JSON.parse(asked.data)).toEqual({ nome: 'Café duplo', itens: [{ produto_id: '4', quantidade: 2 }] });
  await editarCombo('1', { itens: [] });
  expect(JSON.parse(asked.data)).toEqual({ itens: [] });
});

test.each<[() => Promise<unknown>, string]>([
  [() => listarServicos('corte & barba'), '/servicos?search=corte%20%26%20barba'],
  [() => listarCategorias(), '/categorias'],
  [() => listarEstacoesPreparo(), '/estacoes-preparo'],
  [() => listarEstacoesPreparo(true), '/estacoes-preparo?somenteAtivas=true'],
  [() => buscarProdutoPorCodigoBarras('../1'), '/produtos/barcode/..%2F1'],
])('%s asks for %s', async (call, path) => {
  await call().catch(() => undefined);
  expect(apiClient.getUri(asked)).toBe(`${getApiOrigin()}/api${path}`);
});

test('only a promotion may be missing', async () => {
  answer({}, 404);
  expect(await buscarPromocaoProduto('1')).toBeNull();
  await expect(buscarProdutoPorCodigoBarras('789')).rejects.toMatchObject({ response: { status: 404 } });
  answer({}, 500);
  await expect(buscarPromocaoProduto('1')).rejects.toThrow();
  answer(null);
  await expect(buscarProdutoPorId('1')).rejects.toThrow('Produto não encontrado.');
});

test.each([
  ['789990010099', '0789990010099'],
  ['0789990010099', '789990010099'],
])('the code %s finds the product that is stored as %s', async (scanned, stored) => {
  apiClient.defaults.adapter = async (config) => {
    const isStored = config.url?.endsWith(`/${stored}`);
    const response = { data: { data: cafe }, status: isStored ? 200 : 404, statusText: '', headers: {}, config };
    if (!isStored) throw new AxiosError('', '', config, null, response);
    return response;
  };
  expect(await buscarProdutoPorCodigoBarras(scanned)).toEqual(named);
});

test('a refused download says why', async () => {
  answer(new TextEncoder().encode('{"mensagem":"A nota não tem XML."}').buffer, 404);
  await expect(baixarXmlNota('1')).rejects.toMatchObject({ response: { data: { mensagem: 'A nota não tem XML.' } } });
});
