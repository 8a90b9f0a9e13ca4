import { searchKey } from '../../data/search-text.ts';
import type { Comanda, Mesa } from '../comanda-record.ts';
import { isMonthlyRoom, type MonthlyDueState, monthlyDueState } from '../monthly-due-state.ts';

export interface MesaFilter {
  search: string;
  status: 'all' | Mesa['status'] | MonthlyDueState;
}

/** A table with its open comandas. */
export interface SeatedMesa {
  mesa: Mesa;
  comandas: Comanda[];
  /** Of a room that is paid by the month. */
  dueState: MonthlyDueState | null;
}

export function seatComandas(mesas: readonly Mesa[], open: readonly Comanda[]): SeatedMesa[] {
  return mesas.map((mesa) => {
    const comandas = open.filter(
      ({ mesa_id, mesa_numero }) => mesa_id === mesa.id || (mesa_numero && String(mesa_numero) === String(mesa.numero)),
    );
    return { mesa, comandas, dueState: monthlyDueState(comandas.find(isMonthlyRoom)?.checkin_previsto) };
  });
}

/** "mesa 01" finds Mesa 1. The status is the server's, not the tile's. */
export function filterMesas(tables: readonly SeatedMesa[], { search, status }: MesaFilter): SeatedMesa[] {
  const text = searchKey(search);
  return tables.filter(({ mesa, dueState }) => {
    const words = searchKey(`${mesa.nome ?? ''} ${mesa.numero}`);
    const isFound = words.includes(text) || withoutLeadingZeros(words).includes(withoutLeadingZeros(text));
    return isFound && (status === 'all' || status === mesa.status || status === dueState);
  });
}

function withoutLeadingZeros(text: string): string {
  return text.replace(/(^|\D)0+(?=\d)/g, '$1');
}
