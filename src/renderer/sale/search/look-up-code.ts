import { isAxiosError } from 'axios';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { isNetworkFailure, isServerRefusal } from '../../data/network-failure.ts';
import { lookUpStoredBarcode } from '../../data/offline/produtos/barcode-lookup.ts';
import { stationPatienceMs } from '../../data/request-limits.ts';
import { getCompanyId, getToken } from '../../data/session/session.ts';
import { isTokenError } from '../../data/session/token-errors.ts';
import { withinTime } from '../../data/time-limit.ts';
import { normalizeProduto, type Produto, type ProdutoRecebido } from '../../products/produto-record.ts';
import { buscarProdutoPorCodigoBarras } from '../../products/produtos.ts';

/**
 * `failed` says nothing about the code: the server gave no answer. A code that meets the end of the login is looked up again in the
 * next one, which begins over the counter.
 */
export async function lookUpCode(code: string): Promise<Produto | 'unknown' | 'failed'> {
  const token = getToken();
  const askedAt = Date.now();
  try {
    const found = await buscarProdutoPorCodigoBarras(code, stationPatienceMs() ?? PATIENCE_MS);
    outage = null;
    return found ?? 'unknown';
  } catch (error) {
    if (isAxiosError(error) && error.response?.status === 404) {
      outage = null;
      return 'unknown';
    }
    if (isAxiosError(error) && isTokenError(error.response?.data?.erro)) {
      while (['', token].includes(getToken())) await new Promise((resume) => setTimeout(resume, LOGIN_CHECK_MS));
      return lookUpCode(code);
    }
    if (getDesktopBridge()) return (!isServerRefusal(error) && (await storedProduct(code))) || 'failed';
    if (!isLineAway(error) || hasLastedLong(askedAt)) return 'failed';
    await new Promise((resume) => setTimeout(resume, PAUSE_MS));
    return lookUpCode(code);
  }
}

/** Since when the line has been away, and when it was last seen so. */
let outage: { since: number; seenAt: number } | null = null;

/** Codes that come later must not wait for the same line again: the payment waits for them. */
function hasLastedLong(askedAt: number): boolean {
  const since = outage && askedAt - outage.seenAt < PATIENCE_MS ? outage.since : askedAt;
  outage = { since, seenAt: Date.now() };
  return outage.seenAt - outage.since >= PATIENCE_MS;
}

/** No answer, or that of a gateway whose server is away. */
function isLineAway(error: unknown): boolean {
  return isNetworkFailure(error) || (isAxiosError(error) && [502, 503, 504].includes(error.response?.status ?? 0));
}

/** For whatever else is asked of the server while further scans and the payment wait. */
export function inCounterTime<Answer>(answer: Promise<Answer>, patienceMs = PATIENCE_MS): Promise<Answer> {
  return withinTime(answer, patienceMs);
}

export function isDigitsOnly(text: string): boolean {
  return /^\d+$/.test(text);
}

const LOGIN_CHECK_MS = 200;
const PAUSE_MS = 500;
const PATIENCE_MS = 8000;

async function storedProduct(code: string): Promise<Produto | null> {
  const bridge = getDesktopBridge();
  const companyId = getCompanyId();
  const stored = bridge && companyId && (await lookUpStoredBarcode(bridge, companyId, code).catch(() => null));
  return stored ? normalizeProduto(stored as ProdutoRecebido) : null;
}
