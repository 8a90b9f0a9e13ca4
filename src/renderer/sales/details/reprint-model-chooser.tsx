import { Download, FileText, LoaderCircle, Printer, Receipt } from 'lucide-react';
import type { ReactNode } from 'react';
import { useSave } from '../../shell/form/use-save.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Choice } from '../../shell/ui/choice.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { walkRows } from '../../shell/ui/tables/row-keys.ts';

export type PaperModel = 'termica' | 'a4';
export type PrintModel = PaperModel | 'pdf';

interface ReprintModelChooserProps {
  isOpen: boolean;
  description: string;
  /** Also called before either choice. */
  onClose: () => void;
  onPrint: (model: PaperModel) => void;
  onSavePdf: () => Promise<unknown>;
  /** What else is chosen, above the models. */
  children?: ReactNode;
}

/** Asks whether a document goes to the roll, to a sheet or into a file. */
export function ReprintModelChooser({
  isOpen,
  description,
  onClose,
  onPrint,
  onSavePdf,
  children,
}: ReprintModelChooserProps) {
  const { isSaving, run } = useSave();
  const inside = useDialogKeys(walkRows);

  function print(model: PaperModel) {
    onClose();
    onPrint(model);
  }

  function savePdf() {
    onClose();
    void run({ write: onSavePdf });
  }

  return (
    <Dialog open={isOpen} onOpenChange={(open) => !open && onClose()} size="sm">
      <DialogHeader icon={<Printer />} title="Modelo de impressão" />
      <DialogBody ref={inside} className="space-y-2">
        <p className="pb-1 text-ink-muted">{description}</p>
        {children}
        <PaperModels onChoose={print} />
        <Choice
          icon={isSaving ? <LoaderCircle className="animate-spin" /> : <Download />}
          name="PDF"
          description="Salvar no computador"
          disabled={isSaving}
          onClick={savePdf}
        />
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Cancelar</Button>
      </DialogFooter>
    </Dialog>
  );
}

/** The rows for the roll and for the sheet, in a dialog that walks its rows. */
export function PaperModels({ onChoose }: { onChoose: (model: PaperModel) => void }) {
  return (
    <>
      <Choice
        icon={<Receipt />}
        name="Térmica"
        description="Impressora balcão"
        onClick={() => onChoose('termica')}
        data-focus
      />
      <Choice icon={<FileText />} name="A4" description="Documentos A4" onClick={() => onChoose('a4')} />
    </>
  );
}
