import { refusalMessage } from '../../../data/api-error.ts';
import { isOfflineMode } from '../../../data/offline-mode.ts';
import { toAbsoluteAssetUrl } from '../../../data/server-address.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { uploadImage } from '../../../shell/upload-image.ts';
import { MAX_EVIDENCE_PHOTOS, type QuoteDraft } from '../quote-draft.ts';

export type EvidencePhotos = ReturnType<typeof useEvidencePhotos>;

/** Lives beside the steps: photos that are still on their way arrive whatever step is shown. */
export function useEvidencePhotos({ values: { evidencias }, change }: FormFields<QuoteDraft>) {
  const sending = useSave();

  function add(files: readonly File[]) {
    if (isOfflineMode()) return toast.error(...needsConnection);
    const room = MAX_EVIDENCE_PHOTOS - evidencias.length;
    if (room <= 0) {
      return toast.error('Limite atingido', `Você já adicionou o máximo de ${MAX_EVIDENCE_PHOTOS} imagens.`);
    }
    if (files.length > room) {
      toast.info('Limite de imagens', `Apenas ${room} imagem(ns) a mais cabiam no limite de ${MAX_EVIDENCE_PHOTOS}.`);
    }
    const taken = files.slice(0, room);
    const images = taken.filter(({ type }) => type.startsWith('image/'));
    if (images.length < taken.length) toast.error('Erro', 'Selecione apenas arquivos de imagem.');
    if (images.length === 0) return;
    void sending.run({
      write: () => Promise.all(images.map((image) => uploadImage(image, 'orcamento_evidencia'))),
      failure: (error) =>
        toast.error('Erro', refusalMessage(error, 'Não foi possível enviar uma ou mais imagens. Tente novamente.')),
      onSaved: (urls) =>
        change((draft) => ({ evidencias: [...draft.evidencias, ...urls.map((url) => toAbsoluteAssetUrl(url))] })),
    });
  }

  return {
    evidencias,
    isSending: sending.isSaving,
    add,
    remove: (place: number) => change({ evidencias: evidencias.filter((_, index) => index !== place) }),
  };
}

const needsConnection = [
  'Fotos de evidência exigem conexão',
  'O envio de fotos não funciona offline — adicione depois, quando a internet voltar. O resto do orçamento pode ser salvo normalmente.',
] as const;
