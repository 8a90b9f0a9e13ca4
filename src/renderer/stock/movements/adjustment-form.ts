import { formatCentavosText, toCentavos } from '../../data/money.ts';
import { parseCommaDecimalText } from '../../data/numbers.ts';
import { withoutThousandsPoints } from '../../data/product-units.ts';
import type { Produto } from '../../products/produto-record.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import {
  MOVIMENTO_TIPOS,
  type MovimentoEstoquePayload,
  parseDecimalText,
  type TipoAjuste,
} from './movimentos-estoque-record.ts';

export interface AdjustmentForm {
  tipo: TipoAjuste;
  quantidade: string;
  custo: string;
  dataCompra: string;
  motivo: string;
}

export function emptyAdjustment(product: Produto, today: string): AdjustmentForm {
  return { tipo: 'entrada', quantidade: '', custo: knownCost(product), dataCompra: today, motivo: '' };
}

function knownCost({ custo }: Produto): string {
  return custo > 0 ? formatCentavosText(toCentavos(custo)) : '';
}

export function isOtherCost(typed: string, product: Produto): boolean {
  return typed.trim() !== '' && typed.trim() !== knownCost(product);
}

/** An entry without a day corrects the stock, and tells no cost unless another one was typed. */
export function checkAdjustment(
  { tipo, quantidade, custo, dataCompra, motivo }: AdjustmentForm,
  product: Produto,
): CheckedForm<AdjustmentForm, MovimentoEstoquePayload> {
  const typedCost = product.custo_oculto ? '' : custo.trim();
  const isEntry = tipo === 'entrada';
  const tellsCost = isEntry && typedCost && (dataCompra || isOtherCost(typedCost, product));
  const cost = tellsCost ? parseDecimalText(typedCost) : undefined;
  return {
    body: {
      productId: product.id,
      type: tipo,
      quantity: parseCommaDecimalText(withoutThousandsPoints(quantidade, product)),
      reason: motivo || `Ajuste manual - ${MOVIMENTO_TIPOS[tipo].label}`,
      custo_unitario: cost,
      data_compra: (isEntry && dataCompra) || undefined,
    },
    errors: { custo: Number.isNaN(cost) ? 'Digite o custo de uma unidade, ex.: 12,50' : null },
  };
}
