/*
 * Lays out the sheet in which a product is looked at and put into the bag: photo, texts, option
 * groups and note scroll, while the bar with quantity and total stays below them. It keeps no
 * order data; values come in as props and changes go back through callbacks. Its one piece of
 * state is whether it is closing, which delays the owner's onFechar until the sheet has moved
 * away. A pull with the finger skips that delay.
 */
import { Minus, Plus, X } from 'lucide-react';
import { type ReactNode, type RefObject, useEffect, useEffectEvent, useId, useRef, useState } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { StorefrontDialogFrame } from '../kit/storefront-dialog-frame.tsx';
import { LayerBody, LayerTitle } from '../kit/storefront-layer.tsx';
import { useImageFallback } from '../kit/use-image-fallback.ts';
import { useSwipeDown } from './use-swipe-down.ts';

interface ProductSheetProps {
  nome: string;
  descricao: string | null;
  urlImagem: string | null;
  precoTexto: ReactNode;
  selo?: string;
  quantidade: number;
  observacoes: string;
  /**
   * Already multiplied by the quantity. The add button shows it only above 0.
   */
  totalCentavos: number;
  /** What still has to be chosen. */
  pendencia?: string;
  /**
   * Lets the owner scroll the content, as the detail sheet does to reach a missing group. Without
   * it the sheet uses a ref of its own.
   */
  scrollRef?: RefObject<HTMLDivElement | null>;
  /**
   * Has to unmount the sheet: once closing has begun, nothing here brings it back into view.
   */
  onFechar: () => void;
  onQuantidade: (quantidade: number) => void;
  onObservacoes: (observacoes: string) => void;
  /**
   * Is called even while pendencia is set, so the owner must check for missing choices itself.
   */
  onAdicionar: () => void;
  children?: ReactNode;
}

/**
 * Matches the duration-160 classes on the overlay and the dialog. Change them together, or the
 * sheet vanishes in mid-movement or lingers after it.
 */
const CLOSING_MS = 160;
const LONGEST_NOTE = 140;

/** A product or a combo on its way into the bag: from the bottom of a phone's screen, elsewhere in the middle. */
export function ProductSheet({ onFechar, scrollRef, children, ...props }: ProductSheetProps) {
  const { nome, descricao, urlImagem, precoTexto, selo } = props;
  // The frame and the X button both go through close, which only starts the movement; onFechar
  // follows 160 ms later. PulledContent is given onFechar itself, because the finger has by then
  // already drawn the sheet down.
  const [isClosing, close] = useClosing(onFechar);
  return (
    <StorefrontDialogFrame
      open
      onFechar={close}
      overlayClassName={classes('transition-colors duration-160', isClosing ? 'bg-ink/15' : 'bg-ink/45')}
      className={classes(
        'relative max-h-[94dvh] transition-[transform,translate,opacity] duration-160 sm:max-h-[88dvh] sm:max-w-130',
        isClosing && 'translate-y-15 opacity-90',
      )}
    >
      <IconButton
        label="Fechar"
        className="absolute top-3 right-3 z-20 rounded-full bg-surface text-ink shadow-card"
        onClick={close}
      >
        <X />
      </IconButton>
      <PulledContent scrollRef={scrollRef} onClose={onFechar}>
        <Photo url={urlImagem} />
        <div className="flex flex-col items-start gap-1.5 px-4 pt-4">
          {selo && (
            <span className="rounded-badge bg-(--delivery-primary-soft) px-2 py-0.5 text-xs font-semibold text-(--delivery-primary)">
              {selo}
            </span>
          )}
          <LayerTitle className="pr-12 text-lg font-semibold wrap-anywhere">{nome}</LayerTitle>
          {descricao && <p className="text-ink-muted wrap-anywhere">{descricao}</p>}
          <div className="text-base">{precoTexto}</div>
        </div>
        {children}
        <Note value={props.observacoes} onValueChange={props.onObservacoes} />
      </PulledContent>
      <AddBar {...props} />
    </StorefrontDialogFrame>
  );
}

/** The sheet is seen to go before it is gone. */
function useClosing(onClosed: () => void) {
  const [isClosing, setClosing] = useState(false);
  // Calls the newest onClosed without making it a dependency of the effect. Owners may pass a new
  // function on each render, and as a dependency that would restart the timer every time.
  const finish = useEffectEvent(onClosed);
  useEffect(() => {
    if (!isClosing) return;
    const timer = setTimeout(() => finish(), CLOSING_MS);
    // If the sheet is unmounted before the 160 ms are over, the timer is dropped and onClosed
    // isn't called a second time for a sheet that has gone.
    return () => clearTimeout(timer);
  }, [isClosing]);
  // Closing again while it is under way sets true over true, so the running timer isn't started
  // over.
  return [isClosing, () => setClosing(true)] as const;
}

