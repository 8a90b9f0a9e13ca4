import { currentSale } from './current-sale.ts';
import { emptySale, type SaleInProgress } from './sale-in-progress.ts';

/** The sale in progress as the browser keeps it, one for each company. */
type PdvRascunho = Omit<SaleInProgress, 'received' | 'paymentMethod' | 'isRestored'>;

/** Puts the company's unfinished sale on the counter, and stores every change until the answered function is called. */
export function keepUnfinishedSale(companyId: string): () => void {
  const key = storageKey(companyId);
  const stored = read(key);
  currentSale.set(stored ? { ...emptySale, ...stored, isRestored: true } : emptySale);
  return currentSale.subscribe(() => write(key, currentSale.get()));
}

/** For a sale that was saved; another that has taken its place stays. */
export function dropUnfinishedSale(companyId: string, offlineId: string): void {
  const key = storageKey(companyId);
  if (read(key)?.offlineId === offlineId) localStorage.removeItem(key);
}

function storageKey(companyId: string): string {
  return `posRascunhoAtual:${companyId || 'sem_empresa'}`;
}

function read(key: string): PdvRascunho | null {
  try {
    const stored: PdvRascunho | null = JSON.parse(localStorage.getItem(key) ?? 'null');
    return stored?.items.length && stored.items.every(({ product }) => product) ? stored : null;
  } catch {
    localStorage.removeItem(key);
    return null;
  }
}

function write(key: string, { received, paymentMethod, isRestored, ...rascunho }: SaleInProgress): void {
  try {
    if (rascunho.items.length > 0) localStorage.setItem(key, JSON.stringify(rascunho));
    else localStorage.removeItem(key);
  } catch {
    // A full storage must not stop the sale.
  }
}
