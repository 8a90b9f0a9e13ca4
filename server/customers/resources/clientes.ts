/*
 * Serves the customers of a company: search, single record, creation, edit and deletion. Bodies
 * pass through customerFields, which keeps the credit balance out of edits, and records leave
 * through customerReader, made for the caller. Deletion only marks the record, and getCustomer
 * treats a marked one as not found, which is why other code should look customers up through it.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { formFields } from '../../frame/form-fields.ts';
import { pageOf } from '../../frame/page.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { customerReader } from '../customer-reader.ts';
import { type Cliente, clientes, newCliente } from '../records/clientes.ts';

export const clientesResource: Resource = ({ routes }) => {
  routes.get('/clientes', ({ caller, company, query }) => {
    const { search, q, page, perPage, somenteDevedores, somenteComCredito, somenteAniversariantes } = query;
    const thisMonth = todaySaoPaulo().slice(5, 7);
    // The filters run after the reader, since they need the debt and the credit as the answer
    // gives them. Each applies only when its parameter is exactly 'true'.
    const found = company
      .list(clientes, { where: { excluido: false }, search: search ?? q, sort: 'nome' })
      .map(customerReader(caller))
      .filter(
        ({ saldo_devedor, saldo_credito, data_nascimento }) =>
          (somenteDevedores !== 'true' || saldo_devedor > 0) &&
          (somenteComCredito !== 'true' || saldo_credito > 0) &&
          (somenteAniversariantes !== 'true' || data_nascimento?.slice(5, 7) === thisMonth),
      );
    // Without either paging parameter the answer is a bare array; with one of them it is a page.
    if (!page && !perPage) return found;
    // A missing, zero or unreadable perPage becomes 30, and 500 becomes 200.
    return pageOf(found, { page, perPage: String(Math.min(Number(perPage) || 30, 200)) });
  });

  routes.get('/clientes/:id', ({ caller, company, params }) => customerReader(caller)(getCustomer(company, params.id)));

  routes.withBody<ClienteBody>().post('/clientes', ({ caller, company, body }) => {
    // A record made on a station keeps the id it got there unless the body gives another.
    const { offline_id, id = offline_id, saldo_credito } = body;
    // The empty name is there for a form without one, so that demandName refuses it.
    const fields = { nome: '', ...customerFields(body) };
    demandName(fields.nome);
    // The form gives reais and the record holds centavos: 5 becomes 500. A missing or null credit
    // becomes 0.
    const saldo_credito_centavos = toCentavos(Number(saldo_credito ?? 0));
    const cliente = company.insert(clientes, { ...newCliente(fields), saldo_credito_centavos, id, offline_id });
    return customerReader(caller)(cliente);
  });

  routes.withBody<ClienteBody>().patch('/clientes/:id', ({ caller, company, params, body }) => {
    const fields = customerFields(body);
    // An edit may leave the name out, but may not blank it.
    if (fields.nome !== undefined) demandName(fields.nome);
    const { id } = getCustomer(company, params.id);
    return customerReader(caller)(company.update(clientes, id, fields));
  });

  /** Sales go on naming their customer. */
  routes.delete('/clientes/:id', ({ caller, company, params }) => {
    caller.demandPermission('clientes:listar');
    // A customer already deleted is refused here with 404 rather than marked again.
    company.update(clientes, getCustomer(company, params.id).id, { excluido: true });
    return { ok: true };
  });
};

export function getCustomer(company: Records, id: string): Cliente {
  const cliente = company.get(clientes, id);
  if (cliente.excluido) throw new Refusal(404, 'NAO_ENCONTRADO', 'Este cliente foi excluído.');
  return cliente;
}

/** The credit changes through its movements alone. */
function customerFields(form: ClienteBody): Partial<Cliente> {
  // Destructuring takes the balance out of the fields, so neither creation nor edit can set it
  // from a form; creation adds its opening credit separately.
  const { saldo_credito_centavos, ...fields } = formFields(newCliente({ nome: '' }), form);
  return fields;
}

/**
 * A name of nothing but spaces is refused too.
 */
function demandName(nome: string): void {
  if (!nome.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome do cliente.');
}

interface ClienteBody extends Partial<Omit<Cliente, 'saldo_credito_centavos'>> {
  /** In reais; of a new customer. */
  saldo_credito?: number | null;
}
