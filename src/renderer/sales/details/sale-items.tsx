import { ArrowLeftRight, X } from 'lucide-react';
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { Button } from '../../shell/ui/button.tsx';
import { AfterSaleButton } from '../after-sale/after-sale-button.tsx';
import { mayCancelItems, mayChangeItems, productIdOf } from '../after-sale/after-sale-rules.ts';
import type { AfterSale } from '../after-sale/use-after-sale.ts';
import { type ItemVendaDetalhe, totalWithPaidCharges, type VendaDetalhe } from '../venda-record.ts';
import { ItemLine } from './item-line.tsx';
import { ItemSelection } from './item-selection.tsx';
import { totalsRows } from './sale-texts.ts';

interface SaleItemsProps {
  sale: VendaDetalhe;
  afterSale: AfterSale;
}

/** What was sold, and how that comes to the total. */
export function SaleItems({ sale, afterSale }: SaleItemsProps) {
  const mayCancel = !afterSale.isReadOnly && mayCancelItems(sale, afterSale.notes.authorized);
  const isSelecting = mayCancel && afterSale.markedIds !== null;
  return (
    <section>
      <div className="flex items-center justify-between">
        <h3 className="font-semibold">Itens ({sale.itens.length})</h3>
        {isSelecting && (
          <Button {...rowButton} onClick={afterSale.endSelection}>
            Sair da seleção
          </Button>
        )}
        {mayCancel && !isSelecting && (
          <AfterSaleButton
            {...rowButton}
            deed="cancelar itens da venda"
            disabled={afterSale.isHeld}
            onPress={() => afterSale.mark([])}
          >
            Cancelar itens
          </AfterSaleButton>
        )}
      </div>
      {isSelecting ? (
        <ItemSelection sale={sale} afterSale={afterSale} />
      ) : (
        <ul className="divide-y divide-line">
          {sale.itens.map((item) => (
            <li key={item.id} className="py-2">
              <ItemLine item={item}>
                {!item.produtoComboId && !afterSale.isReadOnly && (
                  <ItemButtons sale={sale} afterSale={afterSale} item={item} />
                )}
              </ItemLine>
            </li>
          ))}
        </ul>
      )}
      <Totals sale={sale} />
    </section>
  );
}

const rowButton = { variant: 'quiet', size: 'sm', className: 'text-accent-ink last:-mr-2.5 max-sm:h-10' } as const;

function ItemButtons({ sale, afterSale, item }: SaleItemsProps & { item: ItemVendaDetalhe }) {
  const { notes, isHeld, begin, mark } = afterSale;
  return (
    <span className="ml-auto flex sm:-mb-1.5">
      {mayChangeItems(sale, notes.authorized) && productIdOf(item) && (
        <AfterSaleButton
          {...rowButton}
          icon={<ArrowLeftRight />}
          deed="trocar itens da venda"
          disabled={isHeld}
          onPress={() => begin({ kind: 'exchange', item })}
        >
          Trocar item
        </AfterSaleButton>
      )}
      {mayCancelItems(sale, notes.authorized) && (
        <AfterSaleButton
          {...rowButton}
          icon={<X />}
          deed="cancelar itens da venda"
          disabled={isHeld}
          onPress={() => mark([String(item.id)])}
        >
          Cancelar item
        </AfterSaleButton>
      )}
    </span>
  );
}

function Totals({ sale }: { sale: VendaDetalhe }) {
  return (
    <dl className="space-y-1 border-t border-line pt-2">
      {totalsRows(sale).map(({ label, sign, centavos }) => (
        <div key={label} className="flex justify-between gap-4 text-ink-muted">
          <dt>{label}</dt>
          <dd className="money">
            {sign && `${sign} `}
            {formatCentavos(centavos)}
          </dd>
        </div>
      ))}
      <div className="flex justify-between gap-4 text-base font-semibold">
        <dt>Total</dt>
        <dd className="money">{formatCurrency(totalWithPaidCharges(sale))}</dd>
      </div>
    </dl>
  );
}
