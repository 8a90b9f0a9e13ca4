import { ChevronDown } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { classes } from '../shell/ui/classes.ts';
import { pressableRowClasses } from '../shell/ui/tables/row-keys.ts';

interface FoldSectionProps {
  icon?: ReactNode;
  title: string;
  description?: string;
  /** What its lines come to, seen also while it is folded. */
  amount: ReactNode;
  /** With `onToggle`: the screen decides what is open. Otherwise it begins folded. */
  isOpen?: boolean;
  onToggle?: () => void;
  /** A card on a page; inside a dialog a well. */
  isCard?: boolean;
  children: ReactNode;
}

/** Lines behind their sum. */
export function FoldSection({
  icon,
  title,
  description,
  amount,
  isOpen,
  onToggle,
  isCard = false,
  children,
}: FoldSectionProps) {
  const [isUnfolded, setUnfolded] = useState(false);
  const showsLines = isOpen ?? isUnfolded;
  return (
    <section className={classes('overflow-clip rounded-card', isCard ? 'bg-surface shadow-card' : 'bg-canvas')}>
      <button
        type="button"
        aria-expanded={showsLines}
        onClick={onToggle ?? (() => setUnfolded(!showsLines))}
        className={classes(pressableRowClasses, 'px-4')}
      >
        {icon && <span className="shrink-0 text-ink-muted [&>svg]:size-5">{icon}</span>}
        <span className="min-w-0 flex-1">
          <span className="block font-semibold">{title}</span>
          {description && <span className="block text-xs text-ink-muted">{description}</span>}
        </span>
        <span className="money text-base font-semibold">{amount}</span>
        <ChevronDown className={classes('size-4 shrink-0 text-edge', showsLines && 'rotate-180')} />
      </button>
      {showsLines && <div className="px-4 pb-4">{children}</div>}
    </section>
  );
}
