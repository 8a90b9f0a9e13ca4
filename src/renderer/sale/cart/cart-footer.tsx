import { ArrowLeftRight, ArrowRight } from 'lucide-react';
import { type MouseEvent, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { fitRow } from '../../shell/page/fit-row.ts';
import { useSidebarCollapsed } from '../../shell/sidebar/sidebar-collapsed.ts';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { IconButton } from '../../shell/ui/icon-button.tsx';

interface CartFooterProps {
  /** In reais, after the general discount. */
  total: number;
  /** In reais. Given in a payment that was left, it would otherwise lower the total unseen. */
  generalDiscount: number;
  hasLines: boolean;
  onCancel: () => void;
  onFinalize: () => void;
}

const INVERTED_KEY = 'pdv_footer_invertido';

export function CartFooter({ total, generalDiscount, hasLines, onCancel, onFinalize }: CartFooterProps) {
  const [isInverted, setInverted] = useState(() => localStorage.getItem(INVERTED_KEY) === '1');
  const isMenuFolded = useSidebarCollapsed();

  function flip() {
    setInverted(!isInverted);
    localStorage.setItem(INVERTED_KEY, isInverted ? '0' : '1');
  }

  return (
    <footer
      ref={fitRow}
      className={classes(
        'flex shrink-0 gap-2 border-t border-line bg-surface px-3 max-md:flex-col max-md:pt-2 max-md:pb-3 md:h-foot md:items-center md:pr-4 md:@3xl:gap-4',
        isMenuFolded && 'md:pl-10',
      )}
    >
      <div className={classes('flex flex-1 items-center gap-2 md:@3xl:gap-4', isInverted && 'flex-row-reverse')}>
        <IconButton
          label="Trocar posição do total e cancelar"
          data-gives-way={2}
          className="data-tight:hidden"
          onMouseDown={keepFocus}
          onClick={flip}
        >
          <ArrowLeftRight />
        </IconButton>
        <div className={classes('flex-1', isInverted && 'text-right')}>
          <p className="text-xs text-ink-muted md:text-sm">
            Total da Venda
            {generalDiscount > 0 && <span className="money"> · Desconto: {formatCurrency(generalDiscount)}</span>}
          </p>
          <output
            aria-label="Total da Venda"
            data-gives-way={1}
            className="money block @max-3xl:text-2xl @max-3xl:leading-7 @max-3xl:font-semibold @max-3xl:data-tight:text-lg @3xl:text-total @3xl:data-tight:text-3xl"
          >
            {formatCurrency(total)}
          </output>
        </div>
        {hasLines && (
          <Button className="md:h-12 md:px-5 md:text-base" onMouseDown={keepFocus} onClick={onCancel}>
            Cancelar
          </Button>
        )}
      </div>
      <button
        type="button"
        disabled={!hasLines}
        onMouseDown={keepFocus}
        onClick={onFinalize}
        className="group flex h-14 shrink-0 items-center justify-center gap-3 rounded-card bg-accent px-4 text-xl font-semibold text-white transition-colors hover:bg-accent-strong disabled:bg-sunken disabled:text-ink-faint md:h-16 @3xl:w-59"
      >
        Pagamento <ArrowRight className="size-6 shrink-0" />
        <kbd className="rounded-badge bg-accent-strong px-2 py-0.5 font-sans text-sm transition-colors group-disabled:bg-line pointer-coarse:hidden @max-3xl:hidden">
          F2
        </kbd>
      </button>
    </footer>
  );
}

/** The search box keeps it: the Enter of the next scan must not press the button that was clicked last. */
function keepFocus(event: MouseEvent) {
  event.preventDefault();
}
