import { Image, LoaderCircle, Trash } from 'lucide-react';
import { refusalMessage } from '../../../data/api-error.ts';
import { toAbsoluteAssetUrl } from '../../../data/server-address.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { FileButton } from '../../../shell/ui/file-button.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { uploadImage } from '../../../shell/upload-image.ts';
import { salvarCapaDelivery } from './delivery-settings.ts';

interface DeliveryCoverUploaderProps {
  urlAtual: string | null | undefined;
  /** Reads the settings again; the picker stays busy until it has. */
  onSalvo: () => Promise<unknown>;
}

/** Saves the storefront's cover at once, whatever becomes of the form around it. */
export function DeliveryCoverUploader({ urlAtual, onSalvo }: DeliveryCoverUploaderProps) {
  const saving = useSave();

  /** Null removes the cover. */
  function change(file: File | null) {
    if (file && !file.type.startsWith('image/')) {
      return toast.error('Escolha uma imagem', 'Use uma foto em JPG ou PNG.');
    }
    let failure = 'Não deu pra enviar a foto';
    void saving.run({
      async write() {
        const address = file && (await uploadImage(file, 'empresa'));
        failure = 'Não deu pra salvar a capa';
        return salvarCapaDelivery(address);
      },
      success: file ? 'Foto de capa salva' : 'Foto de capa removida',
      failure: (error) => toast.error(failure, refusalMessage(error, 'Tente de novo.')),
      refresh: onSalvo,
    });
  }

  return (
    <section aria-label="Foto de capa">
      <h3 className="font-semibold">Foto de capa</h3>
      <p className="text-ink-muted">
        Aparece no topo do seu link de delivery. Use uma foto larga dos seus pratos (deitada).
      </p>
      <div className="mt-3 flex flex-col gap-3 sm:flex-row sm:items-center">
        <div className="relative flex h-28 w-full items-center justify-center overflow-hidden rounded-card bg-sunken text-ink-muted sm:w-72">
          {urlAtual ? (
            <img src={toAbsoluteAssetUrl(urlAtual)} alt="Foto de capa atual" className="size-full object-cover" />
          ) : (
            'Sem foto de capa'
          )}
          {saving.isSaving && (
            <span className="absolute inset-0 flex items-center justify-center bg-surface/70">
              <LoaderCircle className="size-6 animate-spin text-accent" />
            </span>
          )}
        </div>
        <div className="flex gap-2">
          <FileButton accept="image/*" icon={<Image />} disabled={saving.isSaving} onPick={change}>
            {urlAtual ? 'Trocar foto' : 'Escolher foto'}
          </FileButton>
          {urlAtual && (
            <Button variant="quiet" icon={<Trash />} disabled={saving.isSaving} onClick={() => change(null)}>
              Remover
            </Button>
          )}
        </div>
      </div>
    </section>
  );
}
