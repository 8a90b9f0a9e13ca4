import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { uploadImage } from '../../../shell/upload-image.ts';
import {
  adicionarImagemProduto,
  definirImagemPrincipalProduto,
  imagensProdutoQuery,
  removerImagemProduto,
} from '../../imagens-produto.ts';
import type { ImagemProduto } from '../../produto-record.ts';
import { buscarProdutoPorId, editarProduto } from '../../produtos.ts';
import { refreshProducts } from '../../refresh-products.ts';
import type { ProductForm } from '../use-product-form.ts';
import { MAX_PRODUCT_IMAGES, pictureRefusal } from './picture-rules.ts';
import { usePictureUpload } from './use-picture-upload.ts';

export type ProductPictures = ReturnType<typeof useProductPictures>;

/**
 * A new or removed main picture waits for the form's save, or for a change of the gallery that depends on it: the gallery
 * changes the stored product at once.
 */
export function useProductPictures({ produtoId = '', values, change, changes, changeStored }: ProductForm) {
  const galleryQuery = useQuery({ ...imagensProdutoQuery(produtoId), enabled: produtoId !== '' });
  const { run, isSavingRow } = useSave();
  const upload = usePictureUpload('produto', (imagem_url) => change({ imagem_url }));
  const [swappingIn, setSwappingIn] = useState<string | null>(null);
  const comingMain = upload.preview ?? swappingIn;
  const gallery = galleryQuery.data?.filter(({ id }) => !isSavingRow(id));
  const total = (values.imagem_url ? 1 : 0) + (gallery?.length ?? 0);
  const readGallery = () => galleryQuery.refetch();

  async function storeMain(): Promise<void> {
    if (!('url_imagem' in changes())) return;
    const { imagem_url } = values;
    await editarProduto(produtoId, { url_imagem: imagem_url || null });
    changeStored({ imagem_url });
    refreshProducts();
  }

  function uploadMain(file: File) {
    const refusal = pictureRefusal(file);
    if (!values.imagem_url && total >= MAX_PRODUCT_IMAGES) toastNoRoom();
    else if (refusal) toast.error('Erro', refusal);
    else void upload.upload(file);
  }

  function addToGallery(picked: File[]) {
    const room = MAX_PRODUCT_IMAGES - total;
    if (room <= 0) return toastNoRoom();
    const files = picked.slice(0, room).filter((file) => !pictureRefusal(file));
    if (files.length === 0) return void toast.error('Erro', 'Selecione imagens de até 10MB.');
    void run({
      row: ADDING,
      async write() {
        // A removed one leaves its place to these.
        if (!values.imagem_url) await storeMain();
        await attachPictures(produtoId, files);
      },
      failure: (error) =>
        toast.error('Erro', refusalMessage(error, 'Não foi possível enviar uma ou mais imagens. Tente novamente.')),
      refresh: readGallery,
    });
  }

  function removeFromGallery({ id }: ImagemProduto) {
    void run({
      row: id,
      write: () => removerImagemProduto(produtoId, id),
      failure: () => toast.error('Erro', 'Não foi possível remover a imagem.'),
      refresh: readGallery,
    });
  }

  async function makeMain(photo: ImagemProduto) {
    setSwappingIn(photo.url);
    await run({
      row: photo.id,
      async write() {
        await storeMain();
        return swapWithMain(produtoId, photo);
      },
      failure: () => toast.error('Erro', 'Não foi possível trocar a imagem principal.'),
      refresh() {
        refreshProducts();
        return readGallery();
      },
      onSaved: (imagem_url) => changeStored({ imagem_url }),
    });
    setSwappingIn(null);
  }

  return {
    main: comingMain ?? values.imagem_url,
    /** By an upload or from the gallery. Nothing else may change it meanwhile. */
    isMainChanging: comingMain !== null,
    isUploadingMain: upload.isUploading,
    uploadMain,
    removeMain: () => change({ imagem_url: '' }),
    galleryQuery,
    /** Undefined until it has been read. */
    gallery,
    total,
    isAdding: isSavingRow(ADDING),
    addToGallery,
    removeFromGallery,
    makeMain,
  };
}

const ADDING = 'adicionais';

function toastNoRoom(): void {
  toast.error('Limite de imagens', `Você já atingiu o máximo de ${MAX_PRODUCT_IMAGES} imagens.`);
}

/** Answers the main picture. When the answer is lost, the product tells whether the swap took place. */
async function swapWithMain(produtoId: string, { id, url }: ImagemProduto): Promise<string> {
  try {
    return (await definirImagemPrincipalProduto(produtoId, id)).url_imagem;
  } catch (error) {
    if ((await buscarProdutoPorId(produtoId)).url_imagem === url) return url;
    throw error;
  }
}

/** All files travel at once, but join the gallery in the order picked. One that fails doesn't hold up the others. */
async function attachPictures(produtoId: string, files: File[]): Promise<void> {
  const failures: unknown[] = [];
  for (const upload of await Promise.allSettled(files.map((file) => uploadImage(file, 'produto')))) {
    if (upload.status === 'rejected') failures.push(upload.reason);
    else await adicionarImagemProduto(produtoId, upload.value).catch((error) => failures.push(error));
  }
  if (failures.length > 0) throw failures[0];
}
