import { Plus, X } from 'lucide-react';
import { useRef, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { formatDateBR } from '../../data/dates.ts';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import type { PermissionCode } from '../../data/session/permission-code.ts';
import type { Produto } from '../../products/produto-record.ts';
import { ProductPickerDialog } from '../../sale/picker/product-picker-dialog.tsx';
import { useScansForPicker } from '../../sale/picker/use-scans-for-picker.ts';
import { chargedPrice, optionPriceFault } from '../../sale/ringing/article-price.ts';
import { askBeforeLeaving } from '../../shell/ask-before-leaving.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import { closedStayText } from '../closed-stay-text.ts';
import { adicionarItemEstadia, cancelarEstadia, refreshLodging, removerItemEstadia } from '../hospedagem.ts';
import type { Estadia, ItemEstadia } from '../hospedagem-record.ts';
import { OwnerCancellation } from '../owner-cancellation.tsx';
import { GuestFacts } from './guest-facts.tsx';

/** What the dialog of a stay shows. */
export type StayStep = 'consumo' | 'editar' | 'fechar' | 'faturar';

interface ConsumptionStepProps {
  estadia: Estadia;
  /** Whether the user may do this to the stay as it stands. */
  may: (code: PermissionCode) => boolean;
  onStep: (step: StayStep) => void;
  onClose: () => void;
}

export function ConsumptionStep({ estadia, may, onStep, onClose }: ConsumptionStepProps) {
  const { id, itens } = estadia;
  const [dialog, setDialog] = useState<'product' | 'cancel' | null>(null);
  /** One that no product can post again, such as the room's price. */
  const [removal, setRemoval] = useState<ItemEstadia | null>(null);
  const adding = useSave();
  const removing = useSave();
  /** One after the other: who posts a minibar by keyboard has the next one before the server has answered. */
  const last = useRef(Promise.resolve(true));
  const { temPermissao } = usePermissions();
  const addButton = useScansForPicker();
  const isChanging = adding.isSaving || removing.isSaving;

  // The next article's Enter may come before the focus is back on the button.
  const keys = useDialogKeys(({ key, repeat }) => {
    if (key !== 'Enter' || repeat || document.activeElement !== document.body) return false;
    if (may('hospedagem:itens_adicionar')) setDialog('product');
    return true;
  });

  function add(produto: Produto) {
    setDialog(null);
    const fault = optionPriceFault(produto);
    if (fault) return void toast.error('Não foi possível adicionar o item', fault);
    const item = {
      ...(produto.id && { produto_id: String(produto.id) }),
      descricao: produto.nome || 'Item',
      quantidade: 1,
      valor_unitario_centavos: toCentavos(chargedPrice(produto)),
      ...(produto.peso_kg_final > 0 && { peso_kg: produto.peso_kg_final }),
    };
    const before = last.current;
    const post = () =>
      adding.run({
        // While the next article is posted, the news of a failed one stays, and its retry remains the same write.
        row: item.descricao,
        write: (once) => adicionarItemEstadia(id, once(item)),
        failure: (error) =>
          toast.error('Não foi possível adicionar o item', apiErrorMessage(error, 'Tente novamente.')),
        refresh: refreshLodging,
      });
    last.current = askBeforeLeaving(() => before.then(post));
  }

  const remove = (item: ItemEstadia) =>
    removing.run({
      row: item.id,
      write: () => removerItemEstadia(id, item.id),
      failure: () => toast.error('Não foi possível remover o item'),
      refresh: refreshLodging,
    });

  return (
    <>
      <DialogBody ref={keys} isSteady className="scroll-pb-20 space-y-4">
        <GuestFacts estadia={estadia} onEdit={may('hospedagem:atualizar') ? () => onStep('editar') : undefined} />
        <section>
          <div className="flex min-h-10 items-center justify-between">
            <h3 className="font-semibold">Consumo</h3>
            {may('hospedagem:itens_adicionar') && (
              // Clear of the rows' own buttons: the dialog grows under the hand that clicks for the next item.
              <Button ref={addButton} icon={<Plus />} className="mr-12" onClick={() => setDialog('product')}>
                Adicionar item
              </Button>
            )}
          </div>
          {itens.length === 0 ? (
            <p className="py-6 text-center text-ink-muted">Nenhum item lançado ainda.</p>
          ) : (
            <ul className="divide-y divide-line">
              {itens.map((item) => (
                <li key={item.id} className="flex items-center gap-3 py-2">
                  <div className="min-w-0 flex-1">
                    <p className="font-medium wrap-anywhere">
                      {formatNumberBR(item.quantidade)}x {item.descricao}
                    </p>
                    <p className="text-xs text-ink-muted">{formatCentavos(item.valor_unitario_centavos)} / un.</p>
                  </div>
                  <span className="money font-semibold">{formatCentavos(item.total_centavos)}</span>
                  {may('hospedagem:itens_remover') && (
                    <IconButton
                      label={`Remover ${item.descricao}`}
                      disabled={removing.isSavingRow(item.id)}
                      onClick={() => (item.produto_id ? remove(item) : setRemoval(item))}
                    >
                      <X />
                    </IconButton>
                  )}
                </li>
              ))}
            </ul>
          )}
          <StayTotal estadia={estadia} />
        </section>
        {estadia.status === 'fechada' && (
          <p className="text-ink-muted">
            {closedStayText(estadia, 'Venda gerada')}
            {estadia.data_fechamento && ` — fechada em ${formatDateBR(estadia.data_fechamento)}`}
          </p>
        )}
      </DialogBody>
      <DialogFooter>
        {may('hospedagem:cancelar') && (
          <Button variant="danger-outline" className="sm:mr-auto" onClick={() => setDialog('cancel')}>
            Cancelar estadia
          </Button>
        )}
        <Button onClick={onClose}>Fechar</Button>
        {estadia.a_cobrar_centavos !== undefined && temPermissao('hospedagem:fechar') && (
          <Button variant="primary" onClick={() => onStep('fechar')}>
            Cobrar
          </Button>
        )}
        {estadia.tipo === 'mensal' && itens.length > 0 && may('hospedagem:fechar') && (
          <Button disabled={isChanging} onClick={() => onStep('faturar')}>
            Faturar mês
          </Button>
        )}
        {may('hospedagem:fechar') && (
          <Button variant="primary" disabled={isChanging} onClick={() => onStep('fechar')}>
            Fechar estadia
          </Button>
        )}
      </DialogFooter>
      <ProductPickerDialog
        isOpen={dialog === 'product'}
        onOpenChange={(open) => !open && setDialog(null)}
        onProductSelect={add}
        skipConfirmation
        isOneOfMany
      />
      {removal && (
        <ConfirmDialog
          title={`Remover ${removal.descricao}?`}
          description={`${formatCentavos(removal.total_centavos)} saem da conta, e não há como lançar esse valor de novo.`}
          confirmText="Remover"
          variant="destructive"
          onConfirm={() => remove(removal)}
          onClose={() => setRemoval(null)}
        />
      )}
      {dialog === 'cancel' && (
        <OwnerCancellation
          titulo="Cancelar estadia"
          descricao="A estadia será cancelada sem gerar venda. Um sinal já pago continua como crédito do cliente e abate na próxima estadia. Informe a senha do proprietário."
          success="Estadia cancelada"
          fallback="Senha incorreta."
          write={(senha) => cancelarEstadia(id, senha)}
          onDone={onClose}
          onClose={() => setDialog(null)}
        />
      )}
    </>
  );
}

/** What was paid ahead, as store credit, is what the lines have more than the total. */
function StayTotal({ estadia }: { estadia: Estadia }) {
  const { status, itens, total_centavos, a_cobrar_centavos } = estadia;
  const lines = itens.reduce((sum, item) => sum + item.total_centavos, 0);
  const credit = status === 'aberta' ? lines - total_centavos : 0;
  return (
    <dl className="sticky -bottom-5 -mb-3 space-y-1 border-t border-line bg-surface py-3">
      {credit > 0 && (
        <div className="flex justify-between gap-4 text-ink-muted">
          <dt>Crédito do cliente</dt>
          <dd className="money">- {formatCentavos(credit)}</dd>
        </div>
      )}
      <div className="flex justify-between gap-4 text-base font-semibold">
        <dt>Total</dt>
        <dd className="money">{formatCentavos(total_centavos)}</dd>
      </div>
      {a_cobrar_centavos !== undefined && (
        <div className="flex justify-between gap-4 font-medium text-warning-ink">
          <dt>A cobrar</dt>
          <dd className="money">{formatCentavos(a_cobrar_centavos)}</dd>
        </div>
      )}
    </dl>
  );
}
