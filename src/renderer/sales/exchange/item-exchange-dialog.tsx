import { useQuery } from '@tanstack/react-query';
import { ArrowLeftRight, Banknote, Check, Wallet } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { dueDayFault } from '../../data/due-day.ts';
import { formatCentavos } from '../../data/money.ts';
import { needsCustomer } from '../../data/payment-codes.ts';
import type { Produto } from '../../products/produto-record.ts';
import { produtoQuery } from '../../products/produtos.ts';
import { ProductPickerDialog } from '../../sale/picker/product-picker-dialog.tsx';
import { useCaixaGuard } from '../../sale/register/use-caixa-guard.tsx';
import { asksForOptions, unitPriceOf } from '../../sale/ringing/article-price.ts';
import { ProductOptionsDialog } from '../../sale/ringing/product-options-dialog.tsx';
import { type FormFields, useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import type { Option } from '../../shell/ui/fields/option-keys.ts';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { productIdOf } from '../after-sale/after-sale-rules.ts';
import { toastFailedChange } from '../after-sale/failure-toast.ts';
import { OwnerPasswordField, useConsentKeys } from '../after-sale/owner-password-field.tsx';
import { itemName, quantityText } from '../details/sale-texts.ts';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import type { ItemVendaDetalhe, VendaDetalhe } from '../venda-record.ts';
import { trocarItemVenda } from '../vendas.ts';
import {
  chargeOptions,
  differenceMessage,
  type ExchangeFigures,
  type ExchangeValues,
  exchangeFault,
  exchangeFigures,
  exchangePayload,
  newExchange,
  outcomeText,
  withProduct,
} from './item-exchange.ts';

interface ItemExchangeDialogProps {
  sale: VendaDetalhe;
  item: ItemVendaDetalhe;
  formas: readonly FormaPagamento[];
  /** Authorised: it goes on naming the item. */
  hasNfe: boolean;
  onClose: () => void;
}

/** Swaps one line of a sale for another product. It begins with the product picker, and gives way to it when asked. */
export function ItemExchangeDialog({ sale, item, formas, hasNfe, onClose }: ItemExchangeDialogProps) {
  const [isPicking, setPicking] = useState(true);
  /** Picked, but its options are still to be chosen. */
  const [configured, setConfigured] = useState<Produto | null>(null);
  const { data: returned } = useQuery(produtoQuery(String(productIdOf(item))));
  const form = useForm({ initial: newExchange(item), check: (body) => ({ body, errors: {} }) });
  const saving = useSave();
  const { ensureCaixaAberto, checkingStatus, caixaGuardModal } = useCaixaGuard();
  const isBusy = saving.isSaving || checkingStatus;
  const keys = useConsentKeys(confirm);
  const { product } = form.values;
  const figures = exchangeFigures(sale, item, form.values, returned);

  function pick(picked: Produto) {
    if (asksForOptions(picked, unitPriceOf(picked, null), false)) setConfigured(picked);
    else take(picked);
  }

  function take(picked: Produto, extraCentavos?: number) {
    setConfigured(null);
    form.change((values) => withProduct(values, picked, item, extraCentavos));
  }

  function confirm() {
    if (!product) return;
    const fault = exchangeFault(form.values, figures);
    if (fault) return void toast.error(...fault);
    const takesMoney = figures.needsCharge && !needsCustomer(form.values.metodo);
    void (takesMoney ? ensureCaixaAberto(exchange) : exchange());
  }

  function exchange() {
    return saving.run({
      write: () => trocarItemVenda(sale.id, item.id, exchangePayload(form.values, figures)),
      success: (outcome) => ['Item trocado', outcomeText(outcome)],
      failure: (error) => toastFailedChange(error, 'Erro ao trocar item', 'Não foi possível trocar este item.'),
      refresh: refreshAfterSale,
      onSaved: onClose,
    });
  }

  if (isPicking) {
    return <ProductPickerDialog isOpen skipConfirmation onOpenChange={setPicking} onProductSelect={pick} />;
  }
  if (configured) {
    return (
      <ProductOptionsDialog
        open
        offersOptions={false}
        product={configured}
        price={unitPriceOf(configured, null)}
        confirmText="Escolher"
        onConfirm={(_, extraCentavos) => take(configured, extraCentavos)}
        onCancel={() => {
          setConfigured(null);
          setPicking(true);
        }}
      />
    );
  }
  return (
    <Dialog
      ref={keys}
      open
      onOpenChange={() => !isBusy && onClose()}
      aria-label="Trocar item da venda"
      aria-labelledby={undefined}
    >
      <DialogHeader icon={<ArrowLeftRight />} title="Trocar item" subtitle={`Venda #${sale.numero_venda}`} />
      <DialogBody isLocked={isBusy} className="space-y-3">
        <div className="grid grid-cols-2 gap-3">
          <LineCard label="Item atual" name={itemName(item)} centavos={figures.currentTotal}>
            <span className="text-sm leading-4 font-medium text-ink">{quantityText(item)}</span>
          </LineCard>
          <LineCard label="Produto novo" name={product?.nome} centavos={figures.newTotal}>
            <Button
              variant="quiet"
              size="sm"
              className="-m-2 text-accent-ink"
              disabled={isBusy}
              onClick={() => setPicking(true)}
            >
              Trocar
            </Button>
          </LineCard>
        </div>
        <div className="grid items-end gap-3 sm:grid-cols-[8rem_1fr]">
          <Field label="Quantidade">
            <TextField inputMode="decimal" {...form.text('quantidade')} />
          </Field>
          {product && (
            <Notice tone={differenceTone(figures)}>
              {differenceMessage(figures)}
              {figures.feeChange !== 0 && ' A taxa de serviço acompanha os itens.'}
            </Notice>
          )}
        </div>
        {figures.needsCharge && <ChargeFields form={form} options={chargeOptions(formas, figures.hasCustomer)} />}
        {figures.surplus > 0 && figures.hasCustomer && <ReturnChoice form={form} />}
        {hasNfe && (
          <Notice tone="warning">
            A NF-e continua com os itens de antes. Em até 24 horas, cancele-a e emita outra. Depois disso, cancele a
            venda e faça outra.
          </Notice>
        )}
        <Field label="Motivo da troca">
          <TextArea placeholder="Descreva o motivo com no mínimo 15 caracteres" {...form.text('motivo')} />
        </Field>
        <OwnerPasswordField placeholder="Digite a senha" {...form.text('senha')} />
      </DialogBody>
      <DialogFooter>
        <Button disabled={isBusy} onClick={onClose}>
          Cancelar
        </Button>
        <Button variant="confirm" icon={<Check />} disabled={!product} busy={isBusy && 'Trocando...'} onClick={confirm}>
          Confirmar troca
        </Button>
      </DialogFooter>
      {caixaGuardModal}
    </Dialog>
  );
}

interface LineCardProps {
  label: string;
  name?: string;
  centavos: number;
  children?: ReactNode;
}

function LineCard({ label, name, centavos, children }: LineCardProps) {
  return (
    <section aria-label={label} className="min-w-0 rounded-card bg-canvas px-4 py-2.5">
      <div className="flex items-center justify-between text-xs text-ink-muted">
        {label}
        {children}
      </div>
      <p className={name ? 'truncate font-medium' : 'text-ink-muted'} title={name}>
        {name ?? 'Nenhum selecionado'}
      </p>
      {name && <p className="money text-base font-semibold">{formatCentavos(centavos)}</p>}
    </section>
  );
}

function differenceTone({ difference }: ExchangeFigures) {
  if (difference === 0) return 'accent';
  return difference > 0 ? 'warning' : 'success';
}

function ChargeFields({ form, options }: { form: FormFields<ExchangeValues>; options: readonly Option[] }) {
  return (
    <div className="grid gap-3 sm:grid-cols-2">
      <Field label="Como cobrar a diferença">
        <Select options={options} {...form.field('metodo')} />
      </Field>
      {form.values.metodo === 'prazo' && (
        <Field label="Vencimento" error={dueDayFault(form.values.prazo)}>
          <DateField {...form.field('prazo')} />
        </Field>
      )}
    </div>
  );
}

function ReturnChoice({ form }: { form: FormFields<ExchangeValues> }) {
  return (
    <div className="grid gap-3 sm:grid-cols-2">
      {returnForms.map(({ devolucao, label, icon }) => (
        <Button
          key={devolucao}
          icon={icon}
          aria-pressed={form.values.devolucao === devolucao}
          className="aria-pressed:border-accent aria-pressed:bg-accent-soft aria-pressed:text-accent-ink"
          onClick={() => form.change({ devolucao })}
        >
          {label}
        </Button>
      ))}
    </div>
  );
}

const returnForms = [
  { devolucao: 'credito', label: 'Gerar crédito', icon: <Wallet /> },
  { devolucao: 'troco', label: 'Troco em dinheiro', icon: <Banknote /> },
] as const;
