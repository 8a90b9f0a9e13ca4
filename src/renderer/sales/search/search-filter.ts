/*
 * Keeps the sales search in the screen's own terms and translates it for the request. A filter
 * starts from its days alone, gains further limits as they are chosen, and is turned into query
 * fields by searchOf. The sellers offered for responsibleId are put together here too, from the
 * staff and the session.
 */
import type { SessionIdentity } from '../../data/session/session.ts';
import type { VendasFilter } from '../vendas.ts';

/** As the screen holds it. What is empty or null narrows nothing. */
export interface SearchFilter {
  text: string;
  /** yyyy-mm-dd. */
  startDate: string;
  endDate: string;
  minCentavos: number | null;
  maxCentavos: number | null;
  status: string;
  method: string;
  responsibleId: string;
}

export function filterOfDays(startDate: string, endDate: string): SearchFilter {
  const unlimited = { minCentavos: null, maxCentavos: null, status: '', method: '', responsibleId: '' };
  return { text: '', startDate, endDate, ...unlimited };
}

/** By more than its text and its days. */
export function isNarrowed({ minCentavos, maxCentavos, status, method, responsibleId }: SearchFilter): boolean {
  // Amounts are compared with null because 0 is a limit like another; a truthiness test would miss
  // it.
  return minCentavos !== null || maxCentavos !== null || Boolean(status || method || responsibleId);
}

export function searchOf(filter: SearchFilter): VendasFilter {
  // 1250 centavos become '12.5' and 0 becomes '0', so a limit of zero is still sent; null becomes
  // empty text.
  const reais = (centavos: number | null) => (centavos === null ? '' : String(centavos / 100));
  return {
    q: filter.text,
    startDate: filter.startDate,
    endDate: filter.endDate,
    minValue: reais(filter.minCentavos),
    maxValue: reais(filter.maxCentavos),
    paymentMethod: filter.method,
    statusFilter: filter.status,
    responsavelVendaId: filter.responsibleId,
  };
}

interface Seller {
  id: string;
  nome: string;
}

/** The owner sells too, but is no member of staff. */
export function sellersOf(staff: readonly Seller[], { user, usuarioId, loggedUserId }: SessionIdentity): Seller[] {
  if (!usuarioId || staff.some(({ id }) => id === usuarioId)) return [...staff];
  // The session's name fits only when the person logged in is usuarioId itself. Otherwise the
  // entry would carry another person's name, so it falls back to 'Proprietário'.
  const nome = (loggedUserId === usuarioId && user?.nome) || 'Proprietário';
  return [{ id: usuarioId, nome }, ...staff];
}
