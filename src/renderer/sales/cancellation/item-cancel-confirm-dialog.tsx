import { PackageMinus } from 'lucide-react';
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { formatQuantity } from '../../printing/item-quantity.ts';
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
import { cancelItemsWords, type ItemRemoval } from '../after-sale/after-sale-rules.ts';
import { toastFailedChange } from '../after-sale/failure-toast.ts';
import { refusedOffline } from '../after-sale/online-only.ts';
import { hasReason, reasonLength, SHORTEST_REASON } from '../after-sale/owner-consent.ts';
import { OwnerPasswordField, useConsentKeys } from '../after-sale/owner-password-field.tsx';
import { useConsentForm } from '../after-sale/use-consent-form.ts';
import { itemName } from '../details/sale-texts.ts';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import type { VendaDetalhe } from '../venda-record.ts';
import { cancelarItensVenda } from '../vendas.ts';

interface ItemCancelConfirmDialogProps {
  sale: VendaDetalhe;
  removal: ItemRemoval;
  /** Authorised: it goes on naming the items. */
  hasNfe: boolean;
  onClose: () => void;
  /** Called just before `onClose`. */
  onCancelled: () => void;
}

/** Takes the marked items out of a sale that is not paid yet. */
export function ItemCancelConfirmDialog({ sale, removal, hasNfe, onClose, onCancelled }: ItemCancelConfirmDialogProps) {
  const form = useConsentForm();
  const saving = useSave();
  const keys = useConsentKeys(confirm);
  const consent = form.body;
  const isComplete = hasReason(consent) && consent.senha.trim() !== '';
  const count = removal.items.length;

  function confirm() {
    if (!isComplete || refusedOffline('cancelar itens da venda')) return;
    const ids = removal.items.map(({ id }) => String(id));
    void saving.run({
      write: async () => tellCancelled(count, await cancelarItensVenda(sale.id, ids, consent.motivo, consent.senha)),
      failure: (error) =>
        toastFailedChange(error, 'Nada foi cancelado', 'Não foi possível cancelar os itens selecionados.'),
      refresh: refreshAfterSale,
      onSaved: () => {
        onCancelled();
        onClose();
      },
    });
  }

  return (
    <Dialog ref={keys} open onOpenChange={() => !saving.isSaving && onClose()}>
      <DialogHeader
        tone="danger"
        icon={<PackageMinus />}
        title={count > 1 ? `Cancelar ${count} itens?` : 'Cancelar este item?'}
      />
      <DialogBody isLocked={saving.isSaving} className="space-y-3">
        <p className="text-ink-muted">
          {count > 1 ? 'Eles saem' : 'Ele sai'} da venda, o valor a receber diminui e os produtos voltam para o estoque.
        </p>
        <RemovalSummary removal={removal} total={sale.valorTotal} />
        {hasNfe && removal.items.some(({ servicoId }) => !servicoId) && (
          <Notice tone="warning">
            A NF-e continua com os itens de antes. Em até 24 horas, cancele-a e emita outra. Depois disso, emita a nota
            de devolução.
          </Notice>
        )}
        <Field
          label="Motivo"
          hint={
            hasReason(consent) ? 'ok' : `mínimo ${SHORTEST_REASON} letras · ${reasonLength(consent)}/${SHORTEST_REASON}`
          }
        >
          <QuickReasons chosen={consent.motivo} onChoose={(motivo) => form.change({ motivo })} />
          <TextArea rows={2} placeholder="Escolha um motivo acima ou escreva o seu" {...form.text('motivo')} />
        </Field>
        <OwnerPasswordField placeholder="Digite a senha" {...form.text('senha')} />
      </DialogBody>
      <DialogFooter>
        <Button disabled={saving.isSaving} onClick={onClose}>
          Voltar
        </Button>
        <Button variant="danger" disabled={!isComplete} busy={saving.isSaving && 'Cancelando...'} onClick={confirm}>
          {cancelItemsWords(count)}
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

function RemovalSummary({ removal, total }: { removal: ItemRemoval; total: number }) {
  return (
    <div className="rounded-card bg-canvas px-4 py-3">
      <ul className="max-h-24 overflow-y-auto">
        {removal.items.map((item) => (
          <li key={item.id} className="flex justify-between gap-4">
            <span className="truncate" title={itemName(item)}>
              {formatQuantity(item.quantidade)}× {itemName(item)}
            </span>
            <span className="money">{formatCurrency(item.valorTotal)}</span>
          </li>
        ))}
      </ul>
      <dl className="mt-2 grid grid-cols-[1fr_auto] items-baseline gap-x-4 border-t border-line pt-2">
        <dt className="text-ink-muted">
          Sai da venda{removal.centavos !== removal.listedCentavos && ', já com descontos e taxas'}
        </dt>
        <dd className="money text-right font-medium text-danger-ink">− {formatCentavos(removal.centavos)}</dd>
        <dt className="font-medium">Novo total da venda</dt>
        <dd className="money text-base font-semibold">
          <s className="mr-1 text-sm font-normal text-ink-muted">{formatCurrency(total)}</s>{' '}
          {formatCentavos(removal.newTotalCentavos)}
        </dd>
      </dl>
    </div>
  );
}

function QuickReasons({ chosen, onChoose }: { chosen: string; onChoose: (reason: string) => void }) {
  return (
    <div className="mb-2 grid gap-1.5 sm:grid-cols-2">
      {quickReasons.map((reason) => (
        <Button
          key={reason}
          size="sm"
          aria-pressed={reason === chosen}
          className="max-sm:h-10 aria-pressed:border-accent aria-pressed:bg-accent-soft aria-pressed:text-accent-ink"
          onClick={() => onChoose(reason)}
        >
          {reason}
        </Button>
      ))}
    </div>
  );
}

const quickReasons = [
  'Cliente desistiu dos itens',
  'Item lançado por engano',
  'Produto com defeito ou avaria',
  'Produto em falta no estoque',
];

function tellCancelled(count: number, { aviso_estoque }: { aviso_estoque?: string }): void {
  const title = count > 1 ? `${count} itens cancelados` : 'Item cancelado';
  toast.success(title, 'A venda foi recalculada e os produtos voltaram para o estoque.');
  if (aviso_estoque) toast.error('Confira o estoque', aviso_estoque);
}
