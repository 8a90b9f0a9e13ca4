/*
 * Builds a grocery's catalogue in three parts: the basic shelves with a combo and services, the
 * counter articles with their option groups, and a few products and pictures for showing the
 * catalogue. fillProdutos has to run first, because the other two put rows into categories that it
 * creates, and fillVitrine uses drinks and a cake from its shelves. The parts number their
 * products from 1000, 1500 and 1600, which keeps the codes apart.
 */
import type { DemoCompany } from '../../demo/business.ts';
import type { Produto } from '../records/produtos.ts';
import { addCombo, addService, offer, supply } from './catalogo.ts';
import { addPicture, illustrate } from './pictures.ts';
import { addCategories, addProducts, type Shelves } from './shelves.ts';

export function fillProdutos({ company }: DemoCompany): void {
  addCategories(company, shelves);
  // The 40 rows take the numbers 1000 to 1039. A weighed row uses up its number but shows its own
  // code: Banana Prata is 101 instead of 1000, while Alface Crespa, the sixth row, keeps 1005.
  addProducts(company, shelves, 1000);
  supply(company, 'Laticínios Campo Ameno', 'Campo Ameno', 'Geladeira', 'Frios e Laticínios');
  supply(company, 'Distribuidora Quatro Veredas', 'Quatro Veredas', 'Corredor 2', 'Mercearia');
  addCombo(company, 'Café da Manhã', 27.9, ['Café Torrado e Moído 500 g', 'Pão de Forma 500 g']);
  addService(company, 'Entrega no bairro', 8, 30);
  addService(company, 'Embrulho para presente', 5, 5);
}

/** With these the market has an article of every kind that a counter rings up. */
export function fillBalcao({ company }: DemoCompany): void {
  // Adds no category: the Padaria of these rows is the one from fillProdutos, reached because both
  // compute the same id from company and name.
  addProducts(company, counter, 1500);
  offer(company, ['Misto Quente'], { nome: 'Pão', tipo_calculo: 'soma' }, 1, [
    ['Pão francês', 0],
    ['Pão integral', 150],
  ]);
  offer(company, ['Misto Quente'], { nome: 'Adicionais', tipo_calculo: 'soma' }, 0, [
    ['Ovo', 250],
    ['Bacon', 400],
    ['Tomate', 100],
  ]);
  // Pizza Brotinho has a price of 0 in its own row, so the amounts stand with the flavours, and
  // the group is marked 'media' where the others are 'soma'.
  offer(company, ['Pizza Brotinho'], { nome: 'Dois sabores', tipo_calculo: 'media' }, 2, [
    ['Muçarela', 1800],
    ['Calabresa', 2000],
    ['Marguerita', 2000],
    ['Milho', 1900],
    ['Portuguesa', 2300],
    ['Frango com requeijão', 2400],
    ['Atum', 2500],
    ['Brócolis', 2200],
  ]);
  offer(company, ['Açaí no Copo'], { nome: 'Coberturas', tipo_calculo: 'soma' }, 0, [
    ['Granola', 200],
    ['Leite em pó', 250],
  ]);
}

/** What only the catalogue's own screens show: pictures, an expired product and a combo that is switched off. */
export function fillVitrine({ company }: DemoCompany): void {
  // Three days ago is worked out on each call here, whereas the dates in the shelves are fixed
  // when the module loads.
  addProducts(
    company,
    { 'Frios e Laticínios': [['Ricota Fresca 250 g', 5.9, 9.49, 4, { data_validade: inDays(-3) }]] },
    1600,
  );
  illustrate(company, 'Suco de Uva Integral 1 L', 'bottle', ['#6b2d7b']);
  illustrate(company, 'Chá Mate 1,5 L', 'bottle', ['#b5651d']);
  // The picture is an argument, so its record is stored before the combo that carries its address.
  addCombo(company, 'Cesta de Natal', 24.9, ['Suco de Uva Integral 1 L', 'Bolo de Fubá'], {
    ativo: false,
    url_imagem: addPicture(company, 'gift', '#c0392b'),
  });
}

/** Sold by weight: the scale prints labels that begin with this seven-digit code. */
const weighed = (codigo: string): Partial<Produto> => ({
  codigo,
  codigo_barras: `2000${codigo}`,
  tipo_venda: 'peso',
  unidade_medida_id: 2,
});

/**
 * The table is built as the module loads, so weighed must stand above it; inDays may stand below,
 * being a hoisted function.
 */
