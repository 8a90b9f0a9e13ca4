import { ImagePlus, X } from 'lucide-react';
import { CachedImage } from '../../shell/cached-image.tsx';
import { FileButton } from '../../shell/ui/file-button.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { MAX_BYTES } from '../form/pictures/picture-rules.ts';
import type { PictureUpload } from '../form/pictures/use-picture-upload.ts';

interface ComboPictureProps {
  url: string | null;
  picture: PictureUpload;
  onRemove: () => void;
}

export function ComboPicture({ url, picture, onRemove }: ComboPictureProps) {
  const { isUploading } = picture;
  const preview = picture.preview ?? url;

  function choose(file: File) {
    if (!file.type.startsWith('image/')) toast.error('Arquivo inválido', 'Selecione apenas arquivos de imagem.');
    else if (file.size > MAX_BYTES) toast.error('Imagem muito grande', 'A imagem deve ter no maximo 10MB.');
    else void picture.upload(file);
  }

  return (
    <div className="space-y-1.5">
      <p className="font-medium">Imagem</p>
      <div className="relative mx-auto flex aspect-square max-w-52 items-center justify-center overflow-hidden rounded-card bg-canvas text-ink-muted">
        <CachedImage url={preview} alt="Preview do combo" className="size-full object-cover" fallback="Sem imagem" />
        {preview && !isUploading && (
          <IconButton
            label="Remover imagem"
            variant="secondary"
            className="absolute top-2 right-2 rounded-full"
            onClick={onRemove}
          >
            <X />
          </IconButton>
        )}
      </div>
      <FileButton
        accept="image/*"
        className="w-full"
        icon={<ImagePlus />}
        busy={isUploading && 'Enviando...'}
        onPick={choose}
      >
        {preview ? 'Alterar' : 'Escolher imagem'}
      </FileButton>
      <p className="text-center text-xs text-ink-muted">PNG, JPG ou WEBP (max. 10MB)</p>
    </div>
  );
}
