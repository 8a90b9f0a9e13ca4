/*
 * Answers the routes for services: listing, creating, changing and removing. Services that go out
 * pass through serviceReader, which adds the category's name to the stored record.
 */
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { demandName } from '../demand-name.ts';
import { categorias } from '../records/categorias.ts';
import { type Servico, servicos } from '../records/servicos.ts';

export const servicosResource: Resource = ({ routes }) => {
  routes.get('/servicos', ({ company, query: { search, busca } }) => ({
    data: company.list(servicos, { search: search ?? busca, sort: 'nome' }).map(serviceReader(company)),
  }));

  routes.withBody<ServicoBody>().post('/servicos', ({ company, body }) => {
    demandName(body.nome, 'do serviço');
    return serviceReader(company)(company.insert(servicos, { ativo: true, ...body }));
  });

  // categoria is the name that serviceReader adds, not a stored field. It is taken off here, so a
  // client can send back what it read without the name being written to the record.
  routes
    .withBody<Partial<ServicoBody> & { categoria?: string | null }>()
    .patch('/servicos/:id', ({ company, params, body: { categoria, ...fields } }) => {
      if (fields.nome !== undefined) demandName(fields.nome, 'do serviço');
      return serviceReader(company)(company.update(servicos, params.id, fields));
    });

  routes.delete('/servicos/:id', ({ company, params }) => company.remove(servicos, params.id));
};

/**
 * Reads the category names once and looks them up for each service, so make a new reader per
 * request or renamed categories go unnoticed. A service without a category, or with an unknown
 * one, gets null.
 */
export function serviceReader(company: Records) {
  const categoryNames = new Map(company.list(categorias).map(({ id, descricao }) => [id, descricao]));
  return (servico: Servico) => ({ ...servico, categoria: categoryNames.get(servico.categoria_id ?? '') ?? null });
}

type ServicoBody = Pick<
  Servico,
  'nome' | 'descricao' | 'preco' | 'categoria_id' | 'tempo_estimado_minutos' | 'codigo_tributacao_nacional'
>;
