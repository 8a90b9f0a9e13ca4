import { useEffect } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { lastWarmUpKey, readConfigLocal } from '../../data/sync/sync-markers.ts';
import { instantOf } from '../../data/time-order.ts';
import { formatTimeHHmm } from '../../printing/receipt-dates.ts';
import { toast } from '../ui/toast.ts';

const CHECK_MS = 60_000;
const CHECKS_AFTER_CLOSING = 10;
const TOLERANCE_MS = 60 * 60_000;
const TOAST = 'wrong-clock';

/** Tells of a clock that fell back, as after a power cut: no certificate is valid then, and what is sold gets a false date. */
export function ClockNotice() {
  useEffect(() => {
    let checksToWait = 0;
    async function check() {
      if (!(await isClockBehind())) {
        checksToWait = 0;
        toast.dismiss(TOAST);
      } else if (toast.isShown(TOAST) || checksToWait === 0) {
        checksToWait = CHECKS_AFTER_CLOSING;
        tellWrongClock();
      } else {
        checksToWait--;
      }
    }
    const checkQuietly = () => void check().catch(() => undefined);
    checkQuietly();
    const timer = setInterval(checkQuietly, CHECK_MS);
    return () => {
      clearInterval(timer);
      toast.dismiss(TOAST);
    };
  }, []);
  return null;
}

/** By the company's last synchronisation, which can't lie ahead. */
async function isClockBehind(): Promise<boolean> {
  const lastSync = await readConfigLocal(lastWarmUpKey(getCompanyId()));
  return instantOf(lastSync) > Date.now() + TOLERANCE_MS;
}

function tellWrongClock(): void {
  const now = new Date();
  toast.lastingError(
    TOAST,
    'O relógio deste computador está errado',
    `Ele marca ${formatDateBR(now)} ${formatTimeHHmm(now)}. Acerte a data e a hora do Windows: até lá o Tolvarin pode não se conectar, e vendas e vencimentos ficam com a data errada.`,
  );
}
