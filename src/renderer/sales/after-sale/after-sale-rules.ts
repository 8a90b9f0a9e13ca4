import { toCentavos } from '../../data/money.ts';
import { amendedSale } from '../amended-sale-rules.ts';
import { isCalledOff, isPending, isUndone, saleStanding } from '../details/sale-standing.ts';
import type { NoteKind } from '../nota-fiscal-record.ts';
import type { ItemVendaDetalhe, VendaDetalhe } from '../venda-record.ts';

type Sale = Pick<VendaDetalhe, 'itens' | 'pagamentos'>;

/** What the money of a sale depends on when its items change. */
export type SaleAmounts = Pick<
  VendaDetalhe,
  'itens' | 'valorTotal' | 'descontoGeralCentavos' | 'comandaTaxaServicoPercentual'
>;

/** An authorised NFC-e names the items, so they stay as they are. */
export function mayChangeItems(sale: Sale, authorized: readonly NoteKind[]): boolean {
  return !isUndone(saleStanding(sale.pagamentos)) && !authorized.includes('nfce');
}

/** Only while nothing was paid, and never the last item. */
export function mayCancelItems(sale: Sale, authorized: readonly NoteKind[]): boolean {
  const counted = sale.pagamentos.filter((payment) => !isCalledOff(payment));
  return mayChangeItems(sale, authorized) && sale.itens.length > 1 && counted.length > 0 && counted.every(isPending);
}

export function productIdOf(item: Pick<ItemVendaDetalhe, 'produtoId' | 'produto_id'>): string | null {
  return item.produtoId ?? item.produto_id ?? null;
}

/** What becomes of a sale's money when the items leave it, and another may come. */
export function withItemsChanged(sale: SaleAmounts, leavingIds: ReadonlySet<string>, addedCentavos?: number) {
  const lines = sale.itens.map(({ id, valorTotal, trocado }) => {
    return { id: String(id), centavos: toCentavos(valorTotal), trocado };
  });
  // A server that doesn't tell which lines came in an exchange takes each at its listed price.
  const countsShares = lines.some(({ trocado }) => trocado !== undefined);
  const amounts = {
    lines,
    total_centavos: countsShares ? toCentavos(sale.valorTotal) : lines.reduce((sum, { centavos }) => sum + centavos, 0),
    desconto_geral_centavos: (countsShares && sale.descontoGeralCentavos) || 0,
    taxa_servico_percentual: (countsShares && sale.comandaTaxaServicoPercentual) || 0,
  };
  return amendedSale(amounts, leavingIds, addedCentavos);
}

/** What the marked items take out of a sale. */
export function itemRemoval(sale: SaleAmounts, markedIds: ReadonlySet<string>) {
  const items = sale.itens.filter(({ id }) => markedIds.has(String(id)));
  const { difference } = withItemsChanged(sale, markedIds);
  return {
    items,
    listedCentavos: items.reduce((sum, { valorTotal }) => sum + toCentavos(valorTotal), 0),
    /** With their share of the discount, and the service fee on them. */
    centavos: -difference,
    newTotalCentavos: toCentavos(sale.valorTotal) + difference,
    isWholeSale: items.length > 0 && items.length >= sale.itens.length,
  };
}

export type ItemRemoval = ReturnType<typeof itemRemoval>;

export function cancelItemsWords(count: number): string {
  return count > 1 ? `Cancelar ${count} itens` : 'Cancelar item';
}
