import { AxiosError, type AxiosResponse } from 'axios';
import { describe, expect, test, vi } from 'vitest';
import { changedFields } from '../../shell/form/changed-fields.ts';
import { normalizeProduto, type ProdutoRecebido } from '../produto-record.ts';
import { type Prices, priceChanges } from './price-rules.ts';
import { checkProduct, missingTaxCodes, type ProductFormSetting } from './product-check.ts';
import { fillProductForm, PRODUCT_FORM_DEFAULTS, type ProductFormState } from './product-form.ts';
import { typeChanges } from './type-rules.ts';
import { drawBarcode, drawInternalCode, findFreeCode } from './unique-codes.ts';
import { unitChanges } from './unit-rules.ts';

const unidades = [
  { id: 1, codigo: 'un', descricao: 'Unitario', tipo: 'unidade', ativo: true },
  { id: 2, codigo: 'kg', descricao: 'Quilograma', tipo: 'peso', ativo: true },
  { id: 3, codigo: 'g', descricao: 'Grama', tipo: 'peso', ativo: true },
];

function check(values: Partial<ProductFormState>, setting: Partial<ProductFormSetting> = {}) {
  const usual = { custoOculto: false, isFiscalShown: true, unidades, stations: [] };
  return checkProduct({ ...PRODUCT_FORM_DEFAULTS, ...values }, { ...usual, ...setting });
}

function filled(stored: Partial<ProdutoRecebido>): ProductFormState {
  return fillProductForm(
    normalizeProduto({ id: 'p1', nome: 'Queijo', categoria_id: 'c1', ...stored } as ProdutoRecebido),
  );
}

test.each<[Partial<Prices>, Partial<Prices>, Partial<Prices>]>([
  [{ custo: 300 }, { preco: 500 }, { margem: '66.67' }],
  [{ custo: 800 }, { preco: 801 }, { margem: '0.13' }],
  [{ margem: '50' }, { preco: 500 }, { margem: '' }],
  [{ custo: 250, preco: 500, preco_atacado: 440 }, { custo: 400 }, { margem: '25.00', margem_atacado: '10.00' }],
  [{ custo: 250, margem_atacado: '60' }, { preco_atacado: null }, { margem_atacado: '' }],
  [{ custo: 300 }, { margem: '33' }, { preco: 399 }],
  [{ custo: 1000 }, { margem_atacado: '12,5 %' }, { preco_atacado: 1125 }],
  [{ custo: 10 }, { margem: '15' }, { preco: 12 }],
  [{ custo: 300, preco: 500 }, { margem: '0' }, { preco: null }],
  [{ custo: 300, preco: 500 }, { margem: '-10' }, {}],
  [{ preco: 500 }, { margem: '10' }, {}],
])('with %o, typing %o also changes %o', (held, edit, following) => {
  const before = { ...PRODUCT_FORM_DEFAULTS, ...held };
  expect({ ...before, ...priceChanges(before, edit) }).toEqual({ ...before, ...edit, ...following });
});

