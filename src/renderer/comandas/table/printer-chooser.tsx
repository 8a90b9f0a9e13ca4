import { Printer } from 'lucide-react';
import { useState } from 'react';
import type { InstalledPrinter } from '../../../ipc/empresa-bridge.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';

interface PrinterChooserProps {
  printers: readonly InstalledPrinter[];
  isPrinting: boolean;
  onPrint: (printerName: string) => void;
  onClose: () => void;
}

/** Mounted once per opening. */
export function PrinterChooser({ printers, isPrinting, onPrint, onClose }: PrinterChooserProps) {
  const [chosen, setChosen] = useState((printers.find(({ isDefault }) => isDefault) ?? printers[0])?.name);
  return (
    <Dialog open size="sm" onOpenChange={onClose}>
      <DialogHeader icon={<Printer />} title="Selecionar impressora" />
      <DialogBody className="space-y-1">
        {printers.length === 0 && <p className="py-4 text-center text-ink-muted">Nenhuma impressora encontrada.</p>}
        {printers.map(({ name, isDefault }) => (
          <label
            key={name}
            className="flex min-h-12 items-center gap-3 rounded-control px-3 hover:bg-canvas has-checked:bg-accent-soft"
          >
            <input
              type="radio"
              name="printer"
              className="size-4.5 shrink-0 accent-accent"
              checked={name === chosen}
              data-focus={name === chosen || undefined}
              onChange={() => setChosen(name)}
            />
            <span className="min-w-0">
              <span className="block truncate font-medium" title={name}>
                {name}
              </span>
              {isDefault && <span className="block text-xs text-ink-muted">Padrão</span>}
            </span>
          </label>
        ))}
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Cancelar</Button>
        <Button
          variant="primary"
          icon={<Printer />}
          busy={isPrinting && 'Imprimindo...'}
          disabled={!chosen}
          onClick={() => chosen && onPrint(chosen)}
        >
          Imprimir
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
