import type { Field, RecordKind, StoredRecord } from '../../frame/record-kind.ts';
import type { Where } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { fornecedores, localizacoes, marcas } from '../records/cadastros.ts';
import { categorias } from '../records/categorias.ts';

/** /categorias, /fornecedores, /localizacoes and /marcas: records that are no more than what their forms send. */
export const cadastrosResource: Resource = ({ routes }) => {
  function register<T extends StoredRecord>(path: string, kind: RecordKind<T>, sort: Field<T>, filter?: Field<T>) {
    routes.get(path, ({ company, query }) => {
      const where = (filter ? { [filter]: query[filter] || undefined } : {}) as Where<T>;
      return company.list(kind, { where, sort });
    });
    routes.post(path, ({ company, body }) => company.insert(kind, body));
    routes.patch(`${path}/:id`, ({ company, params, body }) => company.update(kind, params.id, body));
    routes.delete(`${path}/:id`, ({ company, params }) => company.remove(kind, params.id));
  }

  register('/categorias', categorias, 'descricao', 'tipo');
  register('/fornecedores', fornecedores, 'nome');
  register('/localizacoes', localizacoes, 'nome');
  register('/marcas', marcas, 'descricao');
};
