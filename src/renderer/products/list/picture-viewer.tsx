/*
 * Shows a product's picture large in a dialog that is open for as long as it is mounted. It can't
 * close itself: the dialog's own closing and the round button both end in `onClose`, and the
 * caller must then stop rendering it.
 */
import { ImageOff, X } from 'lucide-react';
import { Dialog as RadixDialog } from 'radix-ui';
import { CachedImage } from '../../shell/cached-image.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { Produto } from '../produto-record.ts';

/**
 * A product without a name still gets a title for screen readers, and one whose picture can't be
 * shown gets the fallback icon.
 */
export function PictureViewer({ product: { nome, url_imagem }, onClose }: { product: Produto; onClose: () => void }) {
  return (
    <Dialog
      open
      onOpenChange={(open) => !open && onClose()}
      size="lg"
      aria-describedby={undefined}
      className="relative min-h-64 items-center justify-center bg-ink"
    >
      <RadixDialog.Title className="sr-only">{nome ? `Imagem de ${nome}` : 'Imagem do produto'}</RadixDialog.Title>
      <CachedImage
        url={url_imagem}
        alt={nome || 'Imagem do produto'}
        loading="eager"
        className="max-h-[80dvh] w-full object-contain"
        fallback={<ImageOff className="size-10 text-ink-faint" />}
      />
      <IconButton label="Fechar" variant="secondary" className="absolute top-3 right-3 rounded-full" onClick={onClose}>
        <X />
      </IconButton>
    </Dialog>
  );
}
