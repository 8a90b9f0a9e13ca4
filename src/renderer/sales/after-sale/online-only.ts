import { isOfflineMode } from '../../data/offline-mode.ts';
import { toast } from '../../shell/ui/toast.ts';

export type OnlineDeed = 'cancelar vendas' | 'cancelar itens da venda' | 'trocar itens da venda';

/** True without a connection; the user has been told by then. */
export function refusedOffline(deed: OnlineDeed): boolean {
  if (!isOfflineMode()) return false;
  toast.error('Acao indisponivel offline', `Conecte ao servidor para ${deed}.`);
  return true;
}
