import { useQuery } from '@tanstack/react-query';
import { Check, FileDown, Printer, QrCode } from 'lucide-react';
import { useState } from 'react';
import type { InstalledPrinter } from '../../../ipc/empresa-bridge.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { qrCodeDrawing } from '../../printing/qr-code.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import type { Mesa } from '../comanda-record.ts';
import { comandasConfiguracoesQuery } from '../comandas-configuracoes.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { PrinterChooser } from './printer-chooser.tsx';
import { mesaPublicAddress, printQrCard, qrHint, saveQrCardPdf } from './qr-card.ts';

/** The code that guests scan, with the table's PIN. Mounted once per opening. */
export function QrCardDialog({ mesa, onClose }: { mesa: Mesa; onClose: () => void }) {
  const { Mesa, artigo } = useMesaWording();
  const settings = useQuery({ ...comandasConfiguracoesQuery(), staleTime: 60_000 }).data;
  const somenteCardapio = settings?.pedidos_digital_habilitado === false;
  const bridge = getDesktopBridge();
  const [printers, setPrinters] = useState<readonly InstalledPrinter[] | null>(null);
  const printing = useSave();
  const pdf = useActionFeedback({ successDurationMs: 2500 });
  const address = mesaPublicAddress(mesa);

  async function startPrinting() {
    if (bridge) setPrinters(await bridge.listarImpressoras().catch(() => []));
    else await print();
  }

  async function print(printerName?: string) {
    await printing.run({
      write: () => printQrCard(mesa, { somenteCardapio, printerName }),
      failure: 'Erro ao imprimir',
    });
    setPrinters(null);
  }

  return (
    <Dialog
      open
      size="sm"
      aria-label={`QR Code d${artigo} ${Mesa} ${mesa.numero}`}
      aria-labelledby={undefined}
      onOpenChange={onClose}
    >
      <DialogHeader
        icon={<QrCode />}
        title={somenteCardapio ? 'Escanear para ver o cardápio' : 'Escanear para ver comanda'}
        subtitle={[`${Mesa} ${mesa.numero}`, mesa.nome].filter(Boolean).join(' · ')}
      />
      <DialogBody className="space-y-4 text-center">
        <div
          role="img"
          aria-label={address}
          className="mx-auto mt-2 size-50"
          dangerouslySetInnerHTML={{ __html: String(qrCodeDrawing(address)) }}
        />
        {mesa.codigo_acesso && !somenteCardapio && (
          <div className="rounded-card bg-canvas p-3">
            <p className="font-medium">PIN do cliente</p>
            <p className="text-3xl font-semibold tracking-widest tabular-nums">{mesa.codigo_acesso}</p>
            <p className="text-xs text-ink-muted">Informe ao cliente para acessar o cardápio</p>
          </div>
        )}
        <p className="text-ink-muted">{qrHint(somenteCardapio)}</p>
      </DialogBody>
      <DialogFooter>
        {bridge && (
          <Button
            icon={pdf.isSuccess ? <Check /> : <FileDown />}
            busy={pdf.isLoading && 'Salvando...'}
            disabled={printing.isSaving}
            onClick={() => pdf.runWithFeedback(() => saveQrCardPdf(mesa))}
          >
            {pdf.isSuccess ? 'Salvo!' : 'Salvar PDF'}
          </Button>
        )}
        <Button
          variant="primary"
          icon={<Printer />}
          busy={printing.isSaving && 'Imprimindo...'}
          disabled={pdf.isLoading}
          onClick={startPrinting}
        >
          Imprimir
        </Button>
      </DialogFooter>
      {printers && (
        <PrinterChooser
          printers={printers}
          isPrinting={printing.isSaving}
          onPrint={print}
          onClose={() => setPrinters(null)}
        />
      )}
    </Dialog>
  );
}
