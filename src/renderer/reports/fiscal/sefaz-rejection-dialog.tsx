/*
 * Shows the type, number, error code and message of a rejected note in a small dialog, leaving out
 * the details that the note lacks. It keeps no state: the note list mounts it with a note and
 * removes it on close.
 */
import { TriangleAlert } from 'lucide-react';
import type { NotaFiscal } from '../../sales/relatorio-fiscal-record.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';

/** Why the tax authority refused a note. */
export function SefazRejectionDialog({ nota, onClose }: { nota: NotaFiscal; onClose: () => void }) {
  // The type is printed from its raw code, so 'nfce' reads NFCE here.
  const { tipo, numero, erro_codigo, erro_mensagem } = nota;
  // The dialog is open for as long as it is mounted, so the one change it can report is closing,
  // and onClose has to unmount it.
  return (
    <Dialog open onOpenChange={onClose} size="sm">
      <DialogHeader icon={<TriangleAlert />} tone="warning" title="Nota rejeitada pela SEFAZ" />
      <DialogBody className="space-y-4">
        <FactList>
          <Fact label="Tipo">{tipo.toUpperCase()}</Fact>
          {numero && <Fact label="Nº da nota">{numero}</Fact>}
          {erro_codigo && (
            <Fact label="Código" className="font-mono">
              {erro_codigo}
            </Fact>
          )}
        </FactList>
        {erro_mensagem && (
          <div className="rounded-card bg-warning-soft px-4 py-3 text-warning-ink">
            <p className="text-xs font-semibold">Mensagem da SEFAZ</p>
            <p className="wrap-break-word">{erro_mensagem}</p>
          </div>
        )}
      </DialogBody>
    </Dialog>
  );
}
