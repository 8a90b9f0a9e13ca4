import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { tellMenu } from '../../comandas/live-messages.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { priceOnDay } from '../../products/product-reader.ts';
import { categorias } from '../../products/records/categorias.ts';
import { produtos } from '../../products/records/produtos.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { catalogos } from '../records/catalogos.ts';

export const catalogoResource: Resource = ({ routes, publicRoutes, store, channels }) => {
  publicRoutes.get('/catalogo/:slug', ({ params }) => {
    const catalogo = params.slug
      ? store.everything.first(catalogos, { where: { slug_catalogo: params.slug } })
      : undefined;
    const empresa = catalogo?.empresa_id && store.everything.find(empresas, catalogo.empresa_id);
    if (!catalogo || !empresa) throw new Refusal(404, 'NAO_ENCONTRADO', 'Catálogo não encontrado.');
    if (!catalogo.catalogo_ativo) throw new Refusal(403, 'CATALOGO_INATIVO', 'Este catálogo está desativado.');
    return {
      catalogo: {
        nome: empresa.nome_fantasia || empresa.nome,
        telefone: empresa.telefone || null,
        url_logo: empresa.url_logo || null,
      },
      produtos: visibleProducts(store.company(empresa.id)),
    };
  });

  routes
    .withBody<{ visivel_catalogo: boolean }>()
    .patch('/produtos/:id/catalogo', ({ caller, company, params, body: { visivel_catalogo } }) => {
      caller.demandPermission('catalogo:listar');
      if (typeof visivel_catalogo !== 'boolean') {
        throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe se o produto aparece no catálogo.');
      }
      company.update(produtos, params.id, { visivel_catalogo });
      tellMenu(channels, company);
    });
};

/** Anybody may read this: no cost, no stock, and no promotion before its first day. */
function visibleProducts(company: Records) {
  const categoryNames = new Map(company.list(categorias).map(({ id, descricao }) => [id, descricao]));
  const today = todaySaoPaulo();
  return company.list(produtos, { where: { ativo: true, visivel_catalogo: true }, sort: 'nome' }).map((produto) => {
    const price = priceOnDay(produto, today);
    return {
      id: produto.id,
      nome: produto.nome,
      descricao: produto.descricao || null,
      url_imagem: produto.url_imagem,
      preco: produto.preco,
      ...price,
      preco_promocional: price.promocao ? price.preco_final : null,
      categoria: categoryNames.get(produto.categoria_id ?? '') ?? null,
    };
  });
}
