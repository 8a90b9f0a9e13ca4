import { FileX } from 'lucide-react';
import { apiErrorDetail } from '../../data/api-error.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { hasReason, reasonLength, shortReasonText } from '../after-sale/owner-consent.ts';
import { OwnerPasswordField, useConsentKeys } from '../after-sale/owner-password-field.tsx';
import { useConsentForm } from '../after-sale/use-consent-form.ts';
import type { NoteCancelled } from '../nota-fiscal-record.ts';
import { cancelarNfe } from '../notas-fiscais.ts';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import { validarSenhaProprietario } from '../vendas.ts';

interface NfeOnlyCancelDialogProps {
  saleId: string;
  onClose: () => void;
  onNoteCancelled?: NoteCancelled;
}

/** Cancels a sale's NF-e, so that it can be issued anew. The sale stays as it is. */
export function NfeOnlyCancelDialog({ saleId, onClose, onNoteCancelled }: NfeOnlyCancelDialogProps) {
  const form = useConsentForm();
  const saving = useSave();
  const keys = useConsentKeys(confirm);
  const consent = form.body;
  const isComplete = hasReason(consent) && consent.senha !== '';
  const tooShort = hasReason(consent) ? null : shortReasonText(consent);

  function confirm() {
    if (!isComplete) return;
    void saving.run({
      write: async () => {
        await validarSenhaProprietario(consent.senha);
        await cancelarNfe(saleId, consent.motivo);
        onNoteCancelled?.(saleId, 'nfe');
      },
      success: ['NF-e cancelada', 'A venda continua normal. Emita a nova NF-e em Buscar vendas.'],
      failure: (error) =>
        toast.error('Não foi possível cancelar a NF-e', apiErrorDetail(error, 'Tente de novo em instantes.')),
      refresh: refreshAfterSale,
      onSaved: onClose,
    });
  }

  return (
    <Dialog ref={keys} open onOpenChange={() => !saving.isSaving && onClose()}>
      <DialogHeader tone="danger" icon={<FileX />} title="Cancelar só a NF-e" />
      <DialogBody isLocked={saving.isSaving} className="space-y-4">
        <p className="text-ink-muted">
          A venda continua normal (pagamento, estoque e financeiro não mudam). Depois de cancelar, emita a nova NF-e em
          Buscar vendas.
        </p>
        <Notice tone="warning">
          A SEFAZ só aceita cancelar até 24 horas depois da autorização. Depois disso ela recusa e a nota continua
          valendo.
        </Notice>
        <Field
          label="Motivo"
          required
          error={consent.motivo ? tooShort : null}
          hint={tooShort ?? `${reasonLength(consent)} caracteres`}
        >
          <TextArea
            placeholder="Ex.: dados da fatura incorretos, nota será emitida novamente"
            {...form.text('motivo')}
          />
        </Field>
        <OwnerPasswordField required placeholder="Digite a senha do proprietário" {...form.text('senha')} />
      </DialogBody>
      <DialogFooter>
        <Button disabled={saving.isSaving} onClick={onClose}>
          Voltar
        </Button>
        <Button
          variant="danger"
          disabled={!isComplete}
          busy={saving.isSaving && 'Cancelando na SEFAZ...'}
          onClick={confirm}
        >
          Cancelar NF-e
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
