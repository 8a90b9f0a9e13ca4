import { roundCentavos, toCentavos } from '../../data/money.ts';
import { newId } from '../../data/new-id.ts';
import { type ItemOrcamento, type TipoDescontoItem, type TipoItemOrcamento, tipoDoItem } from '../orcamento-record.ts';
import { grossCentavos } from './saved-totals-rules.ts';

/** A line of a quote or service order while it is edited. Amounts are in reais, and null while their field is empty. */
export interface LinhaItemOrcamento {
  /** Made for the editor: a stored line gets a new one. */
  id: string;
  tipo: TipoItemOrcamento;
  produtoId: string | null;
  /** Null on a line typed by hand. */
  servicoId: string | null;
  descricao: string;
  quantidade: number | null;
  precoUnitario: number | null;
  /** Percent, or reais per unit. Not rounded: a third of a centavo per unit can make up the line's whole centavos. */
  desconto: number | null;
  descontoTipo: TipoDescontoItem;
  codigo_tributacao_nacional: string | null;
  /** The product's cost in the quote, and today. Null when it has none or may not be seen. */
  custoUnitarioCentavos: number | null;
  custoUnitarioAtualCentavos: number | null;
}

/** Off the whole quote, after the discounts of its lines. */
export interface DescontoGeral {
  tipo: TipoDescontoItem;
  /** Percent, or reais. Null while the field is empty. */
  valor: number | null;
}

export const semDescontoGeral: DescontoGeral = { tipo: 'percentual', valor: null };

/** In centavos, as they are saved: what screen, document and counter show. */
export interface QuoteTotals {
  /** Before any discount. */
  subtotal: number;
  descontosItens: number;
  descontoGeral: number;
  /** Of what the lines' discounts leave. */
  descontoGeralPercentual: number;
  total: number;
}

export function quoteTotals(lines: readonly LinhaItemOrcamento[], geral: DescontoGeral): QuoteTotals {
  const amounts = lines.map(lineAmounts);
  const subtotal = sumOf(amounts, ({ bruto }) => bruto);
  const descontosItens = sumOf(amounts, ({ desconto }) => desconto);
  return withGeneralDiscount(subtotal, descontosItens, generalDiscount(geral, subtotal - descontosItens));
}

export function lineAmounts(line: LinhaItemOrcamento) {
  const quantidade = line.quantidade ?? 0;
  const bruto = grossCentavos({ quantidade, preco_unitario_centavos: toCentavos(line.precoUnitario) });
  const desconto = Math.min(bruto, toCentavos(unitDiscountValue(line) * quantidade));
  return { bruto, desconto, total: bruto - desconto };
}

/** Reais off each unit: never more than its price. */
export function unitDiscountValue({
  precoUnitario,
  desconto,
  descontoTipo,
}: Pick<LinhaItemOrcamento, 'precoUnitario' | 'desconto' | 'descontoTipo'>): number {
  const preco = precoUnitario ?? 0;
  const reais = descontoTipo === 'percentual' ? (preco * (desconto ?? 0)) / 100 : (desconto ?? 0);
  return Math.min(preco, Math.max(0, reais));
}

/** Whether a quote may go on with these lines: an amount left empty would be saved as 0. */
export function areLinesComplete(lines: readonly LinhaItemOrcamento[]): boolean {
  return lines.length > 0 && lines.every(({ quantidade, precoUnitario }) => quantidade && precoUnitario !== null);
}

/** The part of a stored line that quotes and service orders share. */
export function storedLine(line: LinhaItemOrcamento) {
  const isPercentage = line.descontoTipo === 'percentual';
  return {
    tipo: line.tipo,
    ...(line.produtoId && { produto_id: line.produtoId }),
    ...(line.servicoId && { servico_id: line.servicoId }),
    descricao: line.descricao,
    quantidade: line.quantidade ?? 0,
    preco_unitario_centavos: toCentavos(line.precoUnitario),
    desconto_centavos: lineAmounts(line).desconto,
    desconto_tipo: line.descontoTipo,
    ...(isPercentage && { desconto_percentual: line.desconto ?? 0 }),
  };
}

/** What is read of a stored line, a quote's or a service order's. */
export type StoredLine = Pick<
  ItemOrcamento,
  'descricao' | 'quantidade' | 'preco_unitario_centavos' | 'desconto_centavos'
