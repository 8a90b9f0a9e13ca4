import { Plus, Shirt } from 'lucide-react';
import { useState } from 'react';
import type { Produto } from '../../products/produto-record.ts';
import { ProductPickerDialog } from '../../sale/picker/product-picker-dialog.tsx';
import { useScansForPicker } from '../../sale/picker/use-scans-for-picker.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import type { FormFields } from '../../shell/form/use-form.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { TitledSection } from '../../shell/ui/titled-section.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import { StockAdjustDialog, type StockAdjustment } from '../../stock/movements/stock-adjust-dialog.tsx';
import type { ContratoItem } from '../contrato-record.ts';
import { type ContractFormValues, emptyLine, type ItemLine, productLine } from './contract-form-values.ts';
import { ContractItemRow } from './contract-item-row.tsx';
import { hasFreePiece } from './free-pieces.ts';

interface ContractItemsProps {
  form: FormFields<ContractFormValues>;
  /** Of the contract. */
  tipo: string;
  /** None for a new one. */
  contratoId: string | null;
  /** By a sale that stands: its price can't change any more. */
  isBilled: boolean;
  /** Tells by 1 and -1 how many chosen products are still being looked up. */
  onLookUp: (change: 1 | -1) => void;
}

/** What the contract rents out, and what it charges besides. */
export function ContractItems({ form, tipo, contratoId, isBilled, onLookUp }: ContractItemsProps) {
  const { itens, data_inicio, data_fim } = form.values;
  const [openKey, setOpenKey] = useState<string | null>(null);
  /** The row whose quantity is next, because its product has just been chosen. */
  const [chosenKey, setChosenKey] = useState<string | null>(null);
  const [isPicking, setPicking] = useState(false);
  /** A product without a free piece, while the user is asked about it, and then while its stock is adjusted. */
  const [missing, setMissing] = useState<Produto | null>(null);
  const [adjusting, setAdjusting] = useState<Produto | null>(null);
  const isMounted = useIsMounted();
  const addButton = useScansForPicker();

  function add(line: ItemLine) {
    form.change((values) => ({ itens: [...values.itens, line] }));
    setOpenKey(line.key);
    setChosenKey(line.produto_id && line.key);
  }

  /** An extra charge that nobody has filled in yet is opened again instead. */
  function addExtraCharge() {
    const blank = itens.find((line) => !line.produto_id && !line.descricao && line.valor_unitario_centavos === 0);
    if (blank) setOpenKey(blank.key);
    else add(emptyLine());
  }

  async function choose(product: Produto, quantity: number) {
    onLookUp(1);
    const isFree = await hasFreePiece(product, { tipo, data_inicio, data_fim }, contratoId);
    if (!isMounted.current) return;
    onLookUp(-1);
    if (isFree) add(productLine(product, quantity));
    else setMissing(product);
  }

  function takeAdjusted({ tipoMovimento, estoqueAtualizado, product }: StockAdjustment) {
    if (tipoMovimento === 'entrada' && estoqueAtualizado > 0) {
      add(productLine(product, 1));
      toast.success('Produto liberado para contrato', 'O estoque foi ajustado e o item foi adicionado ao contrato.');
    } else {
      toast.info('Estoque ajustado', 'O ajuste foi salvo, mas o produto ainda não foi adicionado ao contrato.');
    }
  }

  const update = (key: string, changes: Partial<ContratoItem>) =>
    form.change((values) => ({
      itens: values.itens.map((line) => (line.key === key ? { ...line, ...changes } : line)),
    }));
  const remove = (key: string) => form.change((values) => ({ itens: values.itens.filter((line) => line.key !== key) }));

  return (
    <TitledSection
      title="Itens do contrato"
      description="Adicione os itens que fazem parte deste contrato."
      action={
        // Clear of the rows' bins: the list may have moved on under the hand that clicks for the next piece.
        <div className="flex flex-wrap gap-2 max-sm:w-full max-sm:*:flex-1 sm:pr-12">
          <Button ref={addButton} icon={<Shirt />} onClick={() => setPicking(true)}>
            Adicionar produto
          </Button>
          {!isBilled && (
            <Button icon={<Plus />} onClick={addExtraCharge}>
              Adicionar adicional
            </Button>
          )}
        </div>
      }
    >
      {isBilled && (
        <Notice className="mb-3">
          Adicionais, valores, forma de pagamento da locação e parcelas não mudam depois da entrega.
        </Notice>
      )}
      {itens.length === 0 ? (
        <p className="rounded-card bg-canvas px-4 py-6 text-center text-ink-muted">Nenhum item vinculado ainda.</p>
      ) : (
        <ul className="space-y-2">
          {itens.map((line, index) => (
            <ContractItemRow
              key={line.key}
              item={line}
              index={index}
              expandido={line.key === openKey}
              isJustChosen={line.key === chosenKey}
              isFixed={isBilled && !line.produto_id}
              onToggle={() => {
                setOpenKey(line.key === openKey ? null : line.key);
                setChosenKey(null);
              }}
              onAtualizar={(changes) => update(line.key, changes)}
              onRemover={() => remove(line.key)}
            />
          ))}
        </ul>
      )}
      <ProductPickerDialog isOpen={isPicking} skipWeighing onOpenChange={setPicking} onProductSelect={choose} />
      {missing && (
        <ConfirmDialog
          title="Produto sem estoque livre"
          description={`${missing.nome ? `O produto "${missing.nome}"` : 'Este produto'} está sem estoque livre no período selecionado. Ele pode estar com estoque zerado ou já alocado em outro contrato. Deseja ajustar o estoque?`}
          confirmText="Ajustar estoque"
          onConfirm={() => setAdjusting(missing)}
          onClose={() => setMissing(null)}
        />
      )}
      <StockAdjustDialog
        isOpen={adjusting !== null}
        product={adjusting}
        onAdjusted={takeAdjusted}
        onClose={() => setAdjusting(null)}
      />
    </TitledSection>
  );
}
