import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';

interface EstacaoPreparo extends StoredRecord {
  /** In small letters; products and printers name it, so it never changes. */
  codigo: string;
  nome: string;
  icone: string;
  ativo: boolean;
  ordem: number;
  /** Kept, so that a company without any station isn't taken for a new one. */
  excluido?: boolean;
}

export const estacoesPreparo = recordKind<EstacaoPreparo>('estacoes_preparo');

/** In display order. Every company begins with a kitchen and a bar. */
export function preparationStations(company: Records): EstacaoPreparo[] {
  if (company.count(estacoesPreparo) === 0) {
    for (const station of first) company.insert(estacoesPreparo, { ...station, ativo: true });
  }
  return company.list(estacoesPreparo, { sort: 'ordem' }).filter(({ excluido }) => !excluido);
}

const first = [
  { codigo: 'cozinha', nome: 'Cozinha', icone: 'fas fa-utensils', ordem: 1 },
  { codigo: 'bar', nome: 'Bar', icone: 'fas fa-cocktail', ordem: 2 },
];
