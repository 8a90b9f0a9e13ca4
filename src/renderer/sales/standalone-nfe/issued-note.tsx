/*
 * Shows the outcome of an issued note: its number, what it was for, and its access key. The note
 * is already authorised at this point, so opening the DANFE is an extra that can fail and be tried
 * again without touching it. The button's busy state comes from useSave, and the failure text from
 * local state.
 */
import { FileText } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { SuccessBand } from '../../shell/ui/dialogs/success-band.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { saveDanfePdf } from '../save-fiscal-pdf.ts';
import type { NotaAvulsaEmitida } from './nota-avulsa-record.ts';

interface IssuedNoteProps {
  note: NotaAvulsaEmitida;
  /** Its kind and its recipient. */
  summary: string;
  onClose: () => void;
}

export function IssuedNote({ note, summary, onClose }: IssuedNoteProps) {
  const opening = useSave();
  const [error, setError] = useState<string | null>(null);

  // The old message goes first, so a new attempt doesn't run beneath the error of the last one.
  // Failures arrive through the callback, which is why the promise isn't awaited.
  function openDanfe() {
    setError(null);
    void opening.run({
      write: () => saveDanfePdf(note.id),
      failure: (reason) => setError(apiErrorMessage(reason, 'Não foi possível abrir o DANFE.')),
    });
  }

  // The key is set to be selected whole with one click and to break anywhere, as it is one long
  // run of characters.
  return (
    <>
      <SuccessBand title={`Nota nº ${note.numero} autorizada`} />
      <DialogBody className="space-y-3 text-center">
        <p className="font-medium">{summary}</p>
        <p className="rounded-card bg-canvas px-4 py-3 font-mono text-xs break-all select-all">{note.chave}</p>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
        <Button variant="primary" icon={<FileText />} busy={opening.isSaving && 'Abrir DANFE'} onClick={openDanfe}>
          Abrir DANFE
        </Button>
      </DialogFooter>
      {error && (
        <Notice tone="danger" className="mx-5 mb-3">
          {error}
        </Notice>
      )}
    </>
  );
}
