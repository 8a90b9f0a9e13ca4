/*
 * Gives two demo companies their products from tables: the market's shelves, the bar's menu and,
 * by a call of its own, the market's counter. The tables go through fill, which numbers the rows,
 * works out ids, barcodes and margins, and lets a row's special fields overrule the result. No
 * category is created here: a product's category id is computed from the table key, so the keys
 * have to be spelled like the categories' names.
 */
import { demoId } from '../../demo/demo-id.ts';
import { ean13 } from '../../demo/ean13.ts';
import { bar, mercado } from '../../demo/empresas.ts';
import type { Store } from '../../frame/store.ts';
import { newProduto, type Produto, produtos } from '../records/produtos.ts';
import { demoCategoria } from './categorias.ts';

/** Name, cost, price and stock, then what is special about it. */
type Row = [nome: string, custo: number, preco: number, estoque: number, special?: Partial<Produto>];

/** Sold by weight: the scale prints labels that begin with this seven-digit code. */
const weighed = (codigo: string): Partial<Produto> => ({
  codigo,
  codigo_barras: `2000${codigo}`,
  tipo_venda: 'peso',
  unidade_medida_id: 2,
});
/**
 * Many rows hold this same object; fill copies its fields into each product, so nothing may write
 * to it.
 */
const kitchen: Partial<Produto> = {
  tipo_produto: 'comida',
  gera_preparo: true,
  delivery: true,
  tempo_preparo_minutos: 20,
};
/**
 * What comes after the spread wins: skewers are still prepared and delivered like kitchen food,
 * but take 12 minutes instead of 20.
 */
const grill: Partial<Produto> = { ...kitchen, tipo_produto: 'espeto', tempo_preparo_minutos: 12 };
const drink: Partial<Produto> = { tipo_produto: 'bebida', delivery: true };
/**
 * Drinks made to order are prepared at the bar in 5 minutes; a plain drink leaves gera_preparo
 * unset.
 */
const mixed: Partial<Produto> = { ...drink, gera_preparo: true, destino_preparo: 'bar', tempo_preparo_minutos: 5 };

/**
 * Built once when the module loads, so the expiry dates count from that moment and not from the
 * call of fillProdutos.
 */
const marketShelves: Record<string, Row[]> = {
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
    ['Café Torrado e Moído 500 g', 13.8, 19.9, 36, { preco_promocional: 17.9, promocao_descricao: 'Oferta da semana' }],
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
const marketCounter: Record<string, Row[]> = {
  Padaria: [
    ['Sonho de Creme', 1.8, 4.5, 40, { codigo: '203', codigo_barras: '2000203' }],
    ['Misto Quente', 4.6, 12, 50],
    ['Pizza Brotinho', 7, 0, 30, { margem: 0 }],
    ['Açaí no Copo', 19, 49.9, 15, weighed('204')],
  ],
};

/**
 * Key order decides the numbers: Petiscos start at 2000, Pratos at 2003, and the single dessert is
 * 2017.
 */
const barMenu: Record<string, Row[]> = {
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
};

export function fillProdutos(store: Store): void {
  fill(store, mercado, marketShelves, 1000);
  fill(store, bar, barMenu, 2000);
}

/**
 * Needs the market's Padaria category; starting at 1500 keeps clear of the shelves, which end at
 * 1039.
 */
export function fillProdutosDoBalcao(store: Store): void {
  fill(store, mercado, marketCounter, 1500);
}

function fill(store: Store, companyId: string, shelves: Record<string, Row[]>, firstNumber: number): void {
  // Flattened first so that the index runs on across shelves; an index per shelf would give the
  // same code and barcode repeatedly.
  const rows = Object.entries(shelves).flatMap(([categoria, products]) => products.map((row) => ({ categoria, row })));
  rows.forEach(({ categoria, row: [nome, custo, preco, estoque, special] }, index) => {
    // The margin is the gain in per cent of the cost, to two places: Arroz at 19.5 and 27.9 gives
    // 43.08. The cost divides, so it must not be 0. The special fields come last: Banana Prata
    // trades 1000 for 101 and its barcode for 2000101, and Pizza Brotinho, whose price 0 would
    // make -100, sets its margem to 0.
    const product = newProduto({
      id: demoId('produto', `${companyId} ${nome}`),
      nome,
      codigo: `${firstNumber + index}`,
      codigo_barras: ean13(firstNumber + index),
      categoria_id: demoCategoria(companyId, categoria),
      custo,
      preco,
      margem: Math.round(((preco - custo) / custo) * 10_000) / 100,
      estoque,
      ...special,
    });
    store.company(companyId).insert(produtos, product);
  });
}

/**
 * Answers year-month-day in UTC: 6 asked on the 10th gives the 16th.
 */
function inDays(days: number): string {
  return new Date(Date.now() + days * 24 * 60 * 60 * 1000).toISOString().slice(0, 10);
}
