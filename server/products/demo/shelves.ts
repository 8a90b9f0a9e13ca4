import { demoId } from '../../demo/demo-id.ts';
import { ean13 } from '../../demo/ean13.ts';
import type { Records } from '../../frame/records.ts';
import { storedMargin } from '../margins.ts';
import { categorias } from '../records/categorias.ts';
import { newProduto, type Produto, produtos } from '../records/produtos.ts';
import { ncmOf } from './ncms.ts';

/** Products by the names of their categories. */
export type Shelves = Record<string, Row[]>;

/** Name, cost, price and stock, then what is special about it. */
type Row = [nome: string, custo: number, preco: number, estoque: number, special?: Partial<Produto>];

/** A category for each shelf; on a delivery menu they stand in this order. */
export function addCategories(company: Records, shelves: Shelves, { delivery = false } = {}): void {
  Object.keys(shelves).forEach((descricao, index) => {
    company.insert(categorias, {
      id: demoCategoria(company, descricao),
      descricao,
      tipo: 'produto',
      url_imagem: null,
      ordem_delivery: delivery ? index + 1 : null,
    });
  });
}

/** Codes and barcodes count on from `firstNumber`. */
export function addProducts(company: Records, shelves: Shelves, firstNumber: number): void {
  const rows = Object.entries(shelves).flatMap(([categoria, products]) => products.map((row) => ({ categoria, row })));
  rows.forEach(({ categoria, row: [nome, custo, preco, estoque, special] }, index) => {
    const product = newProduto({
      id: demoProduto(company, nome),
      nome,
      codigo: `${firstNumber + index}`,
      codigo_barras: ean13(firstNumber + index),
      categoria_id: demoCategoria(company, categoria),
      custo,
      preco,
      margem: storedMargin(preco, custo),
      estoque,
      ncm: ncmOf(nome),
      ...special,
    });
    company.insert(produtos, product);
  });
}

export function demoCategoria({ companyId }: Records, descricao: string): string {
  return demoId('categoria', `${companyId} ${descricao}`);
}

export function demoProduto({ companyId }: Records, nome: string): string {
  return demoId('produto', `${companyId} ${nome}`);
}
