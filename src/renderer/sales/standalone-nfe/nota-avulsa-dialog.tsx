/*
 * Takes a note from draft to authorisation in one dialog. The draft holds the form and its error,
 * useSave runs the request, and the answer, once stored, swaps the form for the result. Special
 * care goes to a request without an answer, because sending it again could issue a second note.
 */
import { FilePlus } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { isNetworkFailure } from '../../data/network-failure.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { FieldLock } from '../../shell/ui/fields/field-lock.tsx';
import { relatorioFiscalKey } from '../relatorio-fiscal.ts';
import { IssuedNote } from './issued-note.tsx';
import { destinatariosNotaAvulsaKey, emitirNotaAvulsa } from './nota-avulsa.ts';
import type { NotaAvulsaEmitida } from './nota-avulsa-record.ts';
import { NoteFooter } from './note-footer.tsx';
import { NoteSections } from './sections/note-sections.tsx';
import { useNoteDraft } from './use-note-draft.ts';

interface NotaAvulsaDialogProps {
  aberto: boolean;
  onFechar: () => void;
  /** Begins as the return of this sale. */
  numeroVendaInicial?: string | null;
}

/** Issues an NF-e that belongs to no sale of the counter: repair, warranty, return. Each opening starts afresh. */
export function NotaAvulsaDialog({ aberto, ...opening }: NotaAvulsaDialogProps) {
  // Closing unmounts the inner dialog, which discards the draft and the issued note. The key does
  // the same if the sale number changes while the dialog is open.
  return aberto && <OpenDialog key={opening.numeroVendaInicial} {...opening} />;
}

function OpenDialog({ onFechar, numeroVendaInicial }: Omit<NotaAvulsaDialogProps, 'aberto'>) {
  const draft = useNoteDraft(numeroVendaInicial ?? undefined);
  const issuing = useSave();
  // Null while the form is shown; setting it is what switches to the result.
  const [issued, setIssued] = useState<NotaAvulsaEmitida | null>(null);

  function issue() {
    // Validation comes first, so an invalid form sends nothing and leaves the error shown as it
    // is.
    if (!draft.form.validate()) return;
    draft.setError(null);
    void issuing.run({
      write: () => emitirNotaAvulsa(draft.form.body),
      failure: (reason) => draft.setError(wentUnanswered(reason) ? UNANSWERED : apiErrorMessage(reason)),
      refresh: [relatorioFiscalKey, destinatariosNotaAvulsaKey],
      onSaved: setIssued,
    });
  }

  // Requests to close are ignored while the note is being issued, since unmounting would lose
  // sight of the result. The summary still reads the draft after issuing, so the draft has to
  // outlive the form.
  return (
    <Dialog open onOpenChange={() => issuing.isSaving || onFechar()} size={issued ? 'sm' : 'lg'}>
      {issued ? (
        <IssuedNote
          note={issued}
          summary={`${draft.kind?.titulo} · ${draft.form.values.recipient.nome}`}
          onClose={onFechar}
        />
      ) : (
        <>
          <FieldLock isLocked={issuing.isSaving}>
            <DialogHeader
              icon={<FilePlus />}
              title="Nova nota avulsa"
              subtitle="NF-e sem venda: conserto, garantia, devolução."
            />
            <DialogBody ref={draft.form.ref} className="space-y-6">
              <NoteSections draft={draft} />
            </DialogBody>
          </FieldLock>
          <NoteFooter draft={draft} isIssuing={issuing.isSaving} onIssue={issue} />
        </>
      )}
    </Dialog>
  );
}

/** The server can't tell a repeated request from a second note. */
const UNANSWERED =
  'O servidor não respondeu, e a nota pode ter sido autorizada. Confira no relatório fiscal antes de emitir de novo.';

/**
 * withReason wraps each failure in a new Error, so the network failure sits in its cause; testing
 * the reason itself would look at the wrapper.
 */
function wentUnanswered(reason: unknown): boolean {
  return reason instanceof Error && isNetworkFailure(reason.cause);
}
