/*
 * Draws the choices and rows that are tapped while an order is being finished. ReceiveModeCard and
 * WhenOptionRow differ only in layout and both hand their content to Radio, which supplies the
 * button, its role and its checked state; CheckoutActionRow is an ordinary button that leads on to
 * something else. Nothing here keeps state: the caller says what is active and hears of a tap
 * through onClick, so the look changes only when new props arrive.
 */
import { Check } from 'lucide-react';
import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';

interface ReceiveModeCardProps {
  icone: ReactNode;
  titulo: string;
  detalhe: string;
  ativo: boolean;
  onClick: () => void;
}

/** One of two ways to receive the order, side by side. */
export function ReceiveModeCard({ icone, titulo, detalhe, ativo, onClick }: ReceiveModeCardProps) {
  // The ring is painted as a shadow and the border is there in both states, so choosing a card
  // does not change its size or shift the one beside it.
  return (
    <Radio
      ativo={ativo}
      onClick={onClick}
      className={classes(
        'flex min-h-24 flex-1 flex-col items-start gap-1 rounded-card border p-3',
        ativo
          ? 'border-(--delivery-primary) bg-(--delivery-primary-soft) ring-1 ring-(--delivery-primary)'
          : 'border-line-strong hover:bg-canvas',
      )}
    >
      <span className={classes('[&>svg]:size-6', ativo ? 'text-(--delivery-primary)' : 'text-ink-muted')}>{icone}</span>
      <span className="font-semibold">{titulo}</span>
      <span className="text-xs text-ink-muted">{detalhe}</span>
    </Radio>
  );
}

/** One time at which the order may come, over the whole width. */
export function WhenOptionRow({ icone, titulo, detalhe, ativo, onClick }: ReceiveModeCardProps) {
  // Takes the same props as the card. The detail is cut to one line, and min-w-0 lets the text
  // column shrink below its natural width; without it a long detail would push the mark out of the
  // row.
  return (
    <Radio
      ativo={ativo}
      onClick={onClick}
      className="flex min-h-14 w-full items-center gap-3 rounded-control py-2 hover:bg-canvas"
    >
      <span className="shrink-0 text-ink-muted [&>svg]:size-5">{icone}</span>
      <span className="min-w-0 flex-1">
        <span className="block font-medium">{titulo}</span>
        <span className="block truncate text-xs text-ink-muted">{detalhe}</span>
      </span>
      <RadioMark ativo={ativo} />
    </Radio>
  );
}

interface RadioProps {
  ativo: boolean;
  /**
   * Left out, the button stays enabled, as it does for the card and the row above, which don't
   * pass it.
   */
  desabilitado?: boolean;
  onClick: () => void;
  className: string;
  children: ReactNode;
}

/** Chosen by a tap: what it stands for may open a sheet, so arrow keys don't choose it in passing. */
export function Radio({ ativo, desabilitado, onClick, className, children }: RadioProps) {
  // The role only makes sense inside an element with role "radiogroup", which the caller has to
  // supply. type="button" keeps a tap from submitting a form around it.
  return (
    // biome-ignore lint/a11y/useSemanticElements: an input would be chosen by arrow keys.
    <button
      type="button"
      role="radio"
      aria-checked={ativo}
      disabled={desabilitado}
      onClick={onClick}
      className={classes('text-left transition-colors', className)}
    >
      {children}
    </button>
  );
}

/**
 * Purely visual: the chosen state is announced by aria-checked on the Radio around it.
 */
export function RadioMark({ ativo }: { ativo: boolean }) {
  return (
    <span
      className={classes(
        'flex size-5 shrink-0 items-center justify-center rounded-full border',
        ativo ? 'border-(--delivery-primary) bg-(--delivery-primary) text-white' : 'border-edge',
      )}
    >
      {ativo && <Check className="size-3.5" strokeWidth={3} />}
    </span>
  );
}

interface CheckoutActionRowProps {
  icone: ReactNode;
  titulo: string;
  detalhe?: string;
  acao: string;
  /** Still to be filled in. */
  destaque?: boolean;
  onClick: () => void;
}

/**
 * The whole row is the button and acao is just text in it. An empty or absent detalhe drops the
 * second line.
 */
export function CheckoutActionRow({ icone, titulo, detalhe, acao, destaque = false, onClick }: CheckoutActionRowProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      className="flex min-h-14 w-full items-center gap-3 rounded-control py-2 text-left transition-colors hover:bg-canvas"
    >
      <span
        className={classes(
          'flex size-10 shrink-0 items-center justify-center rounded-full [&>svg]:size-5',
          destaque ? 'bg-(--delivery-primary) text-white' : 'bg-sunken text-ink-muted',
        )}
      >
        {icone}
      </span>
      <span className="min-w-0 flex-1">
        <span className="block font-medium">{titulo}</span>
        {detalhe && <span className="block truncate text-xs text-ink-muted">{detalhe}</span>}
      </span>
      <span className="shrink-0 font-semibold text-(--delivery-primary)">{acao}</span>
    </button>
  );
}
