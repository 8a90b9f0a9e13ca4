import { formatCurrency, formatDecimal2 } from '../../data/money.ts';
import { newId } from '../../data/new-id.ts';
import { parseCommaDecimalText } from '../../data/numbers.ts';
import { formatWeight, isMeasuredProduct, isWeighedProduct } from '../../data/product-units.ts';
import { queryClient } from '../../data/query-client.ts';
import { SCANNER_PACE } from '../../shell/keys/paces.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { Article } from '../cart/cart-item-record.ts';
import { currentSale } from '../current-sale.ts';
import { stableWeight } from '../picker/read-scale-weight.ts';
import { typeWeight, weightMask } from '../picker/typed-weight.ts';
import { chargedPrice, unitPriceOf, withWeight } from '../ringing/article-price.ts';
import { forgetCode, isQueued, type QueuedCode, queueEntry } from './code-queue.ts';
import { inCounterTime, isDigitsOnly, lookUpCode } from './look-up-code.ts';
import { meantText } from './scanned-text.ts';
import { changeSearchBox, emptySearchBox, emptyTheBox, putBack, searchBox, tellSharedCode } from './search-box.ts';
import { rowsCoded, searchRowsQuery } from './search-rows.ts';

/** Who finishes what the search box begins. */
export interface Counter {
  /** Answers whether a line was added. */
  ringUp(article: Article, quantity: number): Promise<boolean>;
  /** Kilograms; null when the cashier gives up. `grams` are those that they have typed so far. */
  askWeight(article: Article, grams: string): Promise<number | null>;
}

/**
 * Enter without a highlighted row. Text and multiplier leave the box at once: the next scan may be arriving. `scanned` is the code
 * that a scanner has just typed.
 */
export function enterText(counter: Counter, scanned?: string | null): void {
  const box = searchBox.get();
  const meant = { text: meantText(box.text.trim(), scanned), multiplier: box.multiplier };
  const { text, multiplier } = withMultiplierApart(meant, scanned);
  const entry = { id: newId(), text, multiplier };
  if (text === '') {
    changeSearchBox({ text, listing: 'all', highlightedId: null });
    void tellWhenNothingIsSold();
    return;
  }
  emptyTheBox();
  const times = typedMultiplier(text);
  if (times === null) enterCode(entry, counter, toastReading);
  else if (times > 0 && times <= LARGEST_MULTIPLIER) changeSearchBox({ multiplier: times });
  else queueEntry(async () => refuse(entry, 'unknown'));
}

/** After "*2" the scan may come without an Enter in between. */
function withMultiplierApart(entry: Entry, scanned?: string | null): Entry {
  if (!scanned || !entry.text.endsWith(scanned)) return entry;
  const multiplier = unenteredMultiplier(entry.text.slice(0, -scanned.length));
  return multiplier ? { text: scanned, multiplier } : entry;
}

function unenteredMultiplier(text: string): number | null {
  const times = typedMultiplier(text) ?? 0;
  return times > 0 && times <= LARGEST_MULTIPLIER ? times : null;
}

function typedMultiplier(text: string): number | null {
  return /^\*\d+(,\d{1,3})?$/.test(text) ? parseCommaDecimalText(text.slice(1)) : null;
}

/** Until its turn it may turn out to be the weight of the article before it. */
function enterCode(entry: QueuedCode, counter: Counter, announce: Announce): void {
  waiting.push(entry);
  queueEntry(async () => {
    if (waiting[0] !== entry) return;
    waiting.shift();
    return ringUpCode(entry, counter, announce);
  }, entry);
}

/** A code that never stood in the box; the cashier, who saw nothing of it, is told what it added. */
export function enterScannedCode(code: string, counter: Counter): void {
  const { multiplier } = searchBox.get();
  changeSearchBox({ multiplier: 1 });
  enterKeptCode({ id: newId(), text: code, multiplier }, counter);
}

/** One that waited when the page was loaded anew, or when its sale was given up by mistake. */
export function enterKeptCode(code: QueuedCode, counter: Counter): void {
  const { article } = code;
  if (article) queueEntry(() => ringUpArticle(article, code, counter, toastAdded), code);
  else enterCode(code, counter, toastAdded);
}

/** The row leaves the list at once: the scale takes most of a second, in which a second Enter would weigh the goods again. */
export function chooseRow(row: Article, counter: Counter): void {
  const box = searchBox.get();
  const multiplier = unenteredMultiplier(box.text) ?? box.multiplier;
  searchBox.set(emptySearchBox);
  const entry = { id: newId(), text: row.nome, multiplier, article: row };
  queueEntry(() => ringUpArticle(row, entry, counter, toastReading), entry);
}

const LARGEST_MULTIPLIER = 99_999;
const NOT_FOUND = 'Produto não encontrado';

type Entry = Pick<QueuedCode, 'text' | 'multiplier'>;

/** Not yet looked up. */
const waiting: QueuedCode[] = [];

type Announce = (added: Article, isFromScale: boolean) => void;