describe('what a save sends', () => {
  const food = { tipo_produto: 'comida', gera_preparo: true, tempo_preparo_minutos: 15 } as const;
  const skewer = { ...food, tipo_produto: 'espeto', destino_preparo: 'brasa', data_validade: '2027-03-01' } as const;
  const shirt = { tipo_produto: 'roupa', cor: 'Azul', tamanho: 'M' } as const;
  const unprepared = { tipo_produto: 'outro', gera_preparo: false, tempo_preparo_minutos: null };
  const noWithheld = { icms_st_base_retida: null, icms_st_aliquota: null, icms_substituto: null, icms_st_retido: null };

  test.each<[string, Partial<ProdutoRecebido>, Partial<ProductFormState>, object]>([
    ['a price leaves the stock alone', { estoque: 11.2, preco: 46.9 }, { preco: 4990 }, { preco: 49.9 }],
    [
      'stock has three decimals',
      {},
      { estoque_atual: '12,5', estoque_minimo: '0.1236' },
      { estoque: 12.5, estoque_minimo: 0.124 },
    ],
    ['fifteen hundred pieces', {}, { estoque_atual: '1.500' }, { estoque: 1500 }],
    ['a kilo and a half', { tipo_venda: 'peso' }, { estoque_atual: '1.500' }, { estoque: 1.5 }],
    ['a removed picture', { url_imagem: 'https://fotos.example/a.png' }, { imagem_url: '' }, { url_imagem: null }],
    ['food is food no more', food, typeChanges('outro', []), unprepared],
    [
      'nor is a skewer',
      skewer,
      typeChanges('outro', []),
      { ...unprepared, destino_preparo: 'cozinha', data_validade: null },
    ],
    [
      'a drink without a bar',
      food,
      typeChanges('bebida', [{ codigo: 'copa' }]),
      { tipo_produto: 'bebida', destino_preparo: 'copa' },
    ],
    ['a shoe keeps colour and size', shirt, typeChanges('calcado', []), { tipo_produto: 'calcado' }],
    ['other things lose them', shirt, typeChanges('outro', []), { tipo_produto: 'outro', cor: null, tamanho: null }],
    ['kilograms are weighed', {}, unitChanges('2', unidades), { unidade_medida_id: 2, tipo_venda: 'peso' }],
    [
      'grams are not',
      { tipo_venda: 'peso' },
      unitChanges('3', unidades),
      { unidade_medida_id: 3, tipo_venda: 'unitario' },
    ],
    ['withheld ICMS', { csosn: '500' }, { icms_st_base_retida: '1.234,56' }, { icms_st_base_retida: 1234.56 }],
    ['goes with its CSOSN', { csosn: '500', icms_st_aliquota: 18 }, { csosn: '102' }, { csosn: '102', ...noWithheld }],
  ])('%s', (_, stored, edit, sent) => {
    const before = filled(stored);
    expect(changedFields(check(before).body, check({ ...before, ...edit }).body)).toEqual(sent);
  });

  test('the margins are those of the cost and the prices, whatever they were meant to be', () => {
    const stored = { custo: 2.64, preco: 3.29, margem: 37.08, preco_atacado: 3, margem_atacado: 25 };
    expect(filled(stored)).toMatchObject({ margem: '24.62', margem_atacado: '13.64' });
  });

  test('the copy of a type that is not on offer still goes to the kitchen', () => {
    expect(check(filled(skewer)).body).toMatchObject(skewer);
  });

  test('a stored product may be priced by its options alone, while a copy is asked for its price', () => {
    expect(check(filled({ preco: 0 })).errors).toMatchObject({ preco: null });
    expect(check(filled({ id: '', preco: 0 })).errors).toMatchObject({ preco: expect.any(String) });
  });

  test('a product keeps its unit without the list, and takes the usual one when it has none', () => {
    expect(check(filled({ unidade_medida_id: 7 }), { unidades: [] }).body.unidade_medida_id).toBe(7);
    expect(check(filled({ tipo_venda: 'peso' })).body.unidade_medida_id).toBe(2);
  });

  test('the tax codes that it shows for imported goods without any, and no others', () => {
    const stored = normalizeProduto({ id: 'p1', cfop: null, origem: '1', csosn: null } as ProdutoRecebido);
    expect(missingTaxCodes(stored, check(fillProductForm(stored)).body)).toEqual({ cfop: '5102', csosn: '102' });
  });

  test('a field that is out of sight stops no save, and a hidden cost is not sent', () => {
    const values = { ...filled({ preco: 5, ncm: '1234567' }), custo: null };
    expect(check(values).errors).toMatchObject({ custo: expect.any(String), ncm: expect.any(String) });
    const { body, errors } = check(values, { custoOculto: true, isFiscalShown: false });
    expect(Object.values(errors).filter(Boolean)).toEqual([]);
    expect(Object.keys(body).filter((field) => /custo|margem/.test(field))).toEqual([]);
  });
});

describe('generated codes', () => {
  test.each([
    [0, '1000000000009', '0000'],
    [0.25, '4222222222220', '2222'],
    [0.99, '9999999999994', '9999'],
  ])('drawing %d gives %s and %s', (drawn, barcode, internal) => {
    expect([drawBarcode(() => drawn), drawInternalCode(() => drawn)]).toEqual([barcode, internal]);
  });

  test('a code is free only when the answer is that no product has it', async () => {
    const refusal = (status: number) => new AxiosError('', '', undefined, null, { status } as AxiosResponse);
    const lookUp = vi.fn().mockResolvedValueOnce({ id: 'p1' }).mockRejectedValueOnce(refusal(404));
    lookUp.mockRejectedValue(refusal(500));
    let drawn = 0;
    const draw = () => String(++drawn);
    expect(await findFreeCode(draw, lookUp)).toBe('2');
    expect(await findFreeCode(draw, lookUp)).toBeNull();
    expect(lookUp).toHaveBeenCalledTimes(12);
    expect(await findFreeCode(draw, async () => null)).toBe('13');
  });
});
