import { expect, test } from 'vitest';
import {
  componentsStartingPrice,
  normalizeProdutoGrupoComponentes,
  type ProdutoGrupoComponentes,
} from '../../products/grupo-componentes-record.ts';
import {
  type Choices,
  extraCentavos,
  filterOptions,
  isComplete,
  offeredGroups,
  toggleOption,
} from './option-choices.ts';

const names = ['Açaí', 'Banana', 'Coco'];

function group(prices: number[], rules: Partial<ProdutoGrupoComponentes> = {}): ProdutoGrupoComponentes {
  const componentes = prices.map((preco_adicional_centavos, index) => {
    return { id: `${index}`, nome: names[index] ?? '', preco_adicional_centavos };
  });
  const link = { vinculo_id: 'v', grupo_id: 'g', grupo_nome: 'Sabores', maximo_escolhas: 3 };
  return normalizeProdutoGrupoComponentes({ ...link, componentes, ...rules });
}

function choose(from: ProdutoGrupoComponentes, ...wanted: string[]): Choices {
  const options = wanted.flatMap((name) => from.componentes.filter(({ nome }) => nome === name));
  return options.reduce<Choices>((choices, option) => toggleOption(choices, from, option), {});
}

test.each([
  ['media', [100, 200], 150],
  ['media', [1, 2], 2],
  ['maior', [300, 500], 500],
  ['soma', [300, 500], 800],
] as const)('%s of %j adds %i', (tipo_calculo, prices, extra) => {
  const flavours = group([...prices], { tipo_calculo });
  expect(extraCentavos(choose(flavours, ...names), [flavours])).toBe(extra);
  expect(extraCentavos({}, [flavours])).toBe(0);
});

test.each([
  [1, ['Açaí', 'Coco'], ['Coco']],
  [1, ['Açaí', 'Açaí'], []],
  [2, ['Coco', 'Açaí', 'Banana'], ['Coco', 'Açaí']],
  [2, ['Coco', 'Açaí', 'Coco', 'Banana'], ['Açaí', 'Banana']],
])('with at most %i, pressing %j leaves %j', (maximo_escolhas, pressed, left) => {
  expect(choose(group([0, 0, 0], { maximo_escolhas }), ...pressed).g?.map(({ nome }) => nome)).toEqual(left);
});

test('only a mandatory group insists on its minimum', () => {
  const mandatory = group([0, 0], { obrigatorio: true, minimo_escolhas: 2 });
  expect(isComplete(choose(mandatory, 'Açaí'), [mandatory])).toBe(false);
  expect(isComplete(choose(mandatory, 'Açaí', 'Banana'), [mandatory])).toBe(true);
  expect(isComplete({}, [{ ...mandatory, obrigatorio: false }])).toBe(true);
});

test('groups that are off, empty or without a match are not shown', () => {
  expect(offeredGroups([group([100], { ativo: false }), group([])])).toEqual([]);
  expect(filterOptions([group([0, 0])], ' ACAI ')).toMatchObject([{ componentes: [{ nome: 'Açaí' }] }]);
  expect(filterOptions([group([0, 0])], 'coco')).toEqual([]);
});

const two = { obrigatorio: true, minimo_escolhas: 2 };

test.each([
  [0, [group([300, 100, 200], two)], 300],
  [0, [group([300, 100, 200], { ...two, tipo_calculo: 'maior' })], 100],
  [0, [group([300, 100, 200], { ...two, tipo_calculo: 'media' })], 150],
  [0, [group([0, 0], two), group([400, 250])], 250],
  [0, [group([0, 0], two)], null],
  [500, [group([300], two)], null],
])('starting price %#', (base, groups, price) => {
  expect(componentsStartingPrice(base, groups)).toBe(price);
});
