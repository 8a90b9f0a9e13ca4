import type { ReactNode } from 'react';
import { KitchenAutoPrinter } from '../../comandas/kitchen/kitchen-auto-printer.tsx';
import { DeliveryNotificationProvider } from '../live/delivery-notifications.tsx';
import { PreparoNotificationProvider } from '../live/preparo-notifications.tsx';
import { useComandasChannel } from '../live/use-comandas-channel.ts';

/** What goes on around every screen while someone is logged in. */
export function LoggedInServices({ children }: { children: ReactNode }) {
  useComandasChannel();
  return (
    <KitchenAutoPrinter>
      <DeliveryNotificationProvider>
        <PreparoNotificationProvider>{children}</PreparoNotificationProvider>
      </DeliveryNotificationProvider>
    </KitchenAutoPrinter>
  );
}
