import { searchKey } from '../../data/search-text.ts';
import { costsFarMore, isGift } from '../purchase-rules.ts';
import { type ItemNotaEntrada, roundQuantity } from './nota-entrada-record.ts';

/** What a line brings, counted in the unit in which the shop keeps the product. */
export interface Arrival {
  quantidade: number;
  /** Reais for one of the product's units, with up to ten decimals. */
  custo: number;
  /** The product's unit. A new one is sold by the kilo or the metre if it comes so, else by the piece. */
  unidade: string;
  /** How many of the product's units are in one of the note's. */
  porEmbalagem: number;
  /** The note or the user has told `porEmbalagem`. */
  isCounted: boolean;
  /** What tells of a package while nobody has said how much is in one. */
  doubt: 'unidade' | 'custo' | null;
}

export function arrivalOf(line: ItemNotaEntrada): Arrival {
  const unidade = line.produtoExistente?.unidade_medida_codigo || unitOfNew(line);
  const isSameUnit = isUnit(line.unidade, unidade);
  const { produtoExistente: product, recusados = [] } = line;
  // Suppliers call a package a piece, too.
  const isDear = Boolean(product && costsFarMore(line.valorUnitario, product));
  // What was counted before the product was refused still holds for a new one.
  const wasDear = !product && recusados.some((refused) => costsFarMore(line.valorUnitario, refused));
  const mayBePackage = !isSameUnit || isDear || wasDear;
  const told = mayBePackage ? (line.porEmbalagem ?? toldByNote(line, unidade)) : undefined;
  const porEmbalagem = told ?? 1;
  return {
    quantidade: roundQuantity(line.quantidade * porEmbalagem),
    custo: Number((line.valorUnitario / porEmbalagem).toFixed(10)),
    unidade,
    porEmbalagem,
    isCounted: told !== undefined,
    doubt: told === undefined ? doubtOf(line, unidade, { isSameUnit, isDear }) : null,
  };
}

/** M2 and M3 are no metres. */
function unitOfNew({ unidade }: ItemNotaEntrada): string {
  if (isUnit(unidade, 'kg')) return 'kg';
  return isUnit(unidade, 'm') && !/\d/.test(unidade) ? 'm' : 'un';
}

/** Many suppliers repeat the number of packages beside the smaller unit, which tells nothing. */
function toldByNote(line: ItemNotaEntrada, unit: string): number | undefined {
  const { quantidade, valorUnitario, tributavel } = line;
  if (!tributavel?.quantidade || tributavel.quantidade === quantidade) return undefined;
  if (quantidade <= 0 || !isUnit(tributavel.unidade, unit)) return undefined;
  const porEmbalagem = tributavel.quantidade / quantidade;
  const known = knownCost(line);
  const isPiece =
    !known ||
    isGift(valorUnitario, known) ||
    timesApart(valorUnitario / porEmbalagem, known) <= timesApart(valorUnitario, known);
  return isPiece ? porEmbalagem : undefined;
}

/** It tells what the shop takes for one piece: eggs may be kept by the dozen, and beer by the box. */
function knownCost({ produtoExistente: product }: ItemNotaEntrada): number | undefined {
  if (!product) return undefined;
  const { custo, preco, custo_oculto } = product;
  return !custo_oculto && custo > 0 && custo < preco ? custo : preco;
}

function timesApart(one: number, other: number): number {
  return Math.max(one / other, other / one);
}

function doubtOf(
  line: ItemNotaEntrada,
  unit: string,
  { isSameUnit, isDear }: { isSameUnit: boolean; isDear: boolean },
): Arrival['doubt'] {
  if (!isSameUnit && isOddUnit(line, unit)) return 'unidade';
  return isDear ? 'custo' : null;
}

/** A can or a packet is mostly the piece that the shop sells. */
function isOddUnit(line: ItemNotaEntrada, unit: string): boolean {
  const { unidade, valorUnitario, produtoExistente } = line;
  const known = knownCost(line);
  if (known && timesApart(valorUnitario, known) < 2) return false;
  if (packages.has(nameOf(unidade))) return true;
  return Boolean(produtoExistente) && (measures.has(unit) || [...measures].some((measure) => isUnit(unidade, measure)));
}

function isUnit(written: string, unit: string): boolean {
  const name = nameOf(written);
  return name === unit || Boolean(spellings[unit]?.includes(name));
}

/** CX12 and "Cx." are boxes. */
function nameOf(written: string): string {
  return searchKey(written).replace(/[^a-z]/g, '');
}

/** How suppliers write the shop's units. */
const spellings: Record<string, string[]> = {
  un: ['und', 'uni', 'unid', 'unidade', 'unidades', 'pc', 'pca', 'peca', 'pecas'],
  kg: ['kgs', 'kilo', 'quilo'],
  l: ['litro', 'litros'],
  m: ['mt', 'mts', 'metro', 'metros'],
  cx: ['cxa', 'caixa'],
  pct: ['pacote'],
};
const measures = new Set(['kg', 'g', 'l', 'ml', 'm']);
const packages = new Set(
  'cx cxa caixa fd fdo fardo dz duzia dp disp display pack pk emb eng engradado ct cto cento mil milheiro grosa'.split(
    ' ',
  ),
);
