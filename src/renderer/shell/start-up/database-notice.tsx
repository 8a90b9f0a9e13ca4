import { useEffect } from 'react';
import { RECOVERY_NEWS } from '../../../ipc/host-bridge.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { toast } from '../ui/toast.ts';

const CHECK_MS = 10 * 60_000;

/** The day's sales without a connection, and what a synchronisation needs while it replaces everything. */
const ROOM_NEEDED_BYTES = 200 * 1024 * 1024;

/** Tells what is wrong with the local database before the next outage needs it. */
export function DatabaseNotice() {
  useEffect(() => {
    void tellRecovery().catch(() => undefined);
    const check = () => void tellFullDisk().catch(() => undefined);
    check();
    const timer = setInterval(check, CHECK_MS);
    return () => clearInterval(timer);
  }, []);
  return null;
}

async function tellRecovery(): Promise<void> {
  const news = await getDesktopBridge()?.getConfigLocal({ chave: RECOVERY_NEWS });
  if (!news) return;
  toast.lastingError('database-recovery', 'Os dados locais deste computador estavam danificados', news);
  await getDesktopBridge()?.setConfigLocal({ chave: RECOVERY_NEWS, valor: null });
}

async function tellFullDisk(): Promise<void> {
  const info = await getDesktopBridge()?.getLocalDbInfo();
  if (!info || info.freeBytes >= ROOM_NEEDED_BYTES) {
    toast.dismiss('full-disk');
    return;
  }
  toast.lastingError(
    'full-disk',
    'O disco deste computador está quase cheio',
    'Libere espaço: sem ele, o Tolvarin não pode guardar vendas quando a conexão cai.',
  );
}
