import { Minus, Package, Plus, TrendingDown, TrendingUp, TriangleExclamationPoint } from 'lucide-react';
import type { ReactNode } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { formatTrimmedDecimal, keepDecimal } from '../../data/numbers.ts';
import { queryClient } from '../../data/query-client.ts';
import { stockText } from '../../products/list/product-display.ts';
import type { Produto } from '../../products/produto-record.ts';
import { produtosKey } from '../../products/produtos.ts';
import { refreshProducts } from '../../products/refresh-products.ts';
import { FormActionButtons } from '../../shell/form/form-action-buttons.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useBusinessDay } from '../../shell/use-business-day.ts';
import { costsFarMore } from '../purchase-rules.ts';
import { checkAdjustment, emptyAdjustment, isOtherCost } from './adjustment-form.ts';
import { criarMovimentoEstoque } from './movimentos-estoque.ts';
import { MOVIMENTO_TIPOS, type TipoAjuste } from './movimentos-estoque-record.ts';

interface StockAdjustDialogProps {
  isOpen: boolean;
  product: Produto | null;
  onAdjusted?: (adjustment: StockAdjustment) => void;
  onClose: () => void;
}

export interface StockAdjustment {
  tipoMovimento: TipoAjuste;
  quantidadeAjuste: number;
  product: Produto;
  /** Worked out from `product`, not read from the server. */
  estoqueAtualizado: number;
}

/** Records one entry, exit or loss of a product. */
export function StockAdjustDialog({ isOpen, product, ...callbacks }: StockAdjustDialogProps) {
  return isOpen && product && <Adjustment key={product.id} product={product} {...callbacks} />;
}

/** The dialog waits for it: the list behind would still show the old stock, and the goods might be entered again. */
function showNewStock(): Promise<void> {
  refreshProducts();
  return queryClient.invalidateQueries({ queryKey: produtosKey }, { cancelRefetch: false });
}

function Adjustment({ product, onAdjusted, onClose }: Omit<StockAdjustDialogProps, 'isOpen'> & { product: Produto }) {
  const today = useBusinessDay();
  const form = useForm({
    initial: emptyAdjustment(product, today),
    check: (values) => checkAdjustment(values, product),
    isQuick: true,
  });
  const { values, body } = form;
  const saving = useSave();

  function save() {
    if (!form.validate()) return;
    const { type, quantity } = body;
    const estoqueAtualizado = product.estoque + (type === 'entrada' ? quantity : -quantity);
    void saving.run({
      write: (once) => criarMovimentoEstoque(once(body)),
      success: ['Sucesso', 'Estoque ajustado com sucesso'],
      failure: (error) => toast.error('Erro ao ajustar estoque', refusalMessage(error, 'Falha ao ajustar estoque')),
      refresh: showNewStock,
      onSaved() {
        onAdjusted?.({ tipoMovimento: type, quantidadeAjuste: quantity, product, estoqueAtualizado });
        onClose();
      },
    });
  }

  return (
    <Dialog open onOpenChange={onClose} size="sm" className="sm:max-w-lg">
      <DialogHeader icon={<Package />} title="Ajustar Estoque" subtitle={product.nome} />
      <DialogBody isLocked={saving.isSaving}>
        <div ref={form.ref} className="grid gap-4 sm:grid-cols-2">
          <section className="col-span-full rounded-card bg-canvas px-4 py-3">
            <h3 className="text-xs text-ink-muted">Informações do Produto</h3>
            <p className="font-medium">{product.nome}</p>
            <p className="text-ink-muted">
              Estoque atual: <span className="money font-semibold text-ink">{stockText(product)}</span>
            </p>
          </section>
          <Field label="Tipo de Movimento">
            <Select placeholder="Selecione o tipo" options={kinds} {...form.field('tipo')} />
          </Field>
          <Field label="Quantidade" required>
            <QuantityStepper quantity={body.quantity} {...form.field('quantidade')} />
          </Field>
          {values.tipo === 'entrada' && !product.custo_oculto && (
            <Field
              label="Custo de 1 unidade (opcional)"
              hint={isOtherCost(values.custo, product) && costHint(body.custo_unitario, product)}
            >
              <MoneyField {...form.field('custo')} />
            </Field>
          )}
          {values.tipo === 'entrada' && (
            <Field label="Data da compra" hint={!values.dataCompra && 'Em branco, é uma correção do estoque.'}>
              <DateField max={today} {...form.field('dataCompra')} />
            </Field>
          )}
          <Field label="Motivo (opcional)" className="col-span-full">
            <TextField {...typedByHand} placeholder="Motivo do ajuste..." {...form.text('motivo')} />
          </Field>
        </div>
      </DialogBody>
      <FormActionButtons
        saveText="Confirmar Ajuste"
        loading={saving.isSaving}
        disabled={body.quantity <= 0}
        onSave={save}
        onCancel={onClose}
      />
    </Dialog>
  );
}

function costHint(custo: number | undefined, product: Produto): ReactNode {
  return (
    custo !== undefined &&
    costsFarMore(custo, product) && <span className="font-medium text-warning-ink">Custo muito alto, confira.</span>
  );
}

const kinds = (
  [
    { value: 'entrada', icon: <TrendingUp className="text-success" /> },
    { value: 'saida', icon: <TrendingDown className="text-danger" /> },
    { value: 'prejuizo', icon: <TriangleExclamationPoint className="text-warning" /> },
  ] as const
).map((kind) => ({ ...kind, label: MOVIMENTO_TIPOS[kind.value].label }));

interface QuantityStepperProps {
  /** What `value` reads as. */
  quantity: number;
  value: string;
  onValueChange: (typed: string) => void;
}

/** Text, because a browser's number field in another language drops the comma of 0,5 and reads 5. */
function QuantityStepper({ quantity, value, onValueChange }: QuantityStepperProps) {
  const step = (by: number) => onValueChange(formatTrimmedDecimal(Number(Math.max(1, quantity + by).toFixed(3))));
  return (
    <div className="flex items-center gap-1">
      <TextField
        autoFocus
        inputMode="decimal"
        placeholder="Digite a quantidade"
        value={value}
        onChange={({ target }) => onValueChange(keepDecimal(target.value))}
      />
      <IconButton label="Diminuir" size="sm" tabIndex={-1} disabled={quantity <= 1} onClick={() => step(-1)}>
        <Minus />
      </IconButton>
      <IconButton label="Aumentar" size="sm" tabIndex={-1} onClick={() => step(1)}>
        <Plus />
      </IconButton>
    </div>
  );
}
