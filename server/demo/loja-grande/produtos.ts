/*
 * Expands the compact lines of prateleiras into products: each kind, in each package size, from
 * each of the 20 makers. Brands and suppliers are inserted first, then category by category its
 * place and products, because a product carries the ids of all four. Random figures come from a
 * seeded Dice and codes from a counter, so both repeat on every run.
 */
import type { Records } from '../../frame/records.ts';
import { fornecedores, localizacoes, marcas } from '../../products/records/cadastros.ts';
import { categorias } from '../../products/records/categorias.ts';
import { newProduto, produtos } from '../../products/records/produtos.ts';
import { demoId } from '../demo-id.ts';
import { Dice } from '../dice.ts';
import { ean13 } from '../ean13.ts';
import { fabricantes, prateleiras } from './prateleiras.ts';

/** Some thousand products with their categories, brands, suppliers and places. */
export function fillProdutos(company: Records): void {
  const dice = new Dice(1);
  const makers = fabricantes.map((name, index) => makerOf(company, name, 0.85 + index * 0.02));

  // Runs on through all categories and makes id, code and barcode, so an article or maker added in
  // the middle shifts those of the products after it.
  let number = 30_000;
  Object.entries(prateleiras).forEach(([descricao, articles], index) => {
    const categoria = { descricao, tipo: 'produto', url_imagem: null, ordem_delivery: index + 1 } as const;
    const categoria_id = company.insert(categorias, categoria).id;
    const localizacao_id = company.insert(localizacoes, { nome: `Corredor ${index + 1}`, descricao }).id;

    for (const { article, size, price } of articles.flatMap(packagesOf)) {
      for (const { name, priceLevel, marca_id, fornecedor_id } of makers) {
        // Rounds to ten centavos and takes one off: 6.90 * 0.85 = 5.865 becomes 5.90, then 5.89.
        const preco = (Math.round(price * priceLevel * 10) * 10 - 1) / 100;
        // The draw is a percentage: 60 percent of 5.89 is 3.534, kept as 3.53, and margem,
        // reckoned on the cost, becomes 66.86.
        const custo = Math.round(preco * dice.between(55, 75)) / 100;
        number += 1;
        const product = newProduto({
          id: demoId('produto', `${number}`),
          nome: `${article} ${name} ${size}`,
          codigo: `${number}`,
          codigo_barras: ean13(number),
          categoria_id,
          localizacao_id,
          marca_id,
          fornecedor_id,
          custo,
          preco,
          margem: Math.round(((preco - custo) / custo) * 10_000) / 100,
          estoque: dice.happens(0.04) ? 0 : dice.between(1, 180),
          estoque_minimo: dice.between(2, 20),
        });
        company.insert(produtos, product);
      }
    }
  });
}

function makerOf(company: Records, name: string, priceLevel: number) {
  const supplier = { email: '', telefone: '', cnpj: '', vendedor: '', endereco: '', observacoes: '' };
  const { id: fornecedor_id } = company.insert(fornecedores, { ...supplier, nome: `${name} Distribuidora` });
  const { id: marca_id } = company.insert(marcas, { descricao: name });
  return { name, priceLevel, fornecedor_id, marca_id };
}

/** "Arroz: Branco, Integral | 1 kg, 5 kg | 6.90" is four products; larger packages cost a little less by weight. */
function packagesOf(line: string): { article: string; size: string; price: number }[] {
  const [names = '', sizes = '', firstPrice] = line.split(' | ');
  const [name, kinds = ''] = names.split(': ');
  const [first = '', ...larger] = sizes.split(', ');
  return kinds.split(', ').flatMap((kind) =>
    [first, ...larger].map((size) => {
      // Twice the amount costs 2 ** 0.92, about 1.89 times as much: 6.90 for 1 kg makes about
      // 13.06 for 2 kg.
      const price = Number(firstPrice) * (amountIn(size) / amountIn(first)) ** 0.92;
      return { article: `${name} ${kind}`, size, price };
    }),
  );
}

/**
 * Grams and millilitres count as they are, since only the ratio of two sizes matters. parseFloat
 * ignores the unit, so a size in litres has to be written in ml.
 */
function amountIn(size: string): number {
  return Number.parseFloat(size) * (size.endsWith('kg') ? 1000 : 1);
}
