/*
 * Serves the categories and keeps two rules: a delivery position belongs to one category of its
 * tipo, and a category in use is not deleted. POST and PATCH both pass the stored record to
 * checked, so a partial change is judged together with the fields it left alone.
 */
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { demandName } from '../demand-name.ts';
import { type Categoria, categorias } from '../records/categorias.ts';
import { produtos } from '../records/produtos.ts';
import { servicos } from '../records/servicos.ts';

export const categoriasResource: Resource = ({ routes }) => {
  // An empty tipo in the query becomes undefined, so it is not taken for a value to match.
  routes.get('/categorias', ({ company, query }) =>
    company.list(categorias, { where: { tipo: query.tipo || undefined }, sort: 'descricao' }),
  );

  // The defaults stand before the body, so sent fields win; without tipo the category is one for
  // products.
  routes
    .withBody<CategoriaBody>()
    .post('/categorias', ({ company, body }) =>
      checked(
        company,
        company.insert(categorias, { tipo: 'produto', url_imagem: null, ordem_delivery: null, ...body }),
      ),
    );

  routes
    .withBody<Partial<CategoriaBody>>()
    .patch('/categorias/:id', ({ company, params, body }) =>
      checked(company, company.update(categorias, params.id, body)),
    );

  routes.delete('/categorias/:id', ({ company, params }) => {
    const where = { categoria_id: params.id };
    // Two products and one service make 3 in the message below.
    const uses = company.count(produtos, { where }) + company.count(servicos, { where });
    if (uses > 0) {
      const mensagem = `Esta categoria é usada por ${uses} cadastro(s). Mude a categoria deles antes de excluir.`;
      throw new Refusal(409, 'CATEGORIA_EM_USO', mensagem);
    }
    company.remove(categorias, params.id);
  });
};

/** Looks at the category as it was just stored: a refusal takes the write back. */
function checked(company: Records, categoria: Categoria): Categoria {
  const { id, descricao, tipo, ordem_delivery } = categoria;
  demandName(descricao, 'da categoria');
  // A position of null or 0 skips the search, so many categories can go without one. The category
  // is already stored and finds itself, hence the comparison of ids.
  const holder =
    ordem_delivery && company.list(categorias, { where: { tipo, ordem_delivery } }).find((other) => other.id !== id);
  if (holder) throw new Refusal(409, 'POSICAO_OCUPADA', `A categoria "${holder.descricao}" já está nessa posição.`);
  return categoria;
}

type CategoriaBody = Pick<Categoria, 'descricao'> & Partial<Pick<Categoria, 'tipo' | 'url_imagem' | 'ordem_delivery'>>;
