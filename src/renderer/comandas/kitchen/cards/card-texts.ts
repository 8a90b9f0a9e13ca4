import type { PreparationItem } from '../../preparo-record.ts';
import { isMultiLine, type KitchenGroup } from '../preparation-groups.ts';

/** "sem gelo | +limão, +açúcar" has the note "sem gelo" and two chosen options. */
export function parsePreparationNotes(observacoes: string | null | undefined): { components: string[]; note: string } {
  const components: string[] = [];
  const notes: string[] = [];
  for (const segment of filledParts(observacoes ?? '', '|')) {
    const pieces = filledParts(segment, ',');
    const areOptions = pieces.length > 0 && pieces.every((piece) => piece.startsWith('+'));
    if (areOptions) components.push(...pieces.map((piece) => piece.replace(/^\+\s*/, '')));
    else notes.push(segment);
  }
  return { components, note: notes.join(' ') };
}

function filledParts(text: string, separator: string): string[] {
  return text
    .split(separator)
    .map((part) => part.trim())
    .filter(Boolean);
}

export function originLabel({ agrupador_origem, comanda_numero, numero_pedido }: PreparationItem): string {
  if (agrupador_origem) return agrupador_origem;
  if (comanda_numero) return `Comanda #${comanda_numero}`;
  return numero_pedido ? `Pedido #${numero_pedido}` : '—';
}

/** Of the whole card; null when its lines have several, or none. */
export function sharedCategory(group: KitchenGroup): string | null {
  if (!isMultiLine(group)) return group.categoria_nome_snapshot ?? null;
  const [only = null, another] = new Set(group.linhas.map((line) => line.categoria_nome_snapshot).filter(Boolean));
  return another ? null : only;
}

export function capitalized(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}
