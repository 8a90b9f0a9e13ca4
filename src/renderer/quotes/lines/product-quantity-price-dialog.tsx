import { History, PackagePlus, Plus } from 'lucide-react';
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal, parseCommaDecimalText } from '../../data/numbers.ts';
import { withoutThousandsPoints } from '../../data/product-units.ts';
import type { Produto } from '../../products/produto-record.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import type { UltimaVendaProduto } from '../orcamento-record.ts';
import { buscarUltimaVendaProduto } from '../orcamentos.ts';
import { formatCriadoEm } from '../quote-dates.ts';

interface ProductQuantityPriceDialogProps {
  produto: Produto;
  /** For whom the last sale is looked up; without one, it is anybody's. */
  clienteId?: string;
  /** Price and discount stay as they are. */
  travarValor?: boolean;
  onConfirm: (quantidade: number, precoUnitario: number, descontoPorUnidade: number) => void;
  onClose: () => void;
}

/** How many of a product, and at what price. Mount it once per product. */
export function ProductQuantityPriceDialog({
  produto,
  clienteId,
  travarValor = false,
  onConfirm,
  onClose,
}: ProductQuantityPriceDialogProps) {
  const [quantidade, setQuantidade] = useState('1');
  const [preco, setPreco] = useState<number | null>(toCentavos(produto.preco));
  const [desconto, setDesconto] = useState<number | null>(0);
  const discountField = useRef<HTMLInputElement>(null);

  // The quote's lines have two decimals.
  const count = toCentavos(parseCommaDecimalText(withoutThousandsPoints(quantidade, produto))) / 100;
  const price = preco ?? 0;
  const discount = desconto ?? 0;
  const isValid = count > 0 && price > 0;

  function confirm() {
    if (isValid) onConfirm(count, price / 100, discount / 100);
  }

  const keys = useDialogKeys((event, dialog) => {
    const { key, repeat, target } = event;
    if (key !== 'Enter') return false;
    // The Enter that picked the product may still be held down.
    if (repeat) return true;
    if (!(target instanceof HTMLInputElement)) return false;
    const fields = [...dialog.querySelectorAll<HTMLInputElement>('input:enabled')];
    const next = fields[fields.indexOf(target) + 1];
    if (next) next.focus();
    else confirm();
    return true;
  });

  function typeQuantity(input: HTMLInputElement) {
    const typed = limitDecimals(input.value);
    flushSync(() => setQuantidade(typed || '1'));
    // The next digit takes the place of the 1 that the emptied field got.
    if (!typed) input.select();
  }

  return (
    <Dialog open onOpenChange={(open) => !open && onClose()} size="sm">
      <DialogHeader icon={<PackagePlus />} title={produto.nome} subtitle="Defina quantidade e valores" />
      <DialogBody ref={keys} className="space-y-4">
        <Field label="Quantidade">
          <TextField
            inputMode="decimal"
            maxLength={8}
            value={quantidade}
            onChange={(event) => typeQuantity(event.currentTarget)}
          />
        </Field>
        <div className="grid grid-cols-2 gap-4">
          <Field label="Valor Unitário">
            <MoneyField disabled={travarValor} value={preco} onValueChange={setPreco} />
          </Field>
          <Field label="Desc. por unidade (R$)">
            <MoneyField ref={discountField} disabled={travarValor} value={desconto} onValueChange={setDesconto} />
          </Field>
        </div>
        <p className="flex items-baseline justify-between">
          <span className="font-medium">Total</span>
          <span className="money text-2xl font-semibold">
            {formatCentavos(Math.max(0, count * (price - discount)))}
          </span>
        </p>
        <LastSale produtoId={produto.id} clienteId={clienteId} onAnswer={() => discountField.current?.focus()} />
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Cancelar</Button>
        <Button variant="primary" icon={<Plus />} disabled={!isValid} onClick={confirm}>
          Adicionar
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

interface LastSaleProps {
  produtoId: string;
  clienteId?: string;
  onAnswer: () => void;
}

function LastSale({ produtoId, clienteId, onAnswer }: LastSaleProps) {
  /** Undefined until it is asked for; null when there is none. */
  const [sale, setSale] = useState<UltimaVendaProduto | null>();
  const [isSearching, setSearching] = useState(false);

  async function search() {
    setSearching(true);
    setSale(await buscarUltimaVendaProduto(produtoId, clienteId));
    setSearching(false);
    onAnswer();
  }

  return (
    <>
      <Button
        variant="quiet"
        icon={<History />}
        busy={isSearching && 'Buscando...'}
        onClick={search}
        className="w-full"
      >
        {clienteId ? 'Ver última venda para este cliente' : 'Ver última venda deste produto'}
      </Button>
      {sale && (
        <section>
          <h3 className="mb-2 font-medium">Última venda</h3>
          <FactList>
            <Fact label="Venda nº">{sale.numero_venda}</Fact>
            <Fact label="Data">{formatCriadoEm(sale.criado_em)}</Fact>
            <Fact label="Quantidade">{formatTrimmedDecimal(sale.quantidade)}</Fact>
            <Fact label="Valor unitário">{formatCentavos(sale.preco_unitario_centavos)}</Fact>
          </FactList>
        </section>
      )}
      {sale === null && (
        <p role="status" className="text-center text-ink-muted">
          Nenhuma venda encontrada para este produto{clienteId && ' com este cliente'}.
        </p>
      )}
    </>
  );
}

/** Only what belongs to a number, with at most two decimals. */
function limitDecimals(typed: string): string {
  return typed.replace(/[^\d.,]/g, '').replace(/,(\d{0,2}).*$/, ',$1');
}
