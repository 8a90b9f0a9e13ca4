import { Download, FileText, LoaderCircle, Printer, Receipt } from 'lucide-react';
import { type ComponentProps, type ReactNode, useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { useDialogKeys } from '../../shell/ui/dialogs/dialog-keys.ts';
import { pressableRowClasses, walkRows } from '../../shell/ui/tables/row-keys.ts';

export type PaperModel = 'termica' | 'a4';
export type PrintModel = PaperModel | 'pdf';

interface ReprintModelChooserProps {
  isOpen: boolean;
  description: string;
  /** Also called before either choice. */
  onClose: () => void;
  onPrint: (model: PaperModel) => void;
  onSavePdf: () => Promise<unknown>;
}

/** Asks whether a document goes to the roll, to a sheet or into a file. */
export function ReprintModelChooser({ isOpen, description, onClose, onPrint, onSavePdf }: ReprintModelChooserProps) {
  const [isSaving, setSaving] = useState(false);
  const inside = useDialogKeys(walkRows);

  function print(model: PaperModel) {
    onClose();
    onPrint(model);
  }

  function savePdf() {
    const end = () => setSaving(false);
    onClose();
    setSaving(true);
    onSavePdf().then(end, end);
  }

  return (
    <Dialog open={isOpen} onOpenChange={(open) => !open && onClose()} size="sm">
      <DialogHeader icon={<Printer />} title="Modelo de impressão" />
      <DialogBody ref={inside} className="space-y-2">
        <p className="pb-1 text-ink-muted">{description}</p>
        <PaperModels onChoose={print} />
        <Model
          icon={isSaving ? <LoaderCircle className="animate-spin" /> : <Download />}
          name="PDF"
          place="Salvar no computador"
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
      <Model
        icon={<Receipt />}
        name="Térmica"
        place="Impressora balcão"
        onClick={() => onChoose('termica')}
        data-focus
      />
      <Model icon={<FileText />} name="A4" place="Documentos A4" onClick={() => onChoose('a4')} />
    </>
  );
}

function Model({ icon, name, place, ...button }: ComponentProps<'button'> & { icon: ReactNode; place: string }) {
  return (
    <button
      type="button"
      data-row
      {...button}
      className={classes(
        pressableRowClasses,
        'border border-line-strong disabled:bg-sunken disabled:text-ink-faint [&>svg]:size-5 [&>svg]:text-ink-muted',
      )}
    >
      {icon}
      <span>
        <span className="block text-base font-medium">{name}</span>
        <span className="block text-ink-muted">{place}</span>
      </span>
    </button>
  );
}
