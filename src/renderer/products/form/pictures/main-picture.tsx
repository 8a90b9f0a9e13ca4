import { Camera, Image, LoaderCircle } from 'lucide-react';
import { CachedImage } from '../../../shell/cached-image.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { PictureButton } from '../../../shell/ui/picture-button.tsx';
import type { ProductPictures } from './use-product-pictures.ts';

export function MainPicture({ pictures }: { pictures: ProductPictures }) {
  const { main, isMainChanging, isUploadingMain } = pictures;
  return (
    <section>
      <h3 className="font-medium">Imagem Principal</h3>
      <p className="text-xs text-ink-muted">
        É essa imagem que aparece no delivery, PDV e nos demais lugares do sistema.
      </p>
      <div className="mt-2 flex items-center gap-4">
        <PictureButton
          aria-label="Imagem Principal"
          busy={isMainChanging}
          onPick={([file]) => pictures.uploadMain(file)}
          className={main && 'border-solid border-line'}
        >
          <CachedImage url={main} alt="" className="size-full object-cover" fallback={<Image className="size-8" />} />
          {isMainChanging ? (
            <span className={overlayClasses}>
              <LoaderCircle className="size-5 animate-spin" />
            </span>
          ) : (
            main && (
              <span className={`${overlayClasses} invisible group-hover:visible group-focus-visible:visible`}>
                <Camera className="size-5" />
              </span>
            )
          )}
        </PictureButton>
        <div>
          <p role="status" className="font-medium">
            {isUploadingMain ? 'Enviando...' : main ? 'Imagem selecionada' : 'Nenhuma imagem selecionada'}
          </p>
          <p className="text-xs text-ink-muted">PNG, JPG ou WEBP (máx. 10MB)</p>
          {main && !isMainChanging && (
            <Button variant="quiet" size="sm" className="mt-1 -ml-2.5 text-danger-ink" onClick={pictures.removeMain}>
              Remover imagem
            </Button>
          )}
        </div>
      </div>
    </section>
  );
}

const overlayClasses = 'absolute inset-0 flex items-center justify-center bg-ink/50 text-white';
