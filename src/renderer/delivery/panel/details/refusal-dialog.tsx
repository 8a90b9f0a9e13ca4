import { useState } from 'react';
import { Button } from '../../../shell/ui/button.tsx';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';

interface RefusalDialogProps {
  pedido: DeliveryOrder;
  isRefusing: boolean;
  onRefuse: (motivo: string) => void;
  onClose: () => void;
}

/** The customer will read the reason. */
export function RefusalDialog({ pedido, isRefusing, onRefuse, onClose }: RefusalDialogProps) {
  const [motivo, setMotivo] = useState('');
  return (
    <Dialog open size="sm">
      <DialogHeader
        tone="danger"
        closable={false}
        title="Recusar Pedido"
        subtitle={`#${pedido.numero_pedido} · ${pedido.cliente_nome}`}
      />
      <DialogBody isLocked={isRefusing}>
        <Field label="Motivo da recusa:">
          <TextArea
            rows={4}
            placeholder="Descreva o motivo da recusa..."
            value={motivo}
            onChange={({ target }) => setMotivo(target.value)}
          />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button disabled={isRefusing} onClick={onClose}>
          Cancelar
        </Button>
        <Button
          variant="danger"
          busy={isRefusing && 'Recusando...'}
          disabled={!motivo.trim()}
          onClick={() => onRefuse(motivo)}
        >
          Recusar
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
