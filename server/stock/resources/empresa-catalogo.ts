import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { catalogos } from '../records/catalogos.ts';

export const empresaCatalogoResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/empresa/catalogo', ({ company }) => {
    const { catalogo_ativo = false, slug_catalogo = '' } = company.first(catalogos, {}) ?? {};
    return { catalogo_ativo, slug_catalogo };
  });

  routes
    .withBody<CatalogoBody>()
    .patch('/empresa/catalogo', ({ caller, company, body: { catalogo_ativo, slug_catalogo } }) => {
      caller.demandPermission('catalogo:listar');
      const namesake = slug_catalogo && everything.first(catalogos, { where: { slug_catalogo } });
      if (namesake && namesake.empresa_id !== company.companyId) {
        throw new Refusal(409, 'SLUG_EM_USO', 'Este endereço de catálogo já está em uso.');
      }
      const known = company.first(catalogos, {});
      const catalogo = { catalogo_ativo, slug_catalogo };
      if (known) company.update(catalogos, known.id, catalogo);
      else company.insert(catalogos, catalogo);
    });
};

interface CatalogoBody {
  catalogo_ativo: boolean;
  slug_catalogo: string;
}
