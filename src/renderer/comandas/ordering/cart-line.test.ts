/*
 * Checks how a draft is priced, counted and named as a cart line, when the stock refuses it, and
 * how options are chosen within a group's limits. The helpers build small groups, choices and
 * lines, so that a test states just what differs from a plain pizza at 39.90 with 5 in stock.
 */
import { describe, expect, it } from 'vitest';
import type { Article } from '../../sale/cart/cart-item-record.ts';
import { cartLine, type ItemDraft, lineTotal, newItemDraft, stockRefusal } from './cart-line.ts';
import { type ChosenOptions, isGroupUnmet, type OptionGroup, toggleChosen } from './chosen-options.ts';

const pizza: Article = { id: 'pizza', nome: 'Pizza', preco: 40, preco_final: 39.9, estoque: 5 };

const group = (grupo_nome: string, rules: Partial<OptionGroup> = {}): OptionGroup => ({
  grupo_nome,
  obrigatorio: false,
  minimo_escolhas: 0,
  maximo_escolhas: 2,
  tipo_calculo: 'soma',
  ...rules,
});

/**
 * The price doubles as the option's id, so the same number twice takes the option back.
 */
const choose = (of: OptionGroup, prices: number[], before: ChosenOptions = []) =>
  prices.reduce(
    (chosen, price) => toggleChosen(chosen, of, { id: `${price}`, nome: `${price}`, preco_adicional_centavos: price }),
    before,
  );

const line = (draft: Partial<ItemDraft>, groups: OptionGroup[] = []) =>
  cartLine('comanda', { ...newItemDraft(pizza, 1), ...draft }, groups);

describe('a line of an order', () => {
  it('prices each group by its own rule, and a gift at nothing', () => {
    const flavours = group('Sabores', { tipo_calculo: 'media' });
    const groups = [flavours, group('Extras'), group('Borda', { tipo_calculo: 'maior' })];
    const componentes = choose(group('Extras'), [100, 250], choose(flavours, [100, 151]));
    // One unit is 3990 for the pizza, 126 for the flavours (the average of 100 and 151 is 125.5,
    // rounded) and 100 + 250 = 350 for the extras. Borda has nothing chosen and adds nothing.
    // Three units make 13398.
    expect(lineTotal(line({ componentes, quantidade: '3' }, groups))).toBe(3 * (3990 + 126 + 350));
    expect(lineTotal(line({ componentes, brinde: true }, groups))).toBe(0);
  });

  it.each([
    ['', 1],
    ['0', 1],
    ['-2', 1],
    ['2.5', 2.5],
  ])('counts the typed quantity "%s" as %d', (quantidade, counted) => {
    expect(line({ quantidade }).quantidade).toBe(counted);
  });

  it.each([
    [0.35, 'Picanha (350 g)'],
    [1.5, 'Picanha (1.5 kg)'],
    [10, 'Picanha (10 kg)'],
  ])('names a portion of %d kg, and orders one of it', (peso_kg_final, nome) => {
    const picanha = { ...pizza, nome: 'Picanha', tipo_venda: 'peso' as const, peso_kg_final, estoque: peso_kg_final };
    // The 4 asked for is ignored, as the portion counts as one. Stock equals its weight, so one
    // fits and a second beside it doesn't.
    const portion = line(newItemDraft(picanha, 4));
    expect(portion).toMatchObject({ nome, quantidade: 1, valorUnitarioCentavos: 3990 });
    expect(stockRefusal(portion, [], [])).toBeNull();
    expect(stockRefusal(portion, [], [portion])).toContain('em estoque');
  });

  it('is refused when comanda and cart leave too little in stock, gifts aside', () => {
    const items = [
      { produto_id: 'pizza', quantidade: 3, brinde: false },
      { produto_id: 'pizza', quantidade: 9, brinde: true },
      { produto_id: 'chope', quantidade: 9, brinde: false },
    ];
    const refusal = (draft: Partial<ItemDraft>) => stockRefusal(line(draft), items, [line({}), line({ brinde: true })]);
    // Taken already: 3 on the comanda and 1 in the cart, without the gifts and the chope. 4 + 2 =
    // 6 exceeds 5, while 4 + 1 = 5 just fits.
    expect(refusal({ quantidade: '2' })).toBe('"Pizza" tem 5 em estoque (4 já na comanda).');
    expect(refusal({ quantidade: '1' })).toBeNull();
    expect(refusal({ quantidade: '2', brinde: true })).toBeNull();
  });
});

describe('the options of a product', () => {
  it('take another choice in a full group only after one was taken back', () => {
    const single = group('Ponto', { maximo_escolhas: 1 });
    expect(choose(single, [1, 2])).toMatchObject([{ nome: '1' }]);
    // Choosing 1 twice empties the group again, which makes room for 2.
    expect(choose(single, [1, 1, 2])).toMatchObject([{ nome: '2' }]);
  });

  it('ask for their minimum only in an obligatory group', () => {
    const obligatory = group('Sabores', { obrigatorio: true, minimo_escolhas: 2 });
    // One flavour of two is chosen; the option from Extras doesn't count towards them.
    expect(isGroupUnmet(choose(obligatory, [1], choose(group('Extras'), [2])), obligatory)).toBe(true);
    expect(isGroupUnmet(choose(obligatory, [1, 2]), obligatory)).toBe(false);
    expect(isGroupUnmet([], { ...obligatory, obrigatorio: false })).toBe(false);
  });
});
