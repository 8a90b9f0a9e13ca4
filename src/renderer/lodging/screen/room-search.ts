import { matchesSearch } from '../../data/search-text.ts';

interface NamedRoom {
  quarto_numero: string;
  quarto_nome?: string | null;
  cliente_nome?: string | null;
}

/** By room or guest. */
export function searchRooms<Row extends NamedRoom>(rows: readonly Row[], typed: string): Row[] {
  return rows.filter(({ quarto_numero, quarto_nome, cliente_nome }) =>
    matchesSearch(typed, quarto_numero, quarto_nome, cliente_nome),
  );
}
