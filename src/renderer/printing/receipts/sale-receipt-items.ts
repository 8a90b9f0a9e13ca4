import { leadingNumber } from '../../data/numbers.ts';
import { formatWeight, isWeighedProduct, type ProductUnit, unitLabel } from '../../data/product-units.ts';
import { stripComponentsFromObservation, stripComponentsSuffix } from '../item-components.ts';
import { formatQuantity, itemQuantity } from '../item-quantity.ts';
import { type RecordedAmount, recordedCentavos, recordedReais } from '../recorded-amount.ts';

/** A sold item as the server, the local mirror or the counter has it. */
export type ItemToPrint = {
  quantidade?: RecordedAmount;
  quantity?: RecordedAmount;
  qtd?: RecordedAmount;
  qty?: RecordedAmount;
  quantidade_item?: RecordedAmount;
  descricao?: string | null;
  productName?: string | null;
  produto?: ({ nome?: string | null } & ProductUnit) | null;
  componentes?: unknown;
  observacao?: string | null;
  valorTotal?: RecordedAmount;
  total?: RecordedAmount;
  total_centavos?: RecordedAmount;
  valorUnitario?: RecordedAmount;
  valor_unitario?: RecordedAmount;
  unitPrice?: RecordedAmount;
  precoUnitario?: RecordedAmount;
  valor_unitario_centavos?: RecordedAmount;
};

export interface ReceiptItem {
  descricao: string;
  /** With its unit: 2 un, 500 g. */
  quantidade: string;
  componentes: unknown;
  /** What the operator noted; empty when nothing. */
  observacao: string;
  unitarioCentavos: number;
  totalCentavos: number;
}

export function receiptItem(item: ItemToPrint): ReceiptItem {
  const { produto, componentes, observacao } = item;
  const unitPrice = item.valorUnitario ?? item.valor_unitario ?? item.unitPrice ?? item.precoUnitario;
  return {
    descricao: stripComponentsSuffix(item.descricao || produto?.nome || item.productName || 'Produto', componentes),
    quantidade: quantityWithUnit(item),
    componentes,
    observacao: stripComponentsFromObservation(observacao, componentes),
    unitarioCentavos: recordedReais(unitPrice) ?? recordedCentavos(item.valor_unitario_centavos) ?? 0,
    totalCentavos: recordedReais(item.valorTotal ?? item.total) ?? recordedCentavos(item.total_centavos) ?? 0,
  };
}

function quantityWithUnit(item: ItemToPrint): string {
  const ownFields = Object.entries(item).filter(([, value]) => value != null);
  const product: ProductUnit = { ...item.produto, ...Object.fromEntries(ownFields) };
  const quantity = itemQuantity(item);
  const number = leadingNumber(quantity) ?? 0;
  if (isWeighedProduct(product)) return formatWeight(number, product);
  return `${formatQuantity(quantity)} ${unitLabel(number, product)}`;
}
