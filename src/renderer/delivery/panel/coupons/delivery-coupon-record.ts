import { formatCentavosText } from '../../../data/money.ts';
import { matchesSearch } from '../../../data/search-text.ts';

export interface DeliveryCoupon extends DeliveryCouponPayload {
  id: string;
  /** Counted by the server. */
  total_usos: number;
}

export interface DeliveryCouponPayload {
  nome: string;
  /** In capitals, as it is typed at the checkout. */
  codigo: string;
  tipo_desconto: 'valor_fixo' | 'percentual';
  /** 0 for a percentage. */
  valor_desconto_centavos: number;
  /** 0 for a fixed amount. */
  percentual_desconto: number;
  valor_minimo_pedido_centavos: number;
  /** Null for as often as one likes. */
  limite_uso: number | null;
  /** Times of the business, yyyy-mm-ddThh:mm. */
  validade_inicio: string | null;
  validade_fim: string | null;
  ativo: boolean;
}

export function couponsMatching(coupons: readonly DeliveryCoupon[], search: string): DeliveryCoupon[] {
  return coupons.filter(({ nome, codigo }) => matchesSearch(search, nome, codigo));
}

export function couponDiscountText(coupon: DeliveryCoupon): string {
  const { tipo_desconto, percentual_desconto, valor_desconto_centavos } = coupon;
  if (tipo_desconto === 'percentual') return `${percentual_desconto}% de desconto`;
  return `${plainReais(valor_desconto_centavos)} de desconto`;
}

export function couponUsesText({ total_usos, limite_uso }: DeliveryCoupon): string {
  return limite_uso ? `${total_usos} / ${limite_uso}` : String(total_usos);
}

/** Without thousands points: R$ 1500,00. */
export function plainReais(centavos: number): string {
  return `R$ ${formatCentavosText(centavos)}`;
}
