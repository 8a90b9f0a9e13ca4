/*
 * Serves combos, which are stored with product ids and quantities and completed with names, prices
 * and pictures when they are read. comboReader does this for lists and for the answers to POST and
 * PATCH, so callers get one shape. Both of these also see to it that an inactive combo is not in
 * delivery.
 */
import { randomUUID } from 'node:crypto';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { demandName } from '../demand-name.ts';
import { type Combo, combos } from '../records/combos.ts';
import { produtos } from '../records/produtos.ts';

export const produtosCombosResource: Resource = ({ routes }) => {
  routes.get('/produtos/combos', ({ company, query: { search } }) => listCombos(company, search));

  routes.withBody<ComboBody>().post('/produtos/combos', ({ company, body }) => {
    demandName(body.nome, 'do combo');
    // A missing ativo counts as active, and a missing delivery as false.
    const delivery = body.ativo !== false && Boolean(body.delivery);
    return comboReader(company)(company.insert(combos, { ...body, delivery, itens: comboItems(body.itens ?? []) }));
  });

  routes
    .withBody<Partial<ComboBody>>()
    .patch('/produtos/combos/:id', ({ company, params, body: { itens, ...fields } }) => {
      if (fields.nome !== undefined) demandName(fields.nome, 'do combo');
      // Sent fields are laid over the stored ones, so the rule also holds for a partial change:
      // ativo false alone takes the combo out of delivery.
      const { ativo, delivery } = { ...company.get(combos, params.id), ...fields };
      // itens is replaced as a whole when sent and left alone when absent. An empty list is truthy
      // and so empties the combo.
      const changes = { ...fields, delivery: ativo && delivery, ...(itens && { itens: comboItems(itens) }) };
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
    // An empty array drops the item from the answer, while the stored combo keeps it.
    // quantidade_itens counts entries and not units: one item with quantidade 3 counts as 1.
    const itens = combo.itens.flatMap((item) => {
      const produto = company.find(produtos, item.produto_id);
      if (!produto) return [];
      const { nome, codigo_barras, url_imagem, preco } = produto;
      return [{ ...item, produto_nome: nome, codigo_barras, url_imagem, produto_preco: preco }];
    });
    return { ...combo, quantidade_itens: itens.length, itens };
  };
}

/**
 * Makes new ids at each call, so an item's id does not outlast a PATCH that sends itens.
 */
function comboItems(items: ComboBody['itens']): Combo['itens'] {
  return items.map(({ produto_id, quantidade }) => ({ id: randomUUID(), produto_id, quantidade }));
}

interface ComboBody extends Pick<Combo, 'nome' | 'descricao' | 'preco' | 'ativo' | 'url_imagem'> {
  delivery?: boolean;
  itens: { produto_id: string; quantidade: number }[];
}
