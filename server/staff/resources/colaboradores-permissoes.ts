/*
 * Lists the permissions that exist and grants them to staff or takes them away, company by
 * company. Granting and revoking act on the company named in the request, which may differ from
 * the one the caller is working in, so both first enter it through caller.within and demand the
 * owner there. Both can be repeated without changing the outcome.
 */
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { colaboradorPermissoes } from '../records/colaboradores.ts';
import { permissoes } from '../records/permissoes.ts';
import { getStaffMember } from '../staff.ts';

/** What a member of staff may do in a company. */
export const colaboradoresPermissoesResource: Resource = ({ routes, store }) => {
  routes.get('/colaboradores/permissoes_disponiveis', () => permissoes);

  routes.get('/colaboradores/:id/permissoes', ({ company, params }) =>
    company.list(colaboradorPermissoes, { where: { colaborador_id: getStaffMember(store, company, params.id).id } }),
  );

  routes
    .withBody<GrantBody>()
    .post('/colaboradores/:id/permissoes', ({ caller, params, body: { empresa_id, permissao_id } }) => {
      // The check and the write go through the same manager, so ownership is proven in the very
      // company where the grant is stored.
      const manager = caller.within(empresa_id);
      manager.demandOwner();
      // Refuses an id outside the fixed list before anything is stored.
      if (!permissoes.some(({ id }) => id === permissao_id))
        throw new Refusal(404, 'NAO_ENCONTRADO', 'Permissão não encontrada.');
      const grant = { colaborador_id: getStaffMember(store, manager.company, params.id).id, permissao_id };
      // A grant that exists is returned as it is, so asking twice leaves one record and a single
      // removal is enough to revoke it.
      return (
        manager.company.first(colaboradorPermissoes, { where: grant }) ??
        manager.company.insert(colaboradorPermissoes, grant)
      );
    });

  routes.delete('/colaboradores/:id/empresas/:empresaId/permissoes/:permissaoId', ({ caller, params }) => {
    const manager = caller.within(params.empresaId);
    manager.demandOwner();
    const grant = { colaborador_id: params.id, permissao_id: params.permissaoId };
    const given = manager.company.first(colaboradorPermissoes, { where: grant });
    // Revoking what was never granted succeeds without doing anything.
    if (given) manager.company.remove(colaboradorPermissoes, given.id);
  });
};

interface GrantBody {
  empresa_id: string;
  permissao_id: string;
}
