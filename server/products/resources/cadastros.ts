/*
 * Serves three small registries through one generic function, called once for each path with the
 * kind and the field that names its records. Creating and changing store the record first and look
 * at its name afterwards, so they rely on a refusal undoing the write.
 */
import type { Field, NewRecord, RecordKind, StoredRecord } from '../../frame/record-kind.ts';
import type { Resource } from '../../frame/resource.ts';
import { demandName } from '../demand-name.ts';
import { fornecedores, localizacoes, marcas } from '../records/cadastros.ts';
import { produtos } from '../records/produtos.ts';

interface Registry<T extends StoredRecord> {
  kind: RecordKind<T>;
  name: Field<T>;
  /**
   * End of the refusal text, with the right Portuguese article, as in 'do fornecedor'.
   */
  whose: string;
  /** The field by which a product names the record. */
  reference: 'fornecedor_id' | 'localizacao_id' | 'marca_id';
}

/** /fornecedores, /localizacoes and /marcas: records that are no more than what their forms send, and that a product can do without. */
export const cadastrosResource: Resource = ({ routes }) => {
  function register<T extends StoredRecord>(path: string, { kind, name, whose, reference }: Registry<T>) {
    // Looks at the stored record and not at the body, so a PATCH without the name passes on the
    // name already kept.
    function named(record: T): T {
      demandName(record[name], whose);
      return record;
    }

    routes.get(path, ({ company }) => company.list(kind, { sort: name }));
    routes.withBody<NewRecord<T>>().post(path, ({ company, body }) => named(company.insert(kind, body)));
    routes
      .withBody<Partial<T>>()
      .patch(`${path}/:id`, ({ company, params, body }) => named(company.update(kind, params.id, body)));
    routes.delete(`${path}/:id`, ({ company, params }) => {
      company.remove(kind, params.id);
      // Clears the reference in the products that held it, so none is left naming a deleted
      // record.
      for (const { id } of company.list(produtos, { where: { [reference]: params.id } })) {
        company.update(produtos, id, { [reference]: null });
      }
    });
  }

  register('/fornecedores', { kind: fornecedores, name: 'nome', whose: 'do fornecedor', reference: 'fornecedor_id' });
  register('/localizacoes', { kind: localizacoes, name: 'nome', whose: 'da localização', reference: 'localizacao_id' });
  register('/marcas', { kind: marcas, name: 'descricao', whose: 'da marca', reference: 'marca_id' });
};
