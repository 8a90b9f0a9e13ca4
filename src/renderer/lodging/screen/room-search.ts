import { searchKey } from '../../data/search-text.ts';

interface NamedRoom {
  quarto_numero: string;
  quarto_nome?: string | null;
  cliente_nome?: string | null;
}

/** By room or guest, whatever the case and accents. */
export function searchRooms<Row extends NamedRoom>(rows: readonly Row[], typed: string): Row[] {
  const wanted = searchKey(typed);
  return rows.filter((row) =>
    [row.quarto_numero, row.quarto_nome, row.cliente_nome].some((text) => searchKey(text).includes(wanted)),
  );
}
