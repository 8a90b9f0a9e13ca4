import { randomUUID } from 'node:crypto';
import type { Resource } from '../../frame/resource.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { optionGroupsOf } from '../option-groups.ts';
import { type GrupoComponentes, gruposComponentes, vinculosComponentes } from '../records/grupos-componentes.ts';
import { produtos } from '../records/produtos.ts';

export const produtosComponentesResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/produtos/componentes/grupos', ({ company }) => company.list(gruposComponentes, { sort: 'nome' }));

  routes.post('/produtos/componentes/grupos', ({ company, body }) =>
    company.insert(gruposComponentes, {
      descricao: null,
      ativo: true,
      ...body,
      componentes: withIds(body.componentes),
    }),
  );

  routes.patch('/produtos/componentes/grupos/:id', ({ company, params, body }) =>
    company.update(gruposComponentes, params.id, { ...body, componentes: withIds(body.componentes) }),
  );

  routes.delete('/produtos/componentes/grupos/:id', ({ company, params }) => {
    company.remove(gruposComponentes, params.id);
    for (const { id } of company.list(vinculosComponentes, { where: { grupo_id: params.id } })) {
      company.remove(vinculosComponentes, id);
    }
  });

  /** With a channel only what the company offers there. */
  routes.get('/produtos/:id/componentes', ({ company, params, query: { canal } }) => {
    const empresa = everything.get(empresas, String(company.companyId));
    const isOffered =
      canal === 'pdv' ? empresa.componentes_produto_pdv : canal !== 'comandas' || empresa.componentes_produto_comandas;
    return isOffered ? optionGroupsOf(company, params.id) : [];
  });

  routes.patch('/produtos/:id/componentes', ({ company, params, body }) => {
    const { id: produto_id } = company.get(produtos, params.id);
    for (const { id } of company.list(vinculosComponentes, { where: { produto_id } })) {
      company.remove(vinculosComponentes, id);
    }
    for (const grupo of body.grupos) company.insert(vinculosComponentes, { ...grupo, produto_id });
    return optionGroupsOf(company, produto_id);
  });
};

function withIds(componentes: GrupoComponentes['componentes'] = []): GrupoComponentes['componentes'] {
  return componentes.map((componente) => ({ ...componente, id: componente.id || randomUUID() }));
}
