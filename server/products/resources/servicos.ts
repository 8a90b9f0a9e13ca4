import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { categorias } from '../records/categorias.ts';
import { type Servico, servicos } from '../records/servicos.ts';

export const servicosResource: Resource = ({ routes }) => {
  routes.get('/servicos', ({ company, query: { search, busca } }) => ({
    data: company.list(servicos, { search: search ?? busca, sort: 'nome' }).map(serviceReader(company)),
  }));

  routes.post('/servicos', ({ company, body }) =>
    serviceReader(company)(company.insert(servicos, { ativo: true, ...body })),
  );

  routes.patch('/servicos/:id', ({ company, params, body: { categoria, ...fields } }) =>
    serviceReader(company)(company.update(servicos, params.id, fields)),
  );

  routes.delete('/servicos/:id', ({ company, params }) => company.remove(servicos, params.id));
};

export function serviceReader(company: Records) {
  const categoryNames = new Map(company.list(categorias).map(({ id, descricao }) => [id, descricao]));
  return (servico: Servico) => ({ ...servico, categoria: categoryNames.get(servico.categoria_id ?? '') ?? null });
}
