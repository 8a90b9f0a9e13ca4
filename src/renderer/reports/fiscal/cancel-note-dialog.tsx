/*
 * Asks for a reason and cancels a stand-alone fiscal note with it. The typed text gates the red
 * button, and useSave runs the request, reports its progress and holds the error shown under the
 * text field. While the request runs, the dialog can be neither edited nor closed.
 */
import { FileX2 } from 'lucide-react';
import { useState } from 'react';
import { relatorioFiscalKey } from '../../sales/relatorio-fiscal.ts';
import type { NotaFiscal } from '../../sales/relatorio-fiscal-record.ts';
import { cancelarNotaAvulsa } from '../../sales/standalone-nfe/nota-avulsa.ts';
import { inForm, useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { canCancelWith } from './fiscal-notes.ts';

/** Asks why a stand-alone note is cancelled. Mounted once per opening. */
export function CancelNoteDialog({ nota, onClose }: { nota: NotaFiscal; onClose: () => void }) {
  // Starts empty and lives only as long as the dialog is mounted, so a reason cannot carry over to
  // another note.
  const [justificativa, setJustificativa] = useState('');
  const { run, isSaving, error } = useSave();
  // Serves the dialog's own closing as well as the "Voltar" button. While saving it does nothing,
  // so the outcome is not lost from view.
  const close = () => isSaving || onClose();

  // The report's key is refreshed so that its list shows the note's new state. onClose is handed
  // over and not called here, because the outcome is known only once the request has ended.
  const cancel = () =>
    run({
      write: () => cancelarNotaAvulsa(nota.id, justificativa),
      success: `Nota nº ${nota.numero} cancelada`,
      failure: inForm,
      refresh: [relatorioFiscalKey],
      onSaved: onClose,
    });

  return (
    <Dialog open onOpenChange={close} size="sm">
      <DialogHeader icon={<FileX2 />} tone="danger" title={`Cancelar nota nº ${nota.numero}`} />
      <DialogBody isLocked={isSaving} className="space-y-3">
        <p className="text-ink-muted">
          A SEFAZ só aceita cancelar em até 24 horas da autorização. Diga o motivo (pelo menos 15 letras).
        </p>
        <TextArea
          rows={3}
          aria-label="Motivo do cancelamento"
          placeholder="Ex.: nota emitida com o produto errado"
          value={justificativa}
          onChange={(event) => setJustificativa(event.target.value)}
        />
        {error && <Notice tone="danger">{error || 'Não foi possível cancelar.'}</Notice>}
      </DialogBody>
      <DialogFooter>
        <Button variant="quiet" disabled={isSaving} onClick={close}>
          Voltar
        </Button>
        <Button variant="danger" busy={isSaving} disabled={!canCancelWith(justificativa)} onClick={cancel}>
          Cancelar nota
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
