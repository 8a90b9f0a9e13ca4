import { useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { toAbsoluteAssetUrl } from '../../../data/server-address.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { type ImageKind, uploadImage } from '../../../shell/upload-image.ts';

export type PictureUpload = ReturnType<typeof usePictureUpload>;

/** The `preview` of a file lasts while it travels, and is no value of the form: a save can't send it, and a failure leaves no trace. */
export function usePictureUpload(kind: ImageKind, onUploaded: (url: string) => void) {
  const [preview, setPreview] = useState<string | null>(null);
  const { run, isSaving } = useSave();

  async function upload(file: File): Promise<void> {
    const local = URL.createObjectURL(file);
    setPreview(local);
    await run({
      write: () => uploadImage(file, kind),
      failure: (error) =>
        toast.error('Erro', refusalMessage(error, 'Não foi possível enviar a imagem. Tente novamente.')),
      onSaved: (url) => onUploaded(toAbsoluteAssetUrl(url)),
    });
    setPreview(null);
    URL.revokeObjectURL(local);
  }

  return { preview, isUploading: isSaving, upload };
}
