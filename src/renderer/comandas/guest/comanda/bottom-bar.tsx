import { BookOpen, type LucideIcon, ReceiptText, ShoppingBag } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { CountMark } from '../count-mark.tsx';
import { cartCount, cartTotalCentavos, type PublicCart } from '../public-cart.ts';

export type GuestTab = 'minha-comanda' | 'cardapio';

interface BottomBarProps {
  tab: GuestTab;
  onTabChange: (tab: GuestTab) => void;
  cart: PublicCart;
  onOpenOrder: () => void;
}

export function BottomBar({ tab, onTabChange, cart, onOpenOrder }: BottomBarProps) {
  const count = cartCount(cart);
  const total = formatCentavos(cartTotalCentavos(cart));
  const opening = (target: GuestTab) => ({ isActive: tab === target, onClick: () => onTabChange(target) });
  return (
    <nav className="flex h-nav shrink-0 items-center border-t border-line bg-surface px-2">
      <TabButton icon={ReceiptText} label="Minha Comanda" {...opening('minha-comanda')} />
      <TabButton icon={BookOpen} label="Cardápio" count={count} {...opening('cardapio')} />
      {count > 0 && (
        <Button
          variant="primary"
          size="lg"
          icon={<ShoppingBag className="max-[400px]:hidden" />}
          aria-label={`Ver pedido: ${count} · ${total}`}
          className="money mx-2 px-3"
          onClick={onOpenOrder}
        >
          {count} · {total}
        </Button>
      )}
    </nav>
  );
}

interface TabButtonProps {
  icon: LucideIcon;
  label: string;
  count?: number;
  isActive: boolean;
  onClick: () => void;
}

function TabButton({ icon: Icon, label, count = 0, isActive, onClick }: TabButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      aria-current={isActive && 'page'}
      onClick={onClick}
      className={classes(
        'flex h-16 flex-auto flex-col items-center justify-center gap-1 rounded-control text-2xs font-medium whitespace-nowrap',
        isActive ? 'text-accent' : 'text-ink-muted',
      )}
    >
      <span
        className={classes(
          'relative flex h-8 w-14 items-center justify-center rounded-full',
          isActive && 'bg-accent-soft',
        )}
      >
        <Icon className="size-5" />
        <CountMark count={count} />
      </span>
      {label}
    </button>
  );
}
