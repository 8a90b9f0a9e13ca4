import { getStoredUser } from '../data/session/session.ts';
import { toast } from '../shell/ui/toast.ts';
import { currentSale, resetSale } from './current-sale.ts';
import { emptySale, type SaleInProgress } from './sale-in-progress.ts';
import { queuedCodes, queueKeptCode } from './search/code-queue.ts';
import { type PdvRascunho, RASCUNHO_KEYS } from './unfinished-sale-record.ts';

/**
 * Puts the company's unfinished sale on the counter, with the codes that still waited for their product, and stores every change
 * until the answered function is called.
 */
export function keepUnfinishedSale(companyId: string): () => void {
  const key = storageKey(companyId);
  const userId = getStoredUser()?.id ?? null;
  const stored = read(key);
  currentSale.set(stored ? restored(stored) : emptySale);

  /** Another tab may have put its own sale there meanwhile. */
  let ownId = stored?.offlineId;
  function isPlaceOurs() {
    const present = read(key);
    return !present || present.offlineId === ownId;
  }
  function keep() {
    const sale = currentSale.get();
    const codes = queuedCodes.get();
    if (sale.items.length > 0 || (codes.length > 0 && isPlaceOurs())) write(key, sale, codes, userId);
    else if (isPlaceOurs()) localStorage.removeItem(key);
    ownId = sale.offlineId;
  }
  const ends = [currentSale.subscribe(keep), queuedCodes.subscribe(keep)];
  if (stored) ringUpWaiting(stored);

  function followOtherTabs({ key: changed, newValue }: StorageEvent) {
    if (changed !== key) return;
    const other = parse(newValue);
    if (!other?.isSold || other.offlineId !== currentSale.get().offlineId) return;
    resetSale();
    toast.info('Venda já registrada', 'Ela foi concluída em outra aba deste navegador.');
  }
  window.addEventListener('storage', followOtherTabs);
  return () => {
    for (const end of ends) end();
    window.removeEventListener('storage', followOtherTabs);
  };
}

/** For a sale that was saved; another that has taken its place stays. */
export function dropUnfinishedSale(companyId: string, offlineId: string): void {
  const key = storageKey(companyId);
  const stored = read(key);
  if (stored?.offlineId !== offlineId) return;
  store(key, { ...stored, isSold: true });
  localStorage.removeItem(key);
}

/** A sale that may be paid already takes no more lines: what waited then was the next customer's, or has to be scanned again. */
function ringUpWaiting({ codes = [], pixCharge, unansweredCentavos }: PdvRascunho): void {
  // Whoever only visited another screen finds some still waiting for their turn.
  const alive = new Set(queuedCodes.get().map(({ id }) => id));
  const lost = codes.filter(({ id }) => !alive.has(id));
  if (!pixCharge && unansweredCentavos == null) for (const code of lost) queueKeptCode(code);
  else if (lost.length > 0) {
    const texts = lost.map(({ text }) => text).join(', ');
    toast.lastingError('unsold-codes', 'Produtos não lançados', `Leia de novo depois deste pagamento: ${texts}`);
  }
}

function storageKey(companyId: string): string {
  return `${RASCUNHO_KEYS}${companyId || 'sem_empresa'}`;
}

function restored({ userId, isSold, codes, ...sale }: PdvRascunho): SaleInProgress {
  return { ...emptySale, ...sale, isRestored: sale.items.length > 0 };
}

function read(key: string): PdvRascunho | null {
  const stored = parse(localStorage.getItem(key));
  if (!Array.isArray(stored?.items) || !stored.items.every(({ product }) => product)) return null;
  return stored.items.length > 0 || stored.codes?.length ? stored : null;
}

function parse(text: string | null): PdvRascunho | null {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}

function write(
  key: string,
  { received, paymentMethod, isRestored, ...sale }: SaleInProgress,
  codes: PdvRascunho['codes'],
  userId: string | null,
) {
  store(key, { ...sale, codes, userId });
}

function store(key: string, sale: PdvRascunho): void {
  try {
    localStorage.setItem(key, JSON.stringify(sale));
  } catch {
    // A full storage must not stop the sale.
  }
}
