import { Printer } from 'lucide-react';
import type { NfseReceiptData } from '../../printing/receipts/sale-receipt-content.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import type { Emission } from './emission.ts';
import { EmissionDialog } from './emission-dialog.tsx';

interface NfseEmissionDialogProps {
  nfse: Emission<NfseReceiptData>;
  onRetry: () => void;
  onReprint: () => void;
  onClose: () => void;
}

/** An NFS-e that comes with an NFC-e stands in that note's dialog instead. */
export function NfseEmissionDialog({ nfse, onReprint, ...way }: NfseEmissionDialogProps) {
  return (
    <EmissionDialog
      name="NFS-e"
      emission={nfse}
      isDone={nfse.status !== 'emitindo'}
      noteAction={
        <Button icon={<Printer />} onClick={onReprint}>
          Reimprimir
        </Button>
      }
      {...way}
    >
      {nfse.status === 'sucesso' && <Notice icon={<Printer />}>Imprimindo recibo...</Notice>}
    </EmissionDialog>
  );
}
