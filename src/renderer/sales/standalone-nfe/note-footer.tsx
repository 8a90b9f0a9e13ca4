import { Eye, Send } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { savePdfBlob } from '../save-pdf-blob.ts';
import { itemsTotalCentavos } from './item-rows.ts';
import { gerarEspelhoNotaAvulsa } from './nota-avulsa.ts';
import type { NoteDraft } from './use-note-draft.ts';

interface NoteFooterProps {
  draft: NoteDraft;
  isIssuing: boolean;
  onIssue: () => void;
}

export function NoteFooter({ draft, isIssuing, onIssue }: NoteFooterProps) {
  const { form, kind, blockingReason, error, setError } = draft;
  const { rows, recipient } = form.values;
  const previewing = useSave();
  const [isAsking, setAsking] = useState(false);
  const isBlocked = Boolean(blockingReason);

  function preview() {
    setError(null);
    void previewing.run({
      write: async () => savePdfBlob(await gerarEspelhoNotaAvulsa(form.body), 'espelho-nota-avulsa.pdf'),
      failure: (reason) => setError(apiErrorMessage(reason, 'Não foi possível gerar o espelho.')),
    });
  }

  /** What is confirmed is what the screen showed: no look-up changes the note under the question. */
  function ask() {
    draft.abandonLookup();
    setAsking(true);
  }

  return (
    <div className="shrink-0 border-t border-line">
      {error && (
        <Notice tone="danger" className="mx-5 mt-3">
          {error}
        </Notice>
      )}
      <DialogFooter className="border-t-0 max-sm:grid max-sm:grid-cols-2">
        <p className="col-span-2 text-ink-muted sm:mr-auto">
          {rows.length > 0 ? (
            <>
              {rows.length} {rows.length === 1 ? 'item' : 'itens'} ·{' '}
              <span className="money text-lg font-semibold text-ink">{formatCentavos(itemsTotalCentavos(rows))}</span>
            </>
          ) : (
            blockingReason
          )}
        </p>
        <Button
          icon={<Eye />}
          title={blockingReason ?? undefined}
          disabled={isBlocked || isIssuing}
          busy={previewing.isSaving && 'Ver espelho'}
          onClick={preview}
        >
          Ver espelho
        </Button>
        <Button
          variant="primary"
          icon={<Send />}
          title={blockingReason ?? undefined}
          disabled={isBlocked}
          busy={isIssuing && 'Enviando…'}
          onClick={ask}
        >
          Emitir nota
        </Button>
      </DialogFooter>
      <Confirmation
        open={isAsking}
        onOpenChange={setAsking}
        title={`Emitir ${kind?.titulo.toLowerCase()}?`}
        description={`A nota vai pra SEFAZ em nome de ${recipient.nome || '—'}. Depois de autorizada, só dá pra cancelar em até 24 horas.`}
      >
        <ConfirmationCancel>Voltar</ConfirmationCancel>
        <ConfirmationAction onClick={onIssue}>Emitir nota</ConfirmationAction>
      </Confirmation>
    </div>
  );
}
