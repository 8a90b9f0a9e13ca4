import { parseDateValue } from '../../data/dates.ts';
import { dayRange } from '../../data/days.ts';
import { matchesSearch } from '../../data/search-text.ts';
import type { Comanda, ComandaStatus } from '../comanda-record.ts';
import { type MonthlyDueState, monthlyDueState } from '../monthly-due-state.ts';

export interface ComandaFilter {
  search: string;
  status: 'all' | ComandaStatus | MonthlyDueState;
  /** yyyy-mm-dd, or empty. */
  from: string;
  to: string;
}

/** In lodgings the period asks for the stay, elsewhere for the opening. */
export function filterComandas(comandas: readonly Comanda[], filter: ComandaFilter, isLodging: boolean): Comanda[] {
  const text = filter.search.trim().toLowerCase();
  const isInPeriod = periodTest(filter, isLodging);
  return comandas.filter((comanda) => hasStatus(comanda, filter) && isFound(comanda, text) && isInPeriod(comanda));
}

export interface FoundComanda {
  comanda: Comanda;
  /** A card that is free has the number of somebody's comanda. */
  mayBeCard: boolean;
  /** Comandas that were opened at two stations, one of them without a connection, have the same number. */
  isOneOfSeveral: boolean;
}

/** The comanda on the card with exactly this code, else the one with this number, which may be another guest's. */
export function findComandaByCode(comandas: readonly Comanda[], code: string): FoundComanda | undefined {
  const wanted = code.trim().toLowerCase();
  const isWanted = (own: string) => own === wanted || (isDigits(wanted) && isSameNumber(own, wanted));
  const onCard = comandas.find((comanda) => cardCodesOf(comanda).some(isWanted));
  const [numbered, ...others] = comandas.filter(({ numero }) => isWanted(numero));
  const comanda = onCard ?? numbered;
  if (!comanda) return undefined;
  const mayBeCard = !onCard && cardCodesOf(comanda).length > 0;
  return { comanda, mayBeCard, isOneOfSeveral: !onCard && others.length > 0 };
}

export function isDigits(text: string): boolean {
  return /^\d+$/.test(text);
}

function hasStatus(comanda: Comanda, { status }: ComandaFilter): boolean {
  if (status === 'vencendo' || status === 'vencido') return monthlyDueState(comanda.checkin_previsto) === status;
  return status === 'all' || comanda.status === status;
}

/** Digits find just that number: 1 is not 0010. */
function isFound(comanda: Comanda, text: string): boolean {
  if (!text || matchesSearch(text, comanda.cliente_nome)) return true;
  const isNumber = isDigits(text);
  return codesOf(comanda).some((code) => (isNumber && isDigits(code) ? isSameNumber(code, text) : code.includes(text)));
}

function periodTest({ from, to }: ComandaFilter, isLodging: boolean): (comanda: Comanda) => boolean {
  const start = from && dayRange(from).start;
  const end = to && dayRange(to).end;
  return ({ data_abertura, checkin_previsto, checkout_previsto }) => {
    const first = end && parseDateValue(isLodging ? checkin_previsto : data_abertura);
    const last = start && parseDateValue(isLodging ? checkout_previsto : data_abertura);
    return !(first && first >= end) && !(last && last < start);
  };
}

function codesOf(comanda: Comanda): string[] {
  return [comanda.numero, ...cardCodesOf(comanda)];
}

function cardCodesOf({ cartao_numero, cartao_codigo_barras }: Comanda): string[] {
  return [cartao_numero, cartao_codigo_barras].filter(Boolean).map((code) => String(code).trim().toLowerCase());
}

/** As texts: a barcode can have more digits than a number holds. */
function isSameNumber(one: string, other: string): boolean {
  return one.replace(/^0+(?=\d)/, '') === other.replace(/^0+(?=\d)/, '');
}
