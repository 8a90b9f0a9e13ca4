import { toCentavos } from '../../data/money.ts';
import { parseCommaDecimalText } from '../../data/numbers.ts';
import { withoutThousandsPoints } from '../../data/product-units.ts';
import type { Produto } from '../../products/produto-record.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import { MOVIMENTO_TIPOS, type MovimentoEstoquePayload, type TipoAjuste } from './movimentos-estoque-record.ts';

export interface AdjustmentForm {
  tipo: TipoAjuste;
  quantidade: string;
  /** Of one unit, in centavos; null while the field is empty. */
  custo: number | null;
  dataCompra: string;
  motivo: string;
}

export function emptyAdjustment(product: Produto, today: string): AdjustmentForm {
  return { tipo: 'entrada', quantidade: '', custo: knownCost(product), dataCompra: today, motivo: '' };
}

function knownCost({ custo }: Produto): number | null {
  return custo > 0 ? toCentavos(custo) : null;
}

export function isOtherCost(typed: number | null, product: Produto): boolean {
  return typed !== null && typed !== knownCost(product);
}

/** An entry without a day corrects the stock, and tells no cost unless another one was typed. */
export function checkAdjustment(
  { tipo, quantidade, custo, dataCompra, motivo }: AdjustmentForm,
  product: Produto,
): CheckedForm<AdjustmentForm, MovimentoEstoquePayload> {
  const isEntry = tipo === 'entrada';
  const tellsCost = isEntry && !product.custo_oculto && custo !== null && (dataCompra || isOtherCost(custo, product));
  return {
    body: {
      productId: product.id,
      type: tipo,
      quantity: parseCommaDecimalText(withoutThousandsPoints(quantidade, product)),
      reason: motivo || `Ajuste manual - ${MOVIMENTO_TIPOS[tipo].label}`,
      custo_unitario: tellsCost ? custo / 100 : undefined,
      data_compra: (isEntry && dataCompra) || undefined,
    },
    errors: {},
  };
}