const shelves: Shelves = {
  Hortifruti: [
    ['Banana Prata', 3.2, 5.99, 48.5, weighed('101')],
    ['Tomate Italiano', 4.1, 7.49, 32.2, weighed('102')],
    ['Batata Lavada', 2.9, 5.49, 60, weighed('103')],
    ['Cebola', 2.4, 4.79, 41.3, weighed('104')],
    ['Maçã Gala', 5.8, 9.99, 25.7, weighed('105')],
    ['Alface Crespa', 1.6, 3.49, 18],
  ],
  Mercearia: [
    ['Arroz Branco 5 kg', 19.5, 27.9, 64, { estoque_minimo: 20, ncm: '10063021' }],
    ['Feijão Carioca 1 kg', 5.4, 8.49, 80, { estoque_minimo: 20, ncm: '07133399' }],
    ['Açúcar Cristal 1 kg', 3.1, 4.69, 92, { estoque_minimo: 15 }],
    [
      'Café Torrado e Moído 500 g',
      13.8,
      19.9,
      36,
      { preco_promocional: 17.9, promocao_data_inicio: inDays(-3), promocao_descricao: 'Oferta da semana' },
    ],
    ['Óleo de Soja 900 ml', 5.7, 7.99, 7, { estoque_minimo: 12 }],
    ['Macarrão Espaguete 500 g', 2.6, 4.29, 75],
    ['Molho de Tomate 300 g', 1.7, 2.99, 110],
    ['Farinha de Trigo 1 kg', 3.3, 5.19, 44],
    ['Sal Refinado 1 kg', 1.2, 2.49, 58],
    ['Biscoito de Polvilho 200 g', 3.9, 6.99, 27],
    ['Chocolate ao Leite 90 g', 3.6, 6.49, 50],
  ],
  Padaria: [
    ['Pão Francês', 8.5, 15.9, 12.4, weighed('201')],
    ['Pão de Forma 500 g', 5.2, 8.9, 14, { data_validade: inDays(6) }],
    ['Bolo de Fubá', 8, 15, 5],
    ['Pão de Queijo', 18, 32.9, 6.8, weighed('202')],
  ],
  'Frios e Laticínios': [
    ['Leite Integral 1 L', 3.9, 5.49, 96, { estoque_minimo: 24, preco_atacado: 4.99 }],
    ['Queijo Muçarela', 29.9, 46.9, 11.2, weighed('301')],
    ['Presunto Cozido', 21.5, 34.9, 8.6, weighed('302')],
    ['Manteiga 200 g', 7.9, 11.9, 22],
    ['Iogurte de Morango 170 g', 2.1, 3.79, 30, { data_validade: inDays(12) }],
    ['Ovos Brancos, dúzia', 7.2, 11.49, 0, { estoque_minimo: 10 }],
  ],
  Bebidas: [
    ['Água Mineral 500 ml', 0.9, 2.5, 144],
    ['Refrigerante de Guaraná 2 L', 5.1, 8.49, 52],
    ['Suco de Uva Integral 1 L', 9.8, 15.9, 19],
    ['Cerveja Pilsen Lata 350 ml', 2.6, 3.99, 210, { preco_atacado: 3.59 }],
    ['Chá Mate 1,5 L', 4.2, 7.29, 16],
  ],
  Limpeza: [
    ['Detergente Neutro 500 ml', 1.6, 2.79, 88],
    ['Sabão em Pó 1 kg', 8.4, 12.9, 31],
    ['Água Sanitária 1 L', 2.3, 4.19, 40],
    ['Esponja Multiuso, 3 unidades', 2.8, 5.49, 3, { estoque_minimo: 8 }],
  ],
  Higiene: [
    ['Papel Higiênico, 12 rolos', 13.5, 19.9, 26],
    ['Sabonete 85 g', 1.4, 2.59, 120],
    ['Creme Dental 90 g', 2.9, 4.99, 63],
    ['Xampu 325 ml', 8.1, 13.9, 17],
  ],
};

/** What the market's bakery makes to order, and what it counts onto a label. */
const counter: Shelves = {
  Padaria: [
    ['Sonho de Creme', 1.8, 4.5, 40, { codigo: '203', codigo_barras: '2000203' }],
    ['Misto Quente', 4.6, 12, 50],
    ['Pizza Brotinho', 7, 0, 30, { margem: 0 }],
    ['Açaí no Copo', 19, 49.9, 15, weighed('204')],
  ],
};

/**
 * Adds whole days in milliseconds and keeps the first ten characters of the UTC time,
 * year-month-day, the form in which promotion dates are compared as text. A negative count goes
 * back.
 */
function inDays(days: number): string {
  return new Date(Date.now() + days * 24 * 60 * 60 * 1000).toISOString().slice(0, 10);
}
