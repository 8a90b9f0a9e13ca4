import { expect, test } from 'vitest';
import type { StorefrontOption, StorefrontOptionGroup } from '../api/public-store-record.ts';
import {
  type ChosenOptions,
  isFull,
  missingGroups,
  optionGroupRuleText,
  withOption,
  withoutOption,
} from './chosen-options.ts';

const group = (minimo_escolhas: number, maximo_escolhas: number) =>
  ({ id: 'g', grupo_id: 'g', nome: 'Sabores', minimo_escolhas, maximo_escolhas }) as StorefrontOptionGroup;
const option = (id: string): StorefrontOption => ({ id, nome: id, ordem: 1, preco_adicional_centavos: 100 });
const choose = (of: StorefrontOptionGroup, ids: string) =>
  [...ids].reduce<ChosenOptions>((chosen, id) => withOption(chosen, of, option(id)), []);
const idsOf = (chosen: ChosenOptions) => chosen.map(({ componente_id }) => componente_id).join('');

test.each([
  [1, 1, 'Escolha 1 opção'],
  [2, 2, 'Escolha 2 opções'],
  [1, 3, 'Escolha de 1 a 3 opções'],
  [0, 1, 'Escolha até 1 opção'],
  [0, 4, 'Escolha até 4 opções'],
])('from %i to %i choices read "%s"', (least, most, text) => {
  expect(optionGroupRuleText(group(least, most))).toBe(text);
});

test('in a group of one choice the new one replaces the old', () => {
  expect(idsOf(choose(group(1, 1), 'ab'))).toBe('b');
  expect(isFull(choose(group(1, 1), 'a'), group(1, 1))).toBe(false);
});

test('other groups take the same option several times, up to their limit, and give back one at a time', () => {
  const flavours = group(2, 3);
  const chosen = choose(flavours, 'aba');
  expect(isFull(chosen, flavours)).toBe(true);
  expect(idsOf(withoutOption(chosen, flavours, option('a')))).toBe('ba');
  expect(missingGroups(choose(flavours, 'a'), [flavours])).toEqual([flavours]);
  expect(missingGroups(choose(flavours, 'aa'), [flavours])).toEqual([]);
});
