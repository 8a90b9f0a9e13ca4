import { getStoredUser } from '../data/session/session.ts';
import { toast } from '../shell/ui/toast.ts';
import { currentSale, resetSale } from './current-sale.ts';
import { emptySale, type SaleInProgress } from './sale-in-progress.ts';
import { type PdvRascunho, RASCUNHO_KEYS } from './unfinished-sale-record.ts';

/** Puts the company's unfinished sale on the counter, and stores every change until the answered function is called. */
export function keepUnfinishedSale(companyId: string): () => void {
  const key = storageKey(companyId);
  const userId = getStoredUser()?.id ?? null;
  const stored = read(key);
  currentSale.set(stored ? restored(stored) : emptySale);

  /** Another tab may have put its own sale there meanwhile. */
  let ownId = stored?.offlineId;
  const endStoring = currentSale.subscribe(() => {
    const sale = currentSale.get();
    if (sale.items.length > 0) write(key, sale, userId);
    else if (read(key)?.offlineId === ownId) localStorage.removeItem(key);
    ownId = sale.offlineId;
  });

  function followOtherTabs({ key: changed, newValue }: StorageEvent) {
    if (changed !== key) return;
    const other = parse(newValue);
    if (!other?.isSold || other.offlineId !== currentSale.get().offlineId) return;
    resetSale();
    toast.info('Venda já registrada', 'Ela foi concluída em outra aba deste navegador.');
  }
  window.addEventListener('storage', followOtherTabs);
  return () => {
    endStoring();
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

function storageKey(companyId: string): string {
  return `${RASCUNHO_KEYS}${companyId || 'sem_empresa'}`;
}

function restored({ userId, isSold, ...sale }: PdvRascunho): SaleInProgress {
  return { ...emptySale, ...sale, isRestored: true };
}

function read(key: string): PdvRascunho | null {
  const stored = parse(localStorage.getItem(key));
  const items = Array.isArray(stored?.items) ? stored.items : [];
  return items.length > 0 && items.every(({ product }) => product) ? stored : null;
}

function parse(text: string | null): PdvRascunho | null {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}

function write(key: string, { received, paymentMethod, isRestored, ...sale }: SaleInProgress, userId: string | null) {
  store(key, { ...sale, userId });
}

function store(key: string, sale: PdvRascunho): void {
  try {
    localStorage.setItem(key, JSON.stringify(sale));
  } catch {
    // A full storage must not stop the sale.
  }
}
