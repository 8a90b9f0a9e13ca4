import { expect, test } from 'vitest';
import { getApiOrigin } from '../data/server-address.ts';
import {
  normalizeProduto,
  type ProdutoEnviado,
  type ProdutoRecebido,
  toApiProduto,
  toApiProdutoAlterado,
} from './produto-record.ts';

const picture = '/api/uploads/produtos/cafe.png';

test('what the server leaves out of a product gets its default', () => {
  expect(normalizeProduto({ id: '1', nome: 'Café' } as ProdutoRecebido)).toMatchObject({
    tipo_produto: 'outro',
    codigo: null,
    unidade_medida_codigo: 'un',
    unidade_medida_descricao: 'Unitario',
    unidade_medida_tipo: 'unidade',
    destino_preparo: 'cozinha',
    cfop: '5102',
    origem: '0',
    csosn: '102',
    preco: 0,
    preco_atacado: null,
    estoque_reservado: 0,
    quantidade_final: null,
    promocao: false,
    visivel_comanda_digital: true,
    tem_componentes: false,
  });
});

test.each<[string, Partial<ProdutoRecebido>, object]>([
  ['empty text is absent', { codigo: '', csosn: '', cor: null }, { codigo: null, csosn: '102', cor: '' }],
  [
    'numbers may be text',
    { preco: '12.50', estoque: 7, quantidade_final: '3.9' },
    { preco: 12.5, quantidade_final: 3 },
  ],
  ['null hides it from the digital comanda', { visivel_comanda_digital: null }, { visivel_comanda_digital: false }],
  ['pictures become absolute', { url_imagem: picture }, { url_imagem: getApiOrigin() + picture }],
  ['a count label keeps its unit price', { preco_unitario_final: '4.5' }, { preco_unitario_final: 4.5 }],
])('a product as received: %s', (_name, received, expected) => {
  expect(normalizeProduto({ id: '1', nome: 'Café', ...received } as ProdutoRecebido)).toMatchObject(expected);
});

const defaults = {
  preco: 0,
  custo: 0,
  margem: 0,
  produto_destaque_delivery: false,
  gera_preparo: false,
  visivel_comanda_digital: true,
  destino_preparo: 'cozinha',
};

test.each<[string, ProdutoEnviado, object]>([
  ['a part of it', { nome: 'Café', preco: 12 }, { ...defaults, nome: 'Café', preco: 12 }],
  ['its picture', { url_imagem: getApiOrigin() + picture }, { ...defaults, url_imagem: picture }],
  ["a form's picture", { imagem_url: getApiOrigin() + picture }, { ...defaults, url_imagem: picture }],
  ['no picture any more', { url_imagem: null }, { ...defaults, url_imagem: null }],
])('a new product is sent with its defaults: %s', (_name, produto, body) => {
  expect(toApiProduto(produto)).toEqual(body);
});

test('a change sends nothing else', () => {
  expect(toApiProdutoAlterado({ nome: 'Café moído' })).toEqual({ nome: 'Café moído' });
});
