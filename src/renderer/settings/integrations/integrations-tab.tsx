import { useUserMenus } from '../../shell/use-user-menus.ts';
import { IfoodCard } from './ifood-card.tsx';
import { WhatsappCard } from './whatsapp-card.tsx';

export function IntegrationsTab() {
  const hasDelivery = useUserMenus().data?.menus.some((menu) => menu.trim().toLowerCase() === 'delivery');
  return (
    <div className="grid gap-4 lg:grid-cols-2">
      <WhatsappCard />
      {hasDelivery && <IfoodCard />}
    </div>
  );
}
