import { Ban } from 'lucide-react';
import { OwnerPasswordField, useConsentKeys } from '../../sales/after-sale/owner-password-field.tsx';
import { useConsentForm } from '../../sales/after-sale/use-consent-form.ts';
import { MoneyBack } from '../../sales/cancellation/money-back.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import type { Orcamento } from '../orcamento-record.ts';

/** Why a quote is cancelled, and the owner's password. */
export interface QuoteCancellation {
  motivo: string;
  senha_proprietario: string;
}

interface CancelQuoteDialogProps {
  quote: Orcamento;
  isCancelling: boolean;
  onConfirm: (cancellation: QuoteCancellation) => void;
  onClose: () => void;
}

/** Open while it is mounted. What was typed stays after a refusal. */
export function CancelQuoteDialog({ quote, isCancelling, onConfirm, onClose }: CancelQuoteDialogProps) {
  const form = useConsentForm();
  const { motivo, senha } = form.body;
  const isComplete = motivo.length >= SHORTEST_REASON && senha !== '';
  const confirm = () => isComplete && !isCancelling && onConfirm({ motivo, senha_proprietario: senha });
  const keys = useConsentKeys(confirm);
  const { venda_id, numero_venda } = quote;

  return (
    <Dialog ref={keys} open onOpenChange={() => !isCancelling && onClose()} size="sm">
      <DialogHeader tone="danger" icon={<Ban />} title="Cancelar orçamento" subtitle={`Orçamento ${quote.numero}`} />
      <DialogBody isLocked={isCancelling} className="space-y-4">
        <p>
          {venda_id
            ? `Este orçamento gerou a venda #${numero_venda || venda_id}. Ao confirmar, a venda será cancelada e os produtos retornarão ao estoque.`
            : 'Este orçamento será marcado como cancelado.'}
        </p>
        <MoneyBack vendaIds={[venda_id]} />
        <Field label="Motivo do cancelamento" required hint="Minimo de 10 caracteres.">
          <TextArea rows={3} placeholder="Descreva o motivo do cancelamento" {...form.text('motivo')} />
        </Field>
        <OwnerPasswordField required placeholder="Digite a senha do proprietário" {...form.text('senha')} />
      </DialogBody>
      <DialogFooter>
        <Button disabled={isCancelling} onClick={onClose}>
          Voltar
        </Button>
        <Button variant="danger" disabled={!isComplete} busy={isCancelling && 'Cancelando...'} onClick={confirm}>
          {venda_id ? 'Cancelar orçamento e venda' : 'Cancelar orçamento'}
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

const SHORTEST_REASON = 10;
