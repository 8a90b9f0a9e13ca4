import { type ReactNode, useEffect } from 'react';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { getToken } from '../../data/session/session.ts';
import { useCompanyId } from '../../shell/use-company-id.ts';

/** In the desktop edition the kitchen's tickets come out by themselves, whatever screen is open. */
export function KitchenAutoPrinter({ children }: { children: ReactNode }) {
  const companyId = useCompanyId();
  const isLoggedInStation = Boolean(getDesktopBridge() && getToken());

  useEffect(() => {
    if (!isLoggedInStation || !companyId) return;
    // Browsers and phones never load the printing.
    const started = import('./automatic/ticket-watch.ts').then(({ watchForTickets }) => watchForTickets());
    return () => void started.then((stop) => stop());
  }, [isLoggedInStation, companyId]);

  return children;
}
