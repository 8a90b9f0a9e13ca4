/*
 * Shows the import of an invoice XML as one dialog with two stages: NotaIntake until the review
 * has items, then NotaLines to check them. The state lives in useNotaReview: NotaIntake hands what
 * it read to review.begin, NotaLines works on the same review, and the confirm button calls
 * review.save. The review also supplies the footer's message, the progress and the list of errors.
 */
import { Check, FileUp } from 'lucide-react';
import { useRef } from 'react';
import { useTypedWork } from '../../shell/typed-work.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { NotaIntake } from './nota-intake.tsx';
import { NotaLines } from './nota-lines.tsx';
import { useNotaReview } from './use-nota-review.ts';

interface XmlImportDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /** At least one line was written. The product lists are read again without it. */
  onSuccess?: () => void;
}

/** Turns the lines of a supplier's invoice into products, new or updated. */
export function XmlImportDialog(props: XmlImportDialogProps) {
  // XmlImport is mounted only while the dialog is open, so closing drops the state of its hooks
  // and the next opening starts anew.
  return props.isOpen && <XmlImport {...props} />;
}

function XmlImport({ onClose, onSuccess }: XmlImportDialogProps) {
  const review = useNotaReview(onSuccess, onClose);
  // While isSaving is true the dialog can't be left: onOpenChange does nothing, the header isn't
  // closable and Cancelar is disabled. An obstacle disables the confirm button and is shown before
  // a warning, which disables nothing.
  const { isSaving, selectedCount, obstacle, warning, progress } = review;
  const hasItems = review.items.length > 0;
  const lines = useRef<HTMLDivElement>(null);
  useTypedWork(review.isEdited, lines);

  return (
    <Dialog open size={hasItems ? 'xl' : 'md'} onOpenChange={() => isSaving || onClose()}>
      <DialogHeader
        icon={<FileUp />}
        title="Importar Nota Fiscal XML"
        subtitle="Importe produtos via XML e revise os dados antes de salvar."
        closable={!isSaving}
      />
      <DialogBody ref={lines} data-entered={hasItems || undefined}>
        {hasItems ? <NotaLines review={review} /> : <NotaIntake onRead={review.begin} />}
      </DialogBody>
      {progress.errors.length > 0 && <ErrorLines errors={progress.errors} />}
      <DialogFooter>
        {hasItems && (obstacle ?? warning) && (
          <p className="font-medium text-warning-ink max-sm:order-last sm:mr-auto">{obstacle ?? warning}</p>
        )}
        <Button disabled={isSaving} onClick={onClose}>
          Cancelar
        </Button>
        <Button
          variant="confirm"
          icon={<Check />}
          disabled={obstacle !== null}
          busy={isSaving && `Importando... (${progress.written.length}/${selectedCount})`}
          onClick={review.save}
        >
          Importar {selectedCount} Produto(s)
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

function ErrorLines({ errors }: { errors: string[] }) {
  // Each error starts on a line of its own: whitespace-pre-line keeps the breaks that join puts
  // in.
  return (
    <Notice tone="danger" className="shrink-0 items-start rounded-none px-5">
      Erros ({errors.length})
      <p className="max-h-20 overflow-y-auto font-normal whitespace-pre-line">{errors.join('\n')}</p>
    </Notice>
  );
}
