import { Printer } from 'lucide-react';
import type { NfceReceiptData } from '../../printing/receipts/nfce-receipt-data.ts';
import type { NfseReceiptData } from '../../printing/receipts/sale-receipt-content.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import type { Emission } from './emission.ts';
import { EmissionDialog } from './emission-dialog.tsx';
import { EmissionSteps, NFSE_EMISSION_STEPS } from './emission-steps.tsx';

interface NfceEmissionDialogProps {
  nfce: Emission<NfceReceiptData>;
  /** The note of the sale's services, once its turn has come. */
  nfse: Emission<NfseReceiptData> | null;
  onRetry: () => void;
  onReprint: () => void;
  onClose: () => void;
}

export function NfceEmissionDialog({ nfce, nfse, onRetry, onReprint, onClose, ...dialog }: NfceEmissionDialogProps) {
  const isDone = nfce.status !== 'emitindo' && nfse?.status !== 'emitindo';
  return (
    <EmissionDialog
      {...dialog}
      name="NFC-e"
      emission={nfce}
      isDone={isDone}
      noteAction={
        <Button icon={<Printer />} onClick={onReprint}>
          Reimprimir
        </Button>
      }
      onRetry={onRetry}
      onClose={onClose}
    >
      {nfse && <ServiceNote nfse={nfse} />}
      {isDone && nfce.status === 'sucesso' && <Notice icon={<Printer />}>Imprimindo cupom fiscal...</Notice>}
    </EmissionDialog>
  );
}

function ServiceNote({ nfse }: { nfse: Emission<NfseReceiptData> }) {
  return (
    <>
      <h3 className="font-semibold">Etapa 2 — NFS-e (serviço)</h3>
      <EmissionSteps steps={NFSE_EMISSION_STEPS} status={nfse.status} />
      {nfse.status === 'sucesso' && (
        <Notice tone="success">NFS-e autorizada{nfse.note.chave && ` — ...${nfse.note.chave.slice(-8)}`}</Notice>
      )}
      {nfse.status === 'erro' && <Notice tone="danger">Falha na NFS-e: {nfse.error}</Notice>}
    </>
  );
}
