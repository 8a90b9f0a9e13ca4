/*
 * Builds the twenty display positions with their Portuguese labels from one list of ordinals, and
 * finds which category holds a position.
 */
import type { Categoria } from '../cadastros-record.ts';

const firstNine = ['Primeiro', 'Segundo', 'Terceiro', 'Quarto', 'Quinto', 'Sexto', 'Sétimo', 'Oitavo', 'Nono'];
/**
 * 9 + 1 + 9 + 1 words; the order gives the number, so index 12, 'Décimo terceiro', is position 13.
 */
const ordinals = [...firstNine, 'Décimo', ...firstNine.map((word) => `Décimo ${word.toLowerCase()}`), 'Vigésimo'];

export const CATEGORY_POSITIONS = ordinals.map((_, index) => index + 1);

export const CATEGORY_POSITION_LABELS: Readonly<Record<number, string>> = Object.fromEntries(
  ordinals.map((word, index) => [index + 1, `${index + 1}° - ${word}`]),
);

export type PlacedCategory = Pick<Categoria, 'id' | 'descricao' | 'ordem_delivery'>;

/** The name of the category that has this position. */
export function positionHolder(others: readonly PlacedCategory[], position: number | null): string | undefined {
  // Without the null check, categories that have no position would match each other.
  return position === null ? undefined : others.find(({ ordem_delivery }) => ordem_delivery === position)?.descricao;
}
