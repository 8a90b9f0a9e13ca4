import { isOfflineMode } from '../data/offline-mode.ts';
import { toast } from './ui/toast.ts';

/** True without a connection; the user has been told by then. `deed` begins the sentence: "Cancelar orçamento". */
export function refusedWithoutServer(deed: string): boolean {
  if (!isOfflineMode()) return false;
  toast.error('Ação indisponível offline', `${deed} exige conexão com a internet.`);
  return true;
}
