import { MessageSquareText } from 'lucide-react';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import type { VendaBusca } from '../venda-record.ts';
import { cancelReasonText } from './sale-labels.ts';

export function CancelReasonDialog({ sale, onClose }: { sale: VendaBusca; onClose: () => void }) {
  return (
    <Dialog open size="sm" onOpenChange={onClose}>
      <DialogHeader
        icon={<MessageSquareText />}
        title="Motivo do Cancelamento"
        subtitle={`Venda #${sale.numero_venda || '-'}`}
      />
      <DialogBody>
        <p className="mb-1.5 font-medium">Motivo do cancelamento:</p>
        <p className="rounded-card bg-canvas px-4 py-3 whitespace-pre-wrap wrap-anywhere">{cancelReasonText(sale)}</p>
      </DialogBody>
    </Dialog>
  );
}
