import { ImageOff, ImagePlus, LoaderCircle, Trash } from 'lucide-react';
import { CachedImage } from '../../../shell/cached-image.tsx';
import { Card } from '../../../shell/ui/card.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { PictureButton } from '../../../shell/ui/picture-button.tsx';
import { MAX_EVIDENCE_PHOTOS } from '../quote-draft.ts';
import type { EvidencePhotos } from './use-evidence-photos.ts';

export function OrcamentoEvidenceStep({ photos }: { photos: EvidencePhotos }) {
  const { evidencias, isSending, add, remove } = photos;
  return (
    <Card className="space-y-4 max-md:p-4">
      <div>
        <h2 className="text-base font-semibold">Evidências do Serviço</h2>
        <p className="text-ink-muted">
          Adicione até 10 fotos do veículo/equipamento (ex: avarias, estado de entrada). Opcional.
        </p>
      </div>
      <div className="grid grid-cols-[repeat(auto-fill,minmax(7rem,1fr))] gap-3 md:grid-cols-[repeat(auto-fill,9rem)]">
        {evidencias.map((url, place) => (
          <div
            key={`${place} ${url}`}
            className="relative flex aspect-square items-center justify-center overflow-hidden rounded-card bg-sunken text-ink-faint"
          >
            <CachedImage url={url} alt="Evidência" className="size-full object-cover" fallback={<ImageOff />} />
            <IconButton
              variant="secondary"
              label="Remover"
              className="absolute right-1.5 bottom-1.5"
              onClick={() => remove(place)}
            >
              <Trash />
            </IconButton>
          </div>
        ))}
        {evidencias.length < MAX_EVIDENCE_PHOTOS && (
          <PictureButton multiple busy={isSending} onPick={add} className="aspect-square size-auto">
            {isSending ? <LoaderCircle className="size-5 animate-spin" /> : <ImagePlus className="size-5" />}
            {isSending ? 'Enviando...' : 'Adicionar'}
          </PictureButton>
        )}
      </div>
      <p className="text-ink-muted">
        {evidencias.length}/{MAX_EVIDENCE_PHOTOS} imagens
      </p>
    </Card>
  );
}
