import { toCentavos } from '../../data/money.ts';
import { marginOf } from '../../products/margin-rules.ts';
import type { Produto } from '../../products/produto-record.ts';
import { isGift } from '../purchase-rules.ts';
import { arrivalOf } from './line-units.ts';
import { type ItemNotaEntrada, type OpcoesImportacaoXml, roundQuantity } from './nota-entrada-record.ts';
import { type WrittenLine, WrittenProducts } from './written-products.ts';

/** A product's figures. Cost and margin are null where the user may not see them. */
export interface Figures {
  custo: number | null;
  preco: number;
  margem: number | null;
  estoque: number;
}

/** What a line makes of its product: its card shows it, and the save writes it. */
export interface LineOutcome extends Omit<Figures, 'preco'> {
  /** Null: the line can't be saved without a margin or a price. */
  preco: number | null;
  /** An earlier line of the note brings the same product. */
  isRepeat: boolean;
}

export function lineOutcome(
  line: ItemNotaEntrada,
  options: OpcoesImportacaoXml,
  before: Figures | null,
  isRepeat: boolean,
): LineOutcome {
  const stays = before && (options.ajustarEstoque || isRepeat) ? before.estoque : 0;
  const prices = line.produtoExistente && before ? existingPrices(line, options, before) : newPrices(line, before);
  return { ...prices, estoque: roundQuantity(stays + arrivalOf(line).quantidade), isRepeat };
}

export interface PreviewedLine {
  line: ItemNotaEntrada;
  outcome: LineOutcome;
}

/** The outcome of each line if the selected ones were saved now, after those that are saved already. */
export function previewLines(
  lines: readonly ItemNotaEntrada[],
  options: OpcoesImportacaoXml,
  written: readonly WrittenLine[],
): PreviewedLine[] {
  const products = new WrittenProducts<Figures & { id?: string; codigo_barras: string }>(
    written.map(({ line, product }) => ({ line, product: { ...product, ...figuresOf(product) } })),
  );
  return lines.map((line) => {
    const earlier = products.find(line);
    const before = earlier ?? (line.produtoExistente && figuresOf(line.produtoExistente));
    const outcome = lineOutcome(line, options, before, Boolean(earlier));
    if (line.selecionado && outcome.preco !== null) {
      products.note(line, { ...outcome, preco: outcome.preco, codigo_barras: earlier?.codigo_barras || line.ean });
    }
    return { line, outcome };
  });
}

export function figuresOf({ custo, preco, margem, estoque, custo_oculto }: Produto): Figures {
  return custo_oculto ? { custo: null, preco, margem: null, estoque } : { custo, preco, margem, estoque };
}

/** Why the selected lines can't be imported yet. */
export function importObstacle(selected: readonly PreviewedLine[]): string | null {
  if (selected.length === 0) return 'Selecione pelo menos um produto para importar.';
  const unplaced = selected.filter(({ line }) => !line.produtoExistente && !line.categoria_id).length;
  if (unplaced > 0) return `Selecione uma categoria para ${unplaced} produto(s) novo(s).`;
  const unpriced = selected.filter(({ line, outcome }) => !line.produtoExistente && outcome.preco === null).length;
  return unpriced > 0 ? `Defina uma margem ou preço para ${unpriced} produto(s) novo(s).` : null;
}

/** The selected lines may come a second time, bring another product than the linked one, or packages that count as pieces. */
export function importWarning(selected: readonly ItemNotaEntrada[]): string | null {
  const doubts = selected.map((line) => arrivalOf(line).doubt);
  const reasons = [
    [selected.filter(({ jaImportado }) => jaImportado).length, 'já importado(s)'],
    [selected.filter(({ soCoincide }) => soCoincide).length, 'em que só o nome ou o código coincide'],
    [doubts.filter((doubt) => doubt === 'unidade').length, 'em caixa ou outra unidade'],
    [doubts.filter((doubt) => doubt === 'custo').length, 'com custo muito alto'],
  ] as const;
  const found = reasons.filter(([count]) => count > 0).map((reason) => reason.join(' '));
  return found.length > 0 ? `Confira antes de importar: ${found.join(', ')}.` : null;
}

type Prices = Pick<LineOutcome, 'custo' | 'preco' | 'margem'>;

function existingPrices(line: ItemNotaEntrada, options: OpcoesImportacaoXml, before: Figures): Prices {
  const arrived = arrivalOf(line).custo;
  const custo = options.atualizarCusto && !isGift(arrived, before.custo) ? arrived : before.custo;
  const preco = line.precoPersonalizadoExistente;
  if (preco) {
    return { custo, preco, margem: marginOf(preco, custo) ?? line.margemPersonalizadaExistente ?? before.margem };
  }
  if (!options.atualizarPreco) return { custo, preco: before.preco, margem: before.margem };

  const margem = line.margemPersonalizadaExistente ?? line.margemPersonalizada ?? before.margem;
  const hasMargin = margem !== null && (margem > 0 || (before.margem ?? 0) > 0);
  return { custo, margem, preco: hasMargin && custo !== null ? priceAt(margem, custo) : null };
}

/** `before` is what an earlier line of the note made of the product. */
function newPrices(line: ItemNotaEntrada, before: Figures | null): Prices {
  const { precoPersonalizado, margemPersonalizada } = line;
  const arrived = arrivalOf(line).custo;
  const given = before && isGift(arrived, before.custo) ? before : null;
  const custo = given ? given.custo : arrived;
  if (precoPersonalizado) {
    return { custo, margem: marginOf(precoPersonalizado, custo), preco: precoPersonalizado };
  }
  if (given && !margemPersonalizada) return { custo, margem: given.margem, preco: given.preco };
  const margem = margemPersonalizada ?? null;
  return { custo, margem, preco: (margem && custo && priceAt(margem, custo)) || null };
}

function priceAt(margin: number, cost: number): number {
  return toCentavos(cost * (1 + margin / 100)) / 100;
}
