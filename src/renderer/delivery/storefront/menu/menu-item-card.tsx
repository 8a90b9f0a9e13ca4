import type { ReactNode } from 'react';
import { ImageWithFallback } from '../kit/image-with-fallback.tsx';

interface MenuItemCardProps {
  nome: string;
  descricao: string | null;
  preco: ReactNode;
  url: string | null;
  selo?: string;
  aberto: boolean;
  onClick: () => void;
}

/** Its outline doesn't fade: as the focus leaves one card for the next, a slow phone would open that one's sheet later. */
export function MenuItemCard({ nome, descricao, preco, url, selo, aberto, onClick }: MenuItemCardProps) {
  return (
    <button
      type="button"
      disabled={!aberto}
      onClick={onClick}
      className="group flex h-full w-full items-start gap-3 rounded-card bg-surface p-3 text-left shadow-card transition-[background-color] enabled:hover:bg-(--delivery-primary-soft) disabled:text-ink-faint"
    >
      <span className="flex min-w-0 flex-1 flex-col items-start gap-1">
        {selo && (
          <span className="rounded-badge bg-(--delivery-primary-soft) px-1.5 py-0.5 text-2xs font-semibold text-(--delivery-primary)">
            {selo}
          </span>
        )}
        <span className="text-base leading-5 font-medium wrap-anywhere">{nome}</span>
        {descricao && (
          <span className="line-clamp-2 text-ink-muted wrap-anywhere group-disabled:text-ink-faint">{descricao}</span>
        )}
        {preco}
      </span>
      <ImageWithFallback
        src={url}
        className="size-22 shrink-0 rounded-control bg-sunken object-cover group-disabled:grayscale sm:size-24"
      />
    </button>
  );
}
