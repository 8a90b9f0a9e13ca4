import { ChevronLeft, ChevronRight } from 'lucide-react';
import { CachedImage } from '../../shell/cached-image.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { AgendaColumn } from './day-grid-rules.ts';

export function ColumnHeads({ columns, isTouch }: { columns: readonly AgendaColumn[]; isTouch: boolean }) {
  return (
    <div
      className="sticky top-0 z-20 flex border-b border-line bg-sunken text-xs text-ink-muted"
      style={{ height: isTouch ? 44 : 48 }}
    >
      <div
        className="sticky left-0 flex shrink-0 items-center justify-center border-r border-line bg-sunken"
        style={{ width: isTouch ? 42 : 120 }}
      >
        <span className="max-md:sr-only">Horário</span>
      </div>
      {columns.map((column) => (
        <div
          key={column.id}
          className="flex min-w-0 flex-1 items-center gap-2 border-l border-line px-3 text-sm font-medium text-ink first-of-type:border-l-0"
        >
          <ColumnPicture column={column} />
          <span className="truncate" title={column.nome}>
            {isTouch ? column.nome.split(' ')[0] : column.nome}
          </span>
        </div>
      ))}
    </div>
  );
}

interface ColumnPagerProps {
  columns: readonly AgendaColumn[];
  index: number;
  onIndexChange: (index: number) => void;
}

/** A phone shows one column at a time. */
export function ColumnPager({ columns, index, onIndexChange }: ColumnPagerProps) {
  const column = columns[index];
  if (!column) return null;
  return (
    <div data-no-swipe className="flex items-center gap-2 rounded-card bg-surface p-1 shadow-card">
      <IconButton
        size="lg"
        label="Colaborador anterior"
        disabled={index === 0}
        onClick={() => onIndexChange(index - 1)}
      >
        <ChevronLeft />
      </IconButton>
      <ColumnPicture column={column} />
      <span className="min-w-0 flex-1 truncate font-medium">{column.nome}</span>
      <span className="text-xs text-ink-muted tabular-nums">{`${index + 1}/${columns.length}`}</span>
      <IconButton
        size="lg"
        label="Próximo colaborador"
        disabled={index === columns.length - 1}
        onClick={() => onIndexChange(index + 1)}
      >
        <ChevronRight />
      </IconButton>
    </div>
  );
}

function ColumnPicture({ column: { nome, url_imagem_perfil } }: { column: AgendaColumn }) {
  const initials = nome.split(' ', 2).map((word) => word.charAt(0).toUpperCase());
  return (
    <span className="flex size-8 shrink-0 items-center justify-center overflow-hidden rounded-full bg-accent-soft text-xs font-semibold text-accent-ink">
      <CachedImage url={url_imagem_perfil} alt="" className="size-full object-cover" fallback={initials.join('')} />
    </span>
  );
}
