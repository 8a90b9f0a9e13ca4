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

/** For a sale of services alone. Beside goods, the NFS-e stands in the dialog of their NFC-e. */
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
