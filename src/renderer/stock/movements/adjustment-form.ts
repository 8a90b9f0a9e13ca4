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

export function emptyAdjustment(product: Produto): AdjustmentForm {
  return { tipo: 'entrada', quantidade: '', custo: knownCost(product), dataCompra: '', motivo: '' };
}

function knownCost({ custo }: Produto): string {
  return custo > 0 ? formatCentavosText(toCentavos(custo)) : '';
}

export function isOtherCost(typed: string, product: Produto): boolean {
  return typed.trim() !== '' && typed.trim() !== knownCost(product);
}

/** An entry corrects the stock, unless the day or another cost is given: then it is a purchase. */
export function checkAdjustment(
  { tipo, quantidade, custo, dataCompra, motivo }: AdjustmentForm,
  product: Produto,
  today: string,
): CheckedForm<AdjustmentForm, MovimentoEstoquePayload> {
  const typedCost = product.custo_oculto ? '' : custo.trim();
  const isPurchase = tipo === 'entrada' && Boolean(dataCompra || isOtherCost(typedCost, product));
  const cost = isPurchase && typedCost ? parseDecimalText(typedCost) : undefined;
  return {
    body: {
      productId: product.id,
      type: tipo,
      quantity: parseCommaDecimalText(withoutThousandsPoints(quantidade, product)),
      reason: motivo || `Ajuste manual - ${MOVIMENTO_TIPOS[tipo].label}`,
      custo_unitario: cost,
      data_compra: isPurchase ? dataCompra || today : undefined,
    },
    errors: { custo: Number.isNaN(cost) ? 'Digite o custo de uma unidade, ex.: 12,50' : null },
  };
}