> &
  Partial<ItemOrcamento>;

/** A stored line for editing. Saved untouched, it has the same centavos again. */
export function editableLine(item: StoredLine): LinhaItemOrcamento {
  const quantidade = Number(item.quantidade);
  const line: LinhaItemOrcamento = {
    id: newId(),
    tipo: tipoDoItem(item),
    produtoId: item.produto_id ?? null,
    servicoId: item.servico_id ?? null,
    descricao: item.descricao,
    quantidade,
    precoUnitario: (item.preco_unitario_centavos ?? 0) / 100,
    desconto: quantidade > 0 ? (item.desconto_centavos ?? 0) / (quantidade * 100) : 0,
    descontoTipo: 'valor',
    codigo_tributacao_nacional: item.codigo_tributacao_nacional ?? null,
    custoUnitarioCentavos: item.custo_unitario_centavos ?? null,
    custoUnitarioAtualCentavos: item.custo_unitario_atual_centavos ?? null,
  };
  if (item.desconto_tipo !== 'percentual') return line;
  const asPercentage = { ...line, descontoTipo: item.desconto_tipo, desconto: Number(item.desconto_percentual ?? 0) };
  return lineAmounts(asPercentage).desconto === lineAmounts(line).desconto ? asPercentage : line;
}

/** What is read of a quote or service order for its totals. */
export interface StoredQuote {
  itens?: readonly StoredLine[] | null;
  desconto_geral_centavos?: number | null;
  total_descontos_centavos?: number | null;
  valor_total_centavos: number;
}

/** The totals of a stored quote or service order, for its dialog and its document. */
export function storedTotals(stored: StoredQuote): QuoteTotals {
  const itens = stored.itens ?? [];
  const subtotal = sumOf(itens, grossCentavos);
  const totals = withGeneralDiscount(subtotal, lineDiscounts(itens), storedGeneralDiscount(stored));
  return { ...totals, total: stored.valor_total_centavos };
}

/** The general discount in centavos. Older quotes tell it only together with the discounts of their lines. */
export function storedGeneralDiscount({
  itens,
  desconto_geral_centavos,
  total_descontos_centavos,
}: Omit<StoredQuote, 'valor_total_centavos'>): number {
  return desconto_geral_centavos ?? Math.max(0, (total_descontos_centavos ?? 0) - lineDiscounts(itens ?? []));
}

/** The general discount for editing: a percentage where a whole one gives the same centavos, else an amount. */
export function editableGeneralDiscount(stored: Omit<StoredQuote, 'valor_total_centavos'>): DescontoGeral {
  const centavos = storedGeneralDiscount(stored);
  if (centavos <= 0) return semDescontoGeral;
  const itens = stored.itens ?? [];
  const base = sumOf(itens, grossCentavos) - lineDiscounts(itens);
  const percentage = base > 0 ? Math.round((centavos / base) * 100) : 0;
  const asPercentage: DescontoGeral = { tipo: 'percentual', valor: percentage };
  return percentage > 0 && percentage <= 100 && generalDiscount(asPercentage, base) === centavos
    ? asPercentage
    : { tipo: 'valor', valor: centavos / 100 };
}

function generalDiscount({ tipo, valor }: DescontoGeral, base: number): number {
  const centavos = tipo === 'percentual' ? roundCentavos((base * (valor ?? 0)) / 100) : toCentavos(valor);
  return Math.min(base, Math.max(0, centavos));
}

function withGeneralDiscount(subtotal: number, descontosItens: number, descontoGeral: number): QuoteTotals {
  const base = Math.max(0, subtotal - descontosItens);
  return {
    subtotal,
    descontosItens,
    descontoGeral,
    descontoGeralPercentual: base > 0 ? (descontoGeral / base) * 100 : 0,
    total: Math.max(0, base - descontoGeral),
  };
}

function lineDiscounts(itens: readonly StoredLine[]): number {
  return sumOf(itens, ({ desconto_centavos }) => desconto_centavos ?? 0);
}

function sumOf<Row>(rows: readonly Row[], amount: (row: Row) => number): number {
  return rows.reduce((sum, row) => sum + amount(row), 0);
}