interface PulledContentProps extends Pick<ProductSheetProps, 'scrollRef' | 'children'> {
  onClose: () => void;
}

/** What scrolls; from its top a finger pulls the whole sheet down. */
function PulledContent({ scrollRef, onClose, children }: PulledContentProps) {
  const own = useRef<HTMLDivElement>(null);
  // useSwipeDown looks for the dialog upwards from this element, so it has to stay inside the
  // dialog frame. With no dialog around it, the swipe does nothing.
  const content = scrollRef ?? own;
  useSwipeDown(content, onClose);
  return <LayerBody ref={content}>{children}</LayerBody>;
}

/** With the handle that a finger pulls. */
function Photo({ url }: { url: string | null }) {
  const { temFoto, aoFalhar } = useImageFallback(url);
  const handle = <div aria-hidden="true" className="h-1 w-10 rounded-full bg-line-strong" />;
  // Without a usable picture the handle gets a row of its own, so phones still show where to pull;
  // wider screens show no handle in either case. The check of url also narrows it to a string for
  // the img below.
  if (!temFoto || !url) return <div className="flex justify-center pt-3 sm:hidden">{handle}</div>;
  return (
    <div className="relative">
      <img src={url} alt="" onError={aoFalhar} className="aspect-4/3 w-full bg-sunken object-cover sm:aspect-16/10" />
      <div className="absolute inset-x-0 top-3 flex justify-center sm:hidden">{handle}</div>
    </div>
  );
}

/**
 * The counter and maxLength share one limit and count the same units, so typing stops just when
 * the counter reads 140/140. The text itself is held by the owner.
 */
function Note({ value, onValueChange }: { value: string; onValueChange: (value: string) => void }) {
  // A generated id ties the label to its field without clashing with other fields on the page.
  const id = useId();
  return (
    <div className="px-4 pt-6 pb-5">
      <div className="mb-1.5 flex justify-between gap-3">
        <label htmlFor={id} className="font-semibold">
          Alguma observação?
        </label>
        <span className="text-xs text-ink-muted">{`${value.length}/${LONGEST_NOTE}`}</span>
      </div>
      <textarea
        id={id}
        rows={2}
        maxLength={LONGEST_NOTE}
        placeholder="Ex.: sem cebola, maionese à parte"
        value={value}
        onChange={({ target }) => onValueChange(target.value)}
        className="block w-full resize-none rounded-card border border-edge bg-surface px-4 py-3 text-base outline-none placeholder:text-ink-faint focus-visible:border-(--delivery-primary) focus-visible:ring-4 focus-visible:ring-(--delivery-primary-ring)"
      />
    </div>
  );
}

/**
 * The quantity never goes below 1 from here: at 1 the minus button is disabled, and Math.max
 * guards the same limit. There is no upper limit in this bar. With a total of 0 the button reads
 * just "Adicionar", so a product whose price depends on its options doesn't show a price of zero.
 */
function AddBar({
  pendencia,
  quantidade,
  totalCentavos,
  onQuantidade,
  onAdicionar,
}: Omit<ProductSheetProps, 'onFechar'>) {
  return (
    <footer className="shrink-0 border-t border-line px-4 pt-3 pb-[max(1rem,env(safe-area-inset-bottom))]">
      {pendencia && <p className="mb-2 text-center font-medium text-warning-ink">{pendencia}</p>}
      <div className="flex flex-wrap items-center gap-3">
        <div className="flex h-13 shrink-0 items-center rounded-card border border-line-strong">
          <IconButton
            label="Diminuir quantidade"
            disabled={quantidade <= 1}
            className="size-11"
            onClick={() => onQuantidade(Math.max(1, quantidade - 1))}
          >
            <Minus />
          </IconButton>
          <span aria-live="polite" className="min-w-7 text-center text-base font-semibold tabular-nums">
            {quantidade}
          </span>
          <IconButton label="Aumentar quantidade" className="size-11" onClick={() => onQuantidade(quantidade + 1)}>
            <Plus />
          </IconButton>
        </div>
        <button
          type="button"
          onClick={onAdicionar}
          className="flex h-13 min-w-min flex-1 flex-wrap content-center items-center justify-center gap-x-2 rounded-card bg-(--delivery-primary) px-3 text-base leading-5 font-semibold text-white transition-colors hover:bg-(--delivery-primary-hover)"
        >
          Adicionar
          {totalCentavos > 0 && <span className="money">{formatCentavos(totalCentavos)}</span>}
        </button>
      </div>
    </footer>
  );
}
