import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { type ItemVendaDetalhe, totalWithPaidCharges, type VendaDetalhe } from '../venda-record.ts';
import { quantityText, totalsRows } from './sale-texts.ts';

/** What was sold, and how that comes to the total. */
export function SaleItems({ sale }: { sale: VendaDetalhe }) {
  return (
    <section>
      <h3 className="font-semibold">Itens ({sale.itens.length})</h3>
      <ul className="divide-y divide-line">
        {sale.itens.map((item) => (
          <ItemRow key={item.id} item={item} />
        ))}
      </ul>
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
    </section>
  );
}

function ItemRow({ item }: { item: ItemVendaDetalhe }) {
  const name = item.produto?.nome || item.descricao || 'Produto';
  return (
    <li className="flex items-center gap-4 py-2">
      <div className="min-w-0 flex-1">
        <p className="flex items-center gap-2">
          <span className="truncate font-medium" title={name}>
            {name}
          </span>
          {item.brinde && <Badge tone="success">Brinde</Badge>}
          {item.produtoComboId && <Badge tone="violet">Combo</Badge>}
        </p>
        <p className="text-ink-muted tabular-nums">
          {quantityText(item)} × {formatCurrency(item.valorUnitario)}
        </p>
        {item.observacao && <p className="text-xs wrap-break-word text-ink-muted italic">{item.observacao}</p>}
      </div>
      <span className="money font-semibold">{formatCurrency(item.valorTotal)}</span>
    </li>
  );
}
