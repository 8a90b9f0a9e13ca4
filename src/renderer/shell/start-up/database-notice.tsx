import { useEffect } from 'react';
import { RECOVERY_NEWS } from '../../../ipc/host-bridge.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { toast } from '../ui/toast.ts';

/** Tells what became of a damaged local database before the next outage needs it. */
export function DatabaseNotice() {
  useEffect(() => {
    void tellRecovery().catch(() => undefined);
  }, []);
  return null;
}

async function tellRecovery(): Promise<void> {
  const news = await getDesktopBridge()?.getConfigLocal({ chave: RECOVERY_NEWS });
  if (!news) return;
  toast.lastingError('database-recovery', 'Os dados locais deste computador estavam danificados', news);
  await getDesktopBridge()?.setConfigLocal({ chave: RECOVERY_NEWS, valor: null });
}
