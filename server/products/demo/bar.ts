/*
 * Fills a demo bar with its menu, one combo and three groups of options. Categories and products
 * are added first, because the combo and the options refer to products by their names in `menu`.
 * The small field sets between function and menu are shared by many rows and build on one another
 * by spreading, where the later value wins.
 */
import type { DemoCompany } from '../../demo/business.ts';
import type { Produto } from '../records/produtos.ts';
import { addCombo, offer } from './catalogo.ts';
import { addCategories, addProducts, type Shelves } from './shelves.ts';

export function fillProdutos({ company }: DemoCompany): void {
  addCategories(company, menu, { delivery: true });
  addProducts(company, menu, 2000);
  // Sold together for 21, while the two cost 14 and 10 on the menu. Both names must be spelt as
  // there.
  addCombo(company, 'Espeto com Chope', 21, ['Espeto de Carne', 'Chope 300 ml']);
  // A minimum of 1 means exactly one choice. The extra prices are in centavos, so honey adds 2
  // reais.
  offer(company, ['Caipirinha de Limão'], { nome: 'Adoçar com', tipo_calculo: 'maior' }, 1, [
    ['Açúcar', 0],
    ['Mel', 200],
    ['Sem açúcar', 0],
  ]);
  // A minimum of 0 makes the group optional, with up to all three options. Both dishes share the
  // one group.
  offer(company, ['Picadinho da Casa', 'Moqueca de Banana'], { nome: 'Acompanhamentos', tipo_calculo: 'soma' }, 0, [
    ['Arroz', 500],
    ['Farofa', 400],
    ['Ovo frito', 350],
  ]);
  // The minimum of 2 is also the maximum, so a pizza takes exactly two flavours.
  offer(company, ['Pizza Meio a Meio'], { nome: 'Sabores', tipo_calculo: 'media' }, 2, [
    ['Muçarela', 0],
    ['Calabresa', 600],
    ['Carne-seca', 1500],
  ]);
}

const kitchen: Partial<Produto> = {
  tipo_produto: 'comida',
  gera_preparo: true,
  delivery: true,
  tempo_preparo_minutos: 20,
};
/**
 * The later fields replace those of `kitchen`: 20 minutes become 12, while preparation and
 * delivery stay switched on.
 */
const grill: Partial<Produto> = { ...kitchen, tipo_produto: 'espeto', tempo_preparo_minutos: 12 };
const drink: Partial<Produto> = { tipo_produto: 'bebida', delivery: true };
/**
 * Drinks that someone has to make: unlike a plain `drink`, they go to preparation, and to the bar.
 */
const mixed: Partial<Produto> = { ...drink, gera_preparo: true, destino_preparo: 'bar', tempo_preparo_minutos: 5 };
/**
 * Meant to be spread after `kitchen`, as for the rib roast, so that its `delivery: false` replaces
 * the `true` there. In the opposite order the dish would be open to delivery.
 */
const byWeight: Partial<Produto> = {
  tipo_venda: 'peso',
  unidade_medida_id: 2,
  delivery: false,
  visivel_comanda_digital: false,
};

/**
 * The sets named here must be declared above, since this table is built as the module loads. A row
 * that needs one more field spreads its set into a new object and leaves the shared one unchanged.
 */
const menu: Shelves = {
  Petiscos: [
    ['Batata Frita com Queijo', 11, 34, 40, kitchen],
    ['Bolinho de Mandioca', 9.5, 32, 35, kitchen],
    ['Isca de Peixe', 17, 49, 20, kitchen],
  ],
  Pratos: [
    ['Moqueca de Banana', 15, 46, 15, kitchen],
    ['Picadinho da Casa', 18.5, 52, 18, { ...kitchen, produto_destaque_delivery: true }],
    ['Salada do Quintal', 8, 28, 22, kitchen],
  ],
  Espetos: [
    ['Espeto de Carne', 5.2, 14, 80, grill],
    ['Espeto de Frango', 3.9, 12, 75, grill],
    ['Espeto de Queijo Coalho', 4.4, 13, 60, grill],
  ],
  Cervejas: [
    ['Cerveja Pilsen 600 ml', 6.8, 16, 96, drink],
    ['Cerveja Artesanal IPA 500 ml', 12.5, 27, 30, drink],
    ['Chope 300 ml', 3.4, 10, 300, mixed],
  ],
  Drinques: [
    ['Caipirinha de Limão', 5.5, 22, 100, mixed],
    ['Gim-tônica com Tamarindo', 9, 32, 100, mixed],
  ],
  'Sem Álcool': [
    ['Água com Gás 350 ml', 1.3, 6, 72, drink],
    ['Refrigerante Lata 350 ml', 2.4, 7.5, 90, drink],
    ['Suco de Caju', 3.1, 12, 40, mixed],
  ],
  Sobremesas: [['Pudim de Leite', 4.5, 16, 12, { tipo_produto: 'comida', delivery: true }]],
  'Do Forno': [
    ['Pizza Meio a Meio', 16, 48, 25, kitchen],
    ['Costela Assada', 42, 119, 12, { ...kitchen, ...byWeight }],
  ],
};