async function ringUpCode(entry: QueuedCode, counter: Counter, announce: Announce): Promise<boolean> {
  const found = isQueued(entry) && (await lookUpCode(entry.text));
  if (!found || !isQueued(entry)) return true;
  if (typeof found === 'object') return ringUpArticle(found, entry, counter, announce);

  const isCode = isDigitsOnly(entry.text);
  const rows = isCode && found === 'failed' ? [] : await matchesOf(entry.text);
  const coded = rowsCoded(rows, entry.text);
  const isFound = (isCode ? coded : rows).length > 0;
  if (isFound && putBack(entry, { selected: isCode, listing: isCode ? 'code' : 'entered' })) return false;
  if (coded.length < 2) return refuse(entry, found);
  tellSharedCode(entry.text);
  return false;
}

async function ringUpArticle(article: Article, entry: QueuedCode, counter: Counter, announce: Announce) {
  if (!isQueued(entry)) return true;
  if (!isWeighedProduct(article)) {
    if (!Number.isInteger(entry.multiplier) && !isMeasuredProduct(article)) return refuseFraction(article, entry);
    const isAdded = await counter.ringUp(article, (article.quantidade_final || 1) * entry.multiplier);
    if (isAdded) announce(article, false);
    return isAdded;
  }
  const read = article.peso_kg_final ? null : await stableWeight();
  const weight = article.peso_kg_final || read || (await typedWeight(article, counter));
  if (!weight) return false;
  if (!isQueued(entry)) return true;
  const weighed = article.peso_kg_final ? article : withWeight(article, weight);
  const isAdded = await counter.ringUp(weighed, 1);
  if (isAdded) announce(weighed, read !== null);
  return isAdded;
}

/** On a slow line the cashier has typed the weight before anything asks for it. A barcode is longer. */
async function typedWeight(article: Article, counter: Counter): Promise<number | null> {
  await whenNoScanArrives();
  const [next] = waiting;
  const typed = next && isTypedWeight(next) && Number(weightMask(typeWeight('', next.text)));
  if (typed) {
    waiting.shift();
    forgetCode(next);
    return typed;
  }
  const box = searchBox.get();
  const isBegun = !next && isTypedWeight(box);
  if (isBegun) searchBox.set(emptySearchBox);
  return counter.askWeight(article, isBegun ? box.text : '');
}

/** The first digits of a code look like a weight. */
async function whenNoScanArrives(): Promise<void> {
  let text = '';
  while (text !== searchBox.get().text) {
    text = searchBox.get().text;
    await new Promise((resume) => setTimeout(resume, SCANNER_PACE));
  }
}

function isTypedWeight({ text, multiplier }: Entry): boolean {
  return multiplier === 1 && /^(\d{1,5}|\d{0,2}[.,]\d{0,3})$/.test(text);
}

/** The list of everything, which is asked for without a term, would stay away without a word. */
async function tellWhenNothingIsSold(): Promise<void> {
  const found = await queryClient.fetchQuery(searchRowsQuery('')).catch(() => null);
  const isStillAsked = searchBox.get().listing === 'all';
  if (isStillAsked && found?.rows.length === 0) toast.recurringError(NOT_FOUND, 'Nenhum produto cadastrado.');
}

async function matchesOf(text: string): Promise<readonly Article[]> {
  const found = await inCounterTime(queryClient.fetchQuery(searchRowsQuery(text))).catch(() => null);
  return found?.rows ?? [];
}

function refuse(entry: Entry, reason: 'unknown' | 'failed'): false {
  putBack(entry, { selected: true });
  if (reason === 'failed') tellFailed(entry.text);
  else toast.error(NOT_FOUND, `${entry.text} — Código inválido ou não cadastrado.`);
  return false;
}

function refuseFraction({ nome }: Article, { text }: Entry): false {
  putBack({ text, multiplier: 1 }, { selected: true });
  toast.error('Quantidade inválida', `${nome} só se vende em unidades inteiras.`);
  return false;
}

/** The goods are in the bag by then: one notice names them all until it is closed. */
function tellFailed(code: string): void {
  failedCodes = toast.isShown(FAILED_TOAST) ? [...failedCodes, code] : [code];
  const [title, codes] =
    failedCodes.length === 1
      ? ['Não foi possível consultar o código.', 'Código']
      : [`Não foi possível consultar ${failedCodes.length} códigos.`, 'Códigos'];
  toast.lastingError(FAILED_TOAST, title, `${codes}: ${failedCodes.join(', ')}`);
}

const FAILED_TOAST = 'failed-codes';
let failedCodes: readonly string[] = [];

function toastReading({ peso_kg_final = 0, quantidade_final, preco_final }: Article, isFromScale: boolean): void {
  const amount = `R$ ${formatDecimal2(preco_final)}`;
  if (isFromScale) toast.success('Peso lido da balança', `${peso_kg_final.toFixed(3)} kg — ${amount}`);
  else if (quantidade_final) toast.success('Quantidade lida da balança', `${quantidade_final} un — ${amount}`);
}

function toastAdded(article: Article): void {
  if (isWeighedProduct(article)) {
    const weight = formatWeight(article.peso_kg_final ?? 0, article);
    const amount = formatCurrency(chargedPrice(article));
    toast.brief('Produto por peso adicionado!', `${article.nome} - ${weight} - ${amount}`);
  } else {
    const price = formatCurrency(unitPriceOf(article, currentSale.get().modalidade));
    toast.brief('Produto adicionado!', `${article.nome} - ${price}`);
  }
}
