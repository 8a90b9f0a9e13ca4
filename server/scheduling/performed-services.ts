/*
 * Works out which services can be booked and who performs them, by joining the assignments in
 * servicosColaborador with the staff list. Both exported functions go through bookableStaff, so a
 * blocked member of staff counts for neither the services nor the performers.
 */
import type { Records } from '../frame/records.ts';
import type { Store } from '../frame/store.ts';
import { type Servico, servicos } from '../products/records/servicos.ts';
import type { Colaborador } from '../staff/records/colaboradores.ts';
import { staffOf } from '../staff/staff.ts';
import { servicosColaborador } from './records/servicos-colaborador.ts';

/** The services that can be booked, by name: active ones that someone performs. */
export function performedServices(store: Store, company: Records): Servico[] {
  const atWork = new Set(bookableStaff(store, company).map(({ id }) => id));
  // A service that only blocked staff perform drops out here, even if it is active itself. The set
  // also keeps a service with several performers from counting twice.
  const performed = new Set(
    company
      .list(servicosColaborador)
      .filter(({ colaborador_id }) => atWork.has(colaborador_id))
      .map(({ servico_id }) => servico_id),
  );
  return company.list(servicos, { where: { ativo: true }, sort: 'nome' }).filter(({ id }) => performed.has(id));
}

/** The staff who perform a service. */
export function performersOf(store: Store, company: Records, servico_id: string): Colaborador[] {
  const ids = company.list(servicosColaborador, { where: { servico_id } }).map(({ colaborador_id }) => colaborador_id);
  return bookableStaff(store, company).filter(({ id }) => ids.includes(id));
}

/**
 * Keeps the rule for who can be booked in one place.
 */
function bookableStaff(store: Store, company: Records): Colaborador[] {
  return staffOf(store, company).filter(({ bloqueado }) => !bloqueado);
}
