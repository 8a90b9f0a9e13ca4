/*
 * Lets the user replace a member's photo by pressing it. The press opens a hidden file input, and
 * the chosen file is checked for type and size before anything is sent. A local preview then
 * stands in for the stored photo during the upload and the update of the record, and is removed
 * once the save has ended. The button is disabled meanwhile, so a second choice can't overlap the
 * first.
 */
import { Camera } from 'lucide-react';
import { type ChangeEvent, useEffect, useRef, useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { uploadImage } from '../../../shell/upload-image.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { atualizarColaborador, colaboradoresQuery } from '../../colaboradores.ts';
import { StaffPhoto } from '../../staff-photo.tsx';

/** The member's photo. Pressed, it asks for another, which shows while it is being sent. */
export function StaffPhotoButton({ colaborador: { id, url_imagem_perfil } }: { colaborador: Colaborador }) {
  // The input is hidden, so the button clicks it through this ref.
  const chooser = useRef<HTMLInputElement>(null);
  const [preview, setPreview] = useState<string | null>(null);
  const saving = useSave();

  useEffect(() => {
    // An object URL holds on to its file until it is revoked. The cleanup runs when the preview
    // changes and when the component unmounts, so leaving in the middle of an upload frees it too.
    if (preview) return () => URL.revokeObjectURL(preview);
  }, [preview]);

  async function change({ currentTarget: input }: ChangeEvent<HTMLInputElement>) {
    // Read before the input is cleared, as clearing it empties its file list.
    const file = input.files?.[0];
    // Else the same file can't be chosen again.
    input.value = '';
    // No file means that nothing was chosen, so it ends without a message.
    if (!file) return;
    // The accept attribute only narrows what the file picker offers; other files can still be
    // chosen, so the type is checked here.
    if (!file.type.startsWith('image/')) return toast.error('Arquivo inválido', 'Selecione uma imagem.');
    if (file.size > MOST_BYTES) return toast.error('Imagem muito grande', 'Use uma imagem de até 2MB.');

    setPreview(URL.createObjectURL(file));
    await saving.run({
      // The upload must come first, since the record stores the URL it returns. If the upload
      // fails, the record isn't written.
      write: async () => atualizarColaborador(id, { url_imagem_perfil: await uploadImage(file, 'colaborador') }),
      success: 'Foto atualizada',
      failure: (error) => toast.error('Erro ao atualizar foto', refusalMessage(error, 'Não foi possível salvar.')),
      refresh: () => queryClient.invalidateQueries(colaboradoresQuery()),
    });
    // With no preview the button shows url_imagem_perfil again, and the effect's cleanup revokes
    // the object URL.
    setPreview(null);
  }

  return (
    <>
      <input ref={chooser} type="file" accept="image/*" hidden onChange={change} />
      <button
        type="button"
        aria-label="Alterar foto"
        title="Alterar foto"
        disabled={saving.isSaving}
        onClick={() => chooser.current?.click()}
        className="relative shrink-0 rounded-full"
      >
        <StaffPhoto url={preview ?? url_imagem_perfil} className="size-20 bg-surface" />
        <span className="absolute right-0 bottom-0 flex size-7 items-center justify-center rounded-full bg-surface text-ink-muted shadow-card">
          <Camera className="size-4" />
        </span>
      </button>
    </>
  );
}

/**
 * 2,097,152 bytes; a file of exactly this size still passes. Being declared below the component
 * does no harm, because it is read only when a file is chosen.
 */
const MOST_BYTES = 2 * 1024 * 1024;
