import { ImageOff, LoaderCircle, Plus, Star, Trash } from 'lucide-react';
import { CachedImage } from '../../../shell/cached-image.tsx';
import { FailedReadNotice } from '../../../shell/page/list-states.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { PictureButton } from '../../../shell/ui/picture-button.tsx';
import type { ImagemProduto } from '../../produto-record.ts';
import { MAX_PRODUCT_IMAGES } from './picture-rules.ts';
import type { ProductPictures } from './use-product-pictures.ts';

export function Gallery({ pictures, isStored }: { pictures: ProductPictures; isStored: boolean }) {
  return (
    <section className="space-y-2">
      <h3 className="font-medium">Fotos Adicionais</h3>
      {isStored ? (
        <Photos pictures={pictures} />
      ) : (
        <p className="text-ink-muted">Salve o produto primeiro para poder adicionar mais fotos.</p>
      )}
    </section>
  );
}

function Photos({ pictures }: { pictures: ProductPictures }) {
  const { galleryQuery, gallery, total, isAdding } = pictures;
  return (
    <>
      <FailedReadNotice query={galleryQuery}>Não foi possível carregar as fotos.</FailedReadNotice>
      {galleryQuery.isPending && <p className="text-ink-muted">Carregando fotos...</p>}
      {gallery && (
        <>
          <div className="flex flex-wrap gap-2">
            {gallery.map((photo) => (
              <Photo key={photo.id} photo={photo} pictures={pictures} />
            ))}
            {total < MAX_PRODUCT_IMAGES && (
              <PictureButton multiple busy={isAdding} onPick={pictures.addToGallery}>
                {isAdding ? <LoaderCircle className="size-5 animate-spin" /> : <Plus className="size-5" />}
                Adicionar
              </PictureButton>
            )}
          </div>
          <p className="text-xs text-ink-muted">
            Passe o mouse sobre uma foto pra torná-la principal ou remover. Até {MAX_PRODUCT_IMAGES} imagens no total (
            {total}/{MAX_PRODUCT_IMAGES}).
          </p>
        </>
      )}
    </>
  );
}

/** Where there is no mouse, its actions always show. */
function Photo({ photo, pictures }: { photo: ImagemProduto; pictures: ProductPictures }) {
  return (
    <div className="group relative flex size-28 items-center justify-center overflow-hidden rounded-card border border-line text-ink-faint">
      <CachedImage url={photo.url} alt="Foto adicional" className="size-full object-cover" fallback={<ImageOff />} />
      <div className="absolute inset-x-1.5 bottom-1.5 flex justify-between opacity-0 group-focus-within:opacity-100 group-hover:opacity-100 pointer-coarse:opacity-100">
        <IconButton
          variant="secondary"
          label="Tornar principal"
          disabled={pictures.isMainChanging}
          onClick={() => pictures.makeMain(photo)}
        >
          <Star />
        </IconButton>
        <IconButton variant="secondary" label="Remover" onClick={() => pictures.removeFromGallery(photo)}>
          <Trash />
        </IconButton>
      </div>
    </div>
  );
}
