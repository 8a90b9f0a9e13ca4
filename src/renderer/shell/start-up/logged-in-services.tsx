import { type ReactNode, useEffect } from 'react';
import { KitchenAutoPrinter } from '../../comandas/kitchen/kitchen-auto-printer.tsx';
import { sendSaleLinks } from '../../sale/billing/sale-links.ts';
import { DeliveryNotificationProvider } from '../live/delivery-notifications.tsx';
import { PreparoNotificationProvider } from '../live/preparo-notifications.tsx';
import { useComandasChannel } from '../live/use-comandas-channel.ts';
import { useCompanyId } from '../use-company-id.ts';
import { ExpiredLoginDialog } from './expired-login-dialog.tsx';

/** What goes on around every screen while someone is logged in. */
export function LoggedInServices({ children }: { children: ReactNode }) {
  const companyId = useCompanyId();
  useComandasChannel();
  useEffect(() => void sendSaleLinks(), [companyId]);
  return (
    <KitchenAutoPrinter>
      <DeliveryNotificationProvider>
        <PreparoNotificationProvider>{children}</PreparoNotificationProvider>
        <ExpiredLoginDialog />
      </DeliveryNotificationProvider>
    </KitchenAutoPrinter>
  );
}
