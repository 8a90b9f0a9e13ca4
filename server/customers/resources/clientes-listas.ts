/*
 * Gives three lists of a customer's entries the same four routes: read, add, edit and remove. One
 * generic function builds them from a path segment and a record kind, and the segment is also the
 * key under which the list is answered. A list may bring a hook that runs after each change and
 * before the list is read again, so the answer already shows what the hook did.
 */
import type { NewRecord, RecordKind, StoredRecord } from '../../frame/record-kind.ts';
import type { Records, Where } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { keepMainAddress } from '../main-address.ts';
import { dependentesClientes, enderecosClientes, veiculosClientes } from '../records/clientes-listas.ts';
import { getCustomer } from './clientes.ts';

/** The lists that belong to a customer. Each change answers the whole list. */
export const clientesListasResource: Resource = ({ routes }) => {
  function register<T extends StoredRecord & { cliente_id: string }>(
    name: string,
    kind: RecordKind<T>,
    afterChange = (_company: Records, _cliente_id: string, _changed?: T) => {},
  ) {
    const path = `/clientes/:id/${name}` as '/clientes/:id/x';
    const listOf = (company: Records, cliente_id: string) => ({
      [name]: company.list(kind, { where: { cliente_id } as Where<T> }),
    });
    routes.get(path, ({ company, params }) => listOf(company, params.id));

    routes.withBody<NewRecord<T>>().post(path, ({ company, params, body }) => {
      // The lookup refuses a deleted customer before anything is inserted. Since cliente_id comes
      // after the body's spread, a body that names another customer can't move the entry there.
      const cliente_id = getCustomer(company, params.id).id;
      afterChange(company, cliente_id, company.insert(kind, { ...body, cliente_id }));
      return listOf(company, cliente_id);
    });

    routes.withBody<Partial<T>>().patch(`${path}/:entryId`, ({ company, params, body }) => {
      // The later spread wins: a vehicle sent without km gets null there, while an ano of 2020 in
      // the body stays 2020. For the other lists leftOut has no entry, and spreading undefined
      // adds nothing.
      afterChange(company, params.id, company.update(kind, params.entryId, { ...leftOut[name], ...body }));
      return listOf(company, params.id);
    });

    routes.delete(`${path}/:entryId`, ({ company, params }) => {
      company.remove(kind, params.entryId);
      afterChange(company, params.id);
      return listOf(company, params.id);
    });
  }

  register('dependentes', dependentesClientes);
  register('veiculos', veiculosClientes);
  register('enderecos', enderecosClientes, keepMainAddress);
};

/** An edit sends the whole entry, without the numbers that were emptied. */
const leftOut: Record<string, object> = { veiculos: { km: null, ano: null } };
