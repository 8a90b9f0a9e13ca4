import { useQuery } from '@tanstack/react-query';
import { Download, UserRound } from 'lucide-react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { nfeDaVendaQuery } from '../../sales/notas-fiscais.ts';
import { saveDanfePdf } from '../../sales/save-fiscal-pdf.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { Emission } from './emission.ts';
import { EmissionDialog } from './emission-dialog.tsx';

interface NfeEmissionDialogProps {
  vendaId: string;
  nfe: Emission<{ chave: string }>;
  onRetry: () => void;
  onOtherRecipient: () => void;
  onClose: () => void;
}

export function NfeEmissionDialog({ vendaId, nfe, onRetry, onOtherRecipient, onClose }: NfeEmissionDialogProps) {
  return (
    <EmissionDialog
      name="NF-e"
      emission={nfe}
      isDone={nfe.status !== 'emitindo'}
      noteAction={<DanfeButton vendaId={vendaId} />}
      onRetry={onRetry}
      onClose={onClose}
    >
      {nfe.status === 'sucesso' && (
        <Notice>Baixe o DANFE (PDF) pra entregar ao cliente — a NF-e não sai no cupom térmico.</Notice>
      )}
      {nfe.status === 'erro' && (
        <Button icon={<UserRound />} onClick={onOtherRecipient}>
          Trocar destinatário
        </Button>
      )}
    </EmissionDialog>
  );
}

function DanfeButton({ vendaId }: { vendaId: string }) {
  const notaId = useQuery(nfeDaVendaQuery(vendaId)).data?.nota?.id;
  const { isSaving, run } = useSave();

  function download(id: string) {
    void run({
      write: () => saveDanfePdf(id),
      failure: (error) =>
        toast.error('Erro ao gerar o DANFE', apiErrorMessage(error, 'Não foi possível gerar o PDF do DANFE.')),
    });
  }

  return (
    <Button
      icon={<Download />}
      disabled={!notaId}
      busy={isSaving && 'Baixar DANFE'}
      onClick={() => notaId && download(notaId)}
    >
      Baixar DANFE
    </Button>
  );
}
