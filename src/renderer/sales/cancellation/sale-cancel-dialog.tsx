import { Ban } from 'lucide-react';
import { formatQuantity } from '../../printing/item-quantity.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { productIdOf } from '../after-sale/after-sale-rules.ts';
import { hasReason, type OwnerConsent, reasonLength, shortReasonText } from '../after-sale/owner-consent.ts';
import { OwnerPasswordField, useConsentKeys } from '../after-sale/owner-password-field.tsx';
import { ReturningItems } from '../after-sale/returning-items.tsx';
import { type SaleNotes, shownKey } from '../after-sale/sale-notes.ts';
import { useConsentForm } from '../after-sale/use-consent-form.ts';
import { RETURN_NOTE_NEEDED } from '../cancelling-deadline-rules.ts';
import { itemName } from '../details/sale-texts.ts';
import { type NoteKind, noteNames } from '../nota-fiscal-record.ts';
import type { VendaDetalhe } from '../venda-record.ts';
import { MoneyBack } from './money-back.tsx';

interface SaleCancelDialogProps {
  sale: VendaDetalhe;
  notes: SaleNotes;
  /** Those that go with the sale. The others stay valid. */
  cancelledNotes: readonly NoteKind[];
  onConfirm: (consent: OwnerConsent) => void;
  onClose: () => void;
}

/** Tells what cancelling a sale will do, and asks for the reason and the owner's password. */
export function SaleCancelDialog({ sale, notes, cancelledNotes, onConfirm, onClose }: SaleCancelDialogProps) {
  const form = useConsentForm();
  const consent = form.body;
  const isComplete = hasReason(consent) && consent.senha !== '';
  const confirm = () => isComplete && onConfirm(consent);
  const keys = useConsentKeys(confirm);

  return (
    <Dialog ref={keys} open onOpenChange={onClose}>
      <DialogHeader tone="danger" icon={<Ban />} title="Cancelar Venda" subtitle={`Venda #${sale.numero_venda}`} />
      <DialogBody className="space-y-3">
        <p className="font-medium">Tem certeza que deseja cancelar a venda #{sale.numero_venda}?</p>
        <ReturningItems>{stockLines(sale)}</ReturningItems>
        <MoneyBack vendaIds={[sale.id]} />
        <Field
          label="Motivo do Cancelamento"
          required
          hint={
            <span className="flex gap-4">
              {consent.motivo && !hasReason(consent) && (
                <span className="font-medium text-danger-ink">{shortReasonText(consent)}</span>
              )}
              <span className="ml-auto">{reasonLength(consent)} caracteres</span>
            </span>
          }
        >
          <TextArea rows={2} placeholder="Descreva o motivo do cancelamento..." {...form.text('motivo')} />
        </Field>
        <OwnerPasswordField
          label="Senha do Proprietário"
          required
          placeholder="Digite a senha do proprietário"
          {...form.text('senha')}
        />
        {notes.authorized.length > 0 && <NotesWarning notes={notes} cancelledNotes={cancelledNotes} />}
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Voltar</Button>
        <Button variant="danger" disabled={!isComplete} onClick={confirm}>
          Confirmar cancelamento
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

function stockLines({ itens }: VendaDetalhe) {
  // A combo's products go back too.
  const goods = itens.filter((item) => productIdOf(item) || item.produtoComboId);
  if (itens.length === 0) return <li>Carregando itens...</li>;
  if (goods.length === 0) {
    return <li>Nenhum item de produto nesta venda (apenas serviços, que não voltam ao estoque)</li>;
  }
  return goods.map((item) => (
    <li key={item.id}>
      {itemName(item)} - Qtd: {formatQuantity(item.quantidade)}
    </li>
  ));
}

function NotesWarning({ notes, cancelledNotes }: Pick<SaleCancelDialogProps, 'notes' | 'cancelledNotes'>) {
  return (
    <Notice tone="warning">
      <ul className="space-y-1">
        {notes.authorized.map((kind) => (
          <li key={kind}>
            {cancelledNotes.includes(kind) ? (
              <>
                {noteNames[kind]} autorizada será cancelada no {kind === 'nfse' ? 'Sistema Nacional' : 'SEFAZ'}{' '}
                automaticamente
              </>
            ) : (
              RETURN_NOTE_NEEDED
            )}
            {shownKey(notes, kind) && (
              <p className="text-xs font-normal break-all">
                Chave: <span className="font-mono">{shownKey(notes, kind)}</span>
              </p>
            )}
          </li>
        ))}
      </ul>
    </Notice>
  );
}
