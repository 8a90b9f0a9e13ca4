/*
 * Draws one notice as a button the width of its row, with an icon for its level, a tag for its
 * kind and its text. The row keeps no state: it hands the whole notice back through `onChoose`,
 * and the parent decides what choosing does.
 */
import { ChevronRight, CircleExclamationPoint, Info, TriangleExclamationPoint } from 'lucide-react';
import { Badge } from '../ui/badge.tsx';
import { classes } from '../ui/classes.ts';
import type { Aviso } from './avisos-record.ts';

interface AvisoRowProps {
  /**
   * A read notice is dimmed and loses its dot, but can still be chosen.
   */
  aviso: Aviso;
  /** Choosing it leads to another screen. */
  isLinked: boolean;
  /**
   * Called for unlinked notices as well; `isLinked` merely adds the chevron.
   */
  onChoose: (aviso: Aviso) => void;
}

export function AvisoRow({ aviso, isLinked, onChoose }: AvisoRowProps) {
  const { descricao, lido, nivel } = aviso;
  return (
    <button
      type="button"
      onClick={() => onChoose(aviso)}
      className={classes(
        'flex w-full items-center gap-3 px-4 py-3 text-left -outline-offset-2! hover:bg-canvas',
        lido && 'opacity-50',
      )}
    >
      <span className="self-start [&>svg]:size-5">{avisoLevelIcon(nivel)}</span>
      <span className="min-w-0 flex-1">
        <span className="flex items-center gap-2 not-empty:mb-1">
          <AvisoKindTag aviso={aviso} />
          {!lido && <span className="size-2 rounded-full bg-accent" role="img" aria-label="Não lida" />}
        </span>
        <span className="line-clamp-2">{descricao}</span>
      </span>
      {isLinked && <ChevronRight className="size-4 shrink-0 text-ink-muted" />}
    </button>
  );
}

/**
 * Any level other than the two named falls through to the information icon, so an unknown value
 * from the server still draws something.
 */
export function avisoLevelIcon(nivel: string) {
  if (nivel === 'critico') return <CircleExclamationPoint className="text-danger" />;
  if (nivel === 'alerta') return <TriangleExclamationPoint className="text-warning" />;
  return <Info className="text-accent" />;
}

/**
 * The two known kinds have fixed texts and ignore `etiqueta`. Other kinds show it in capitals, or
 * nothing when it is null or empty.
 */
export function AvisoKindTag({ aviso: { tipo, etiqueta } }: { aviso: Aviso }) {
  if (tipo === 'venda_vencida') return <Badge tone="danger">VENCIDO</Badge>;
  if (tipo === 'lembrete') return <Badge tone="accent">LEMBRETE</Badge>;
  return etiqueta ? <Badge>{etiqueta.toUpperCase()}</Badge> : null;
}
