/*
 * Serves the pictures that a product has beside its main one, which is kept in the product's own
 * url_imagem. Both count towards one limit, and making a picture the main one swaps the two urls.
 * The routes that name a picture find it through pictureOf.
 */
import { tellMenu } from '../../comandas/live-messages.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { type ImagemProduto, imagensProduto } from '../records/imagens-produto.ts';
import { produtos } from '../records/produtos.ts';

/** The main picture counts. */
const MOST_PICTURES = 6;

export const produtosImagensResource: Resource = ({ routes, channels }) => {
  routes.get('/produtos/:id/imagens', ({ company, params }) => {
    const { id: produto_id } = company.get(produtos, params.id);
    return company.list(imagensProduto, { where: { produto_id } }).map(({ id, url }) => ({ id, url }));
  });

  routes.withBody<{ url: string }>().post('/produtos/:id/imagens', ({ company, params, body: { url } }) => {
    const { id: produto_id, url_imagem } = company.get(produtos, params.id);
    if (!url) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe a imagem.');
    // With a main picture and five others, 5 + 1 reaches 6 and the next one is refused; without a
    // main picture six others fit.
    if (company.count(imagensProduto, { where: { produto_id } }) + (url_imagem ? 1 : 0) >= MOST_PICTURES) {
      throw new Refusal(400, 'LIMITE_DE_IMAGENS', `Um produto pode ter até ${MOST_PICTURES} imagens.`);
    }
    return { id: company.insert(imagensProduto, { produto_id, url }).id, url };
  });

  routes.delete('/produtos/:id/imagens/:imagemId', ({ company, params }) =>
    company.remove(imagensProduto, pictureOf(company, params).id),
  );

  routes.patch('/produtos/:id/imagens/:imagemId/principal', ({ company, params }) => {
    const { id, url } = pictureOf(company, params);
    // Has to be read before the update below overwrites it.
    const former = company.get(produtos, params.id).url_imagem;
    company.update(produtos, params.id, { url_imagem: url });
    // The record keeps its id and takes the former url. Without a former picture it is removed, or
    // the new main one would be listed a second time.
    if (former) company.update(imagensProduto, id, { url: former });
    else company.remove(imagensProduto, id);
    tellMenu(channels, company);
    return { url_imagem: url };
  });
};

function pictureOf(company: Records, { id, imagemId }: { id: string; imagemId: string }): ImagemProduto {
  // Matches both ids, so a picture of another product gives the same 404 as an unknown one.
  const picture = company.first(imagensProduto, { where: { id: imagemId, produto_id: id } });
  if (!picture) throw new Refusal(404, 'NAO_ENCONTRADO', 'Imagem não encontrada.');
  return picture;
}
