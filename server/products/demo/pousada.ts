/*
 * Gives a company its minibar and comfort articles, first the two categories and then seven
 * products numbered 7000 to 7006 in table order, without special fields.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { addCategories, addProducts, type Shelves } from './shelves.ts';

export function fillProdutos({ company }: DemoCompany): void {
  addCategories(company, shelf);
  addProducts(company, shelf, 7000);
}

const shelf: Shelves = {
  Frigobar: [
    ['Água Mineral 500 ml', 1, 5, 90],
    ['Refrigerante Lata 350 ml', 2.6, 8, 60],
    ['Cerveja Artesanal 500 ml', 9, 22, 36],
    ['Chocolate 90 g', 5.2, 12, 24],
    ['Castanhas 100 g', 7.5, 16, 20],
  ],
  Conforto: [
    ['Kit de Lavanderia', 8, 25, 15],
    ['Protetor Solar 50 ml', 17, 39, 12],
  ],
};
