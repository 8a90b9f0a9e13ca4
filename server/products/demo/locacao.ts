/*
 * Fills a company with clothes and accessories, together with three dress pictures. The racks
 * table drives it: its keys become categories, its rows become products, and the pictures then
 * find their dress by the exact name in a row. Products point at categories by id, which is why
 * the categories go in first.
 */
import type { DemoCompany } from '../../demo/business.ts';
import type { Produto } from '../records/produtos.ts';
import { illustrate } from './pictures.ts';
import { addCategories, addProducts, type Shelves } from './shelves.ts';

export function fillProdutos({ company }: DemoCompany): void {
  addCategories(company, racks);
  // Sixteen rows count through the racks without restarting, so the first Terno is 8000, the first
  // Vestido 8007 and the last shoe 8015. A row put in the middle shifts every code after it.
  addProducts(company, racks, 8000);
  illustrate(company, 'Vestido Longo Esmeralda M', 'dress', ['#1f7a5a']);
  illustrate(company, 'Vestido Longo Marsala M', 'dress', ['#7d2438']);
  illustrate(company, 'Vestido de Noiva Renda 40', 'dress', ['#d9cfc0']);
}

/**
 * addProducts spreads these fields last, so the ncm given here replaces the one it looks up by
 * name. Shoes spread the result and then overwrite tipo_produto.
 */
const piece = (ncm: string, cor: string, tamanho: string): Partial<Produto> => ({
  tipo_produto: 'roupa',
  ncm,
  cor,
  tamanho,
});

/** With what each piece would cost whoever doesn't bring it back. */
const racks: Shelves = {
  Ternos: [
    ['Terno Slim Preto 46', 320, 890, 2, piece('62031100', 'Preto', '46')],
    ['Terno Slim Preto 48', 320, 890, 4, piece('62031100', 'Preto', '48')],
    ['Terno Slim Preto 50', 320, 890, 3, piece('62031100', 'Preto', '50')],
    ['Terno Azul-Marinho 48', 340, 940, 3, piece('62031100', 'Azul-marinho', '48')],
    ['Terno Azul-Marinho 52', 340, 940, 2, piece('62031100', 'Azul-marinho', '52')],
    ['Smoking Preto 50', 480, 1290, 2, piece('62031100', 'Preto', '50')],
    ['Terno Infantil Cinza 8', 140, 390, 2, piece('62031200', 'Cinza', '8')],
  ],
  Vestidos: [
    ['Vestido Longo Esmeralda M', 290, 820, 2, piece('62044300', 'Esmeralda', 'M')],
    ['Vestido Longo Esmeralda G', 290, 820, 1, piece('62044300', 'Esmeralda', 'G')],
    ['Vestido Longo Marsala M', 290, 820, 2, piece('62044300', 'Marsala', 'M')],
    ['Vestido de Noiva Renda 40', 1450, 3900, 1, piece('62044300', 'Marfim', '40')],
    ['Vestido de Debutante Rosé 38', 860, 2400, 1, piece('62044300', 'Rosé', '38')],
  ],
  Complementos: [
    ['Colete Prata 48', 70, 190, 4, piece('62113300', 'Prata', '48')],
    ['Gravata-Borboleta Preta', 18, 60, 12, piece('62152000', 'Preto', 'Único')],
    ['Sapato Social Preto 41', 110, 290, 3, { ...piece('64035900', 'Preto', '41'), tipo_produto: 'calcado' }],
    ['Sapato Social Preto 42', 110, 290, 3, { ...piece('64035900', 'Preto', '42'), tipo_produto: 'calcado' }],
  ],
};
