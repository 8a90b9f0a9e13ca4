import { roundCentavos, toCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import type { Combo, ComboItem, ComboPayload } from '../combo-record.ts';
import type { Produto } from '../produto-record.ts';

/** A product of the items editor, with its quantity as it is typed. */
export interface ComboLine extends Omit<ComboItem, 'id' | 'quantidade'> {
  quantidade: string;
}

export function linesOf({ itens }: Combo): ComboLine[] {
  return itens.map(({ id, quantidade, ...product }) => ({ ...product, quantidade: String(quantidade || 1) }));
}

/** A product that is listed already gets more, never a second line. */
export function withProduct(lines: readonly ComboLine[], product: Produto, quantity: number): ComboLine[] {
  const listed = lines.find(({ produto_id }) => produto_id === product.id);
  const sum = (listed ? quantityOf(listed) : 0) + quantity;
  const line: ComboLine = {
    produto_id: product.id,
    quantidade: String(Number(sum.toFixed(6))),
    produto_nome: product.nome,
    codigo_barras: product.codigo_barras || null,
    url_imagem: product.url_imagem,
    produto_preco: product.preco,
  };
  return listed ? lines.map((other) => (other === listed ? line : other)) : [...lines, line];
}

/** The lines as they are stored by now, with what `typed` changes of those that the editor was filled with. */
export function withLineChanges(
  now: readonly ComboLine[],
  before: readonly ComboLine[],
  typed: readonly ComboLine[],
): ComboLine[] {
  const inList = (lines: readonly ComboLine[], { produto_id }: ComboLine) =>
    lines.find((line) => line.produto_id === produto_id);
  const kept = typed.flatMap((line) => (before.includes(line) ? (inList(now, line) ?? []) : line));
  const addedByOthers = now.filter((line) => !inList(before, line) && !inList(typed, line));
  return [...kept, ...addedByOthers];
}

export function subtotalCentavos(line: ComboLine): number {
  return roundCentavos(quantityOf(line) * toCentavos(line.produto_preco));
}

/** `discount` is what the combo costs less than its products; below zero it costs more. */
export function comboBalance(lines: readonly ComboLine[], preco: number): { total: number; discount: number } {
  const total = lines.reduce((sum, line) => sum + subtotalCentavos(line), 0);
  return { total, discount: total - toCentavos(preco) };
}

export function itensOf(lines: readonly ComboLine[]): ComboPayload['itens'] {
  return lines
    .map((line) => ({ produto_id: line.produto_id, quantidade: quantityOf(line) }))
    .filter(({ produto_id, quantidade }) => produto_id && quantidade > 0);
}

/** What can't be read, or is below zero, counts as nothing. */
function quantityOf({ quantidade }: ComboLine): number {
  return Math.max(0, finiteNumber(quantidade.replace(',', '.')));
}
