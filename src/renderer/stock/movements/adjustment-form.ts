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

export function emptyAdjustment({ custo }: Produto, today: string): AdjustmentForm {
  const cost = custo > 0 ? formatCentavosText(toCentavos(custo)) : '';
  return { tipo: 'entrada', quantidade: '', custo: cost, dataCompra: today, motivo: '' };
}

export function checkAdjustment(
  { tipo, quantidade, custo, dataCompra, motivo }: AdjustmentForm,
  product: Produto,
): CheckedForm<AdjustmentForm, MovimentoEstoquePayload> {
  const isEntry = tipo === 'entrada';
  const cost = isEntry && !product.custo_oculto && custo.trim() ? parseDecimalText(custo) : undefined;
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
