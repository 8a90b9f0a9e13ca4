import {
  Banknote,
  CalendarClock,
  Coins,
  CreditCard,
  Diamond,
  Globe,
  Landmark,
  Layers,
  type LucideIcon,
  Wallet,
} from 'lucide-react';

/** The server names a payment method's icon by its class in an icon font, such as "fas fa-wallet". */
export function PaymentMethodIcon({ iconClass }: { iconClass: string | null | undefined }) {
  const glyph = /\bfa-([\w-]+)$/.exec(iconClass?.trim() ?? '')?.[1] ?? '';
  const Icon = icons.get(glyph) ?? Coins;
  return <Icon className="size-5" />;
}

const icons = new Map<string, LucideIcon>([
  ['money-bill-wave', Banknote],
  ['pix', Diamond],
  ['credit-card', CreditCard],
  ['calendar-alt', CalendarClock],
  ['wallet', Wallet],
  ['layer-group', Layers],
  ['university', Landmark],
  ['globe', Globe],
]);
