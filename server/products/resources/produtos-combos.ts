import { randomUUID } from 'node:crypto';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { type Combo, combos } from '../records/combos.ts';
import { produtos } from '../records/produtos.ts';

export const produtosCombosResource: Resource = ({ routes }) => {
  routes.get('/produtos/combos', ({ company, query: { search } }) => listCombos(company, search));

  routes.post('/produtos/combos', ({ company, body }) =>
    comboReader(company)(company.insert(combos, { delivery: false, ...body, itens: comboItems(body.itens ?? []) })),
  );

  routes.patch('/produtos/combos/:id', ({ company, params, body: { itens, ...fields } }) => {
    const changes = { ...fields, ...(itens && { itens: comboItems(itens) }) };
    return comboReader(company)(company.update(combos, params.id, changes));
  });

  routes.delete('/produtos/combos/:id', ({ company, params }) => company.remove(combos, params.id));
};

export function listCombos(company: Records, search?: string) {
  return company.list(combos, { search, sort: 'nome' }).map(comboReader(company));
}

/** Products that were deleted meanwhile are no longer part of a combo. */
function comboReader(company: Records) {
  return (combo: Combo) => {
    const itens = combo.itens.flatMap((item) => {
      const produto = company.find(produtos, item.produto_id);
      if (!produto) return [];
      const { nome, codigo_barras, url_imagem, preco } = produto;
      return [{ ...item, produto_nome: nome, codigo_barras, url_imagem, produto_preco: preco }];
    });
    return { ...combo, quantidade_itens: itens.length, itens };
  };
}

function comboItems(items: Pick<Combo['itens'][number], 'produto_id' | 'quantidade'>[]): Combo['itens'] {
  return items.map(({ produto_id, quantidade }) => ({ id: randomUUID(), produto_id, quantidade }));
}
