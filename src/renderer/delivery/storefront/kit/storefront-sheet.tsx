import { ArrowLeft, X } from 'lucide-react';
import type { ReactNode } from 'react';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { LayerBody, LayerTitle, StorefrontLayer } from './storefront-layer.tsx';

interface StorefrontSheetProps {
  open: boolean;
  titulo: string;
  subtitulo?: string;
  iconeVoltar?: 'voltar' | 'fechar';
  /** The header's button, a tap beside the sheet, and Escape. */
  onVoltar: () => void;
  acaoTopo?: ReactNode;
  /** From 0 to 1. */
  progresso?: number;
  rodape?: ReactNode;
  /** Names the sheet for screen readers in the title's place. */
  rotulo?: string;
  children: ReactNode;
}

/** A sheet from the right, which fills a phone's screen. What opened last lies on top. */
export function StorefrontSheet({
  open,
  titulo,
  subtitulo,
  iconeVoltar = 'voltar',
  onVoltar,
  acaoTopo,
  progresso,
  rodape,
  rotulo,
  children,
}: StorefrontSheetProps) {
  return (
    <StorefrontLayer
      open={open}
      onClose={onVoltar}
      label={rotulo}
      placement="justify-end"
      className="h-dvh animate-drawer-in bg-canvas sm:w-115"
    >
      <header className="relative flex h-16 shrink-0 items-center gap-2 border-b border-line bg-surface px-2">
        <IconButton
          label={iconeVoltar === 'fechar' ? 'Fechar' : 'Voltar'}
          size="lg"
          className="rounded-full"
          onClick={onVoltar}
        >
          {iconeVoltar === 'fechar' ? <X /> : <ArrowLeft />}
        </IconButton>
        <div className="min-w-0 flex-1">
          <LayerTitle className="truncate text-base font-semibold">{titulo}</LayerTitle>
          {subtitulo && <p className="truncate text-xs text-ink-muted">{subtitulo}</p>}
        </div>
        {acaoTopo}
        {progresso !== undefined && <Progress share={progresso} />}
      </header>
      <LayerBody>{children}</LayerBody>
      {rodape && (
        <footer className="shrink-0 border-t border-line bg-surface px-4 pt-3 pb-[max(1rem,env(safe-area-inset-bottom))]">
          {rodape}
        </footer>
      )}
    </StorefrontLayer>
  );
}

function Progress({ share }: { share: number }) {
  return (
    <div
      aria-hidden="true"
      className="absolute bottom-0 left-0 h-[3px] bg-(--delivery-primary) transition-[width] duration-300"
      style={{ width: `${Math.max(0, Math.min(1, share)) * 100}%` }}
    />
  );
}
