/*
 * Stocks a clothes shop in an order that matters: categories, products, suppliers, pictures, and
 * last a combo of two of the products. Later steps name products and categories by their text, so
 * a row renamed in racks must be renamed in those calls as well. The tax and garment helpers
 * supply the special fields at the end of a row.
 */
import type { DemoCompany } from '../../demo/business.ts';
import type { Produto } from '../records/produtos.ts';
import { addCombo, supply } from './catalogo.ts';
import { addPicture, illustrate } from './pictures.ts';
import { addCategories, addProducts, type Shelves } from './shelves.ts';

export function fillProdutos({ company }: DemoCompany): void {
  addCategories(company, racks);
  addProducts(company, racks, 3000);
  supply(company, 'Malharia Fio de Prumo', 'Fio de Prumo', 'Arara da entrada', 'Camisetas');
  supply(company, 'Calçados Passo Manso', 'Passo Manso', 'Estoque dos fundos', 'Calçados');
  // The loops rebuild names from racks, such as "Camiseta Básica Azul P". Company, drawing and
  // colour are the same for P, M and G, so the first size stores the picture and the others reuse
  // it.
  for (const size of ['P', 'M', 'G']) illustrate(company, `Camiseta Básica Azul ${size}`, 'shirt', ['#2f5fa8']);
  for (const size of ['M', 'G']) illustrate(company, `Camiseta Básica Preta ${size}`, 'shirt', ['#23262b']);
  for (const size of ['38', '40', '42']) illustrate(company, `Calça Jeans Reta ${size}`, 'trousers', ['#34507a']);
  for (const size of ['37', '39', '41']) illustrate(company, `Tênis de Lona ${size}`, 'shoe', ['#b23a3a']);
  illustrate(company, 'Vestido Midi Verde M', 'dress', ['#2e8b62', '#256f4f', '#58b389']);
  // Costs 189.9, where the shirt at 49.9 and the jeans at 159.9 come to 209.8 apart.
  addCombo(company, 'Look Casual', 189.9, ['Camiseta Básica Azul M', 'Calça Jeans Reta 40'], {
    url_imagem: addPicture(company, 'gift', '#2f5fa8'),
  });
}

/** Outside Simples Nacional a product has CST codes. */
const taxed: Partial<Produto> = { cst: '00', cst_pis: '01', cst_cofins: '01', estoque_minimo: 2 };

const garment = (ncm: string, cor: string, tamanho: string): Partial<Produto> => ({
  ...taxed,
  tipo_produto: 'roupa',
  ncm,
  cor,
  tamanho,
});
/**
 * The later tipo_produto wins over the 'roupa' that garment sets; the tax codes and the minimum
 * stock come along unchanged.
 */
const shoe = (ncm: string, cor: string, tamanho: string): Partial<Produto> => ({
  ...garment(ncm, cor, tamanho),
  tipo_produto: 'calcado',
});

const racks: Shelves = {
  Camisetas: [
    ['Camiseta Básica Azul P', 21, 49.9, 8, garment('61091000', 'Azul', 'P')],
    ['Camiseta Básica Azul M', 21, 49.9, 14, garment('61091000', 'Azul', 'M')],
    ['Camiseta Básica Azul G', 21, 49.9, 2, garment('61091000', 'Azul', 'G')],
    ['Camiseta Básica Preta M', 21, 49.9, 11, garment('61091000', 'Preto', 'M')],
    ['Camiseta Básica Preta G', 21, 49.9, 0, garment('61091000', 'Preto', 'G')],
  ],
  Calças: [
    ['Calça Jeans Reta 38', 68, 159.9, 5, garment('62034200', 'Azul escuro', '38')],
    ['Calça Jeans Reta 40', 68, 159.9, 7, garment('62034200', 'Azul escuro', '40')],
    ['Calça Jeans Reta 42', 68, 159.9, 6, garment('62034200', 'Azul escuro', '42')],
  ],
  Vestidos: [
    ['Vestido Midi Verde M', 74, 179.9, 4, garment('62044200', 'Verde', 'M')],
    ['Vestido de Linho Cru P', 89, 219.9, 3, garment('62044900', 'Cru', 'P')],
  ],
  Calçados: [
    ['Tênis de Lona 37', 62, 139.9, 4, shoe('64041900', 'Vermelho', '37')],
    ['Tênis de Lona 39', 62, 139.9, 6, shoe('64041900', 'Vermelho', '39')],
    ['Tênis de Lona 41', 62, 139.9, 3, shoe('64041900', 'Vermelho', '41')],
    ['Sandália Rasteira 36', 29, 79.9, 9, shoe('64029990', 'Caramelo', '36')],
  ],
  Acessórios: [['Cinto de Couro', 24, 64.9, 12, { ...taxed, ncm: '42033000' }]],
};
