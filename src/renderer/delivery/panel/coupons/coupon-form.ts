import { formatTrimmedDecimal, parseCommaDecimalText } from '../../../data/numbers.ts';
import type { CheckedForm } from '../../../shell/form/use-form.ts';
import type { DeliveryCoupon, DeliveryCouponPayload } from './delivery-coupon-record.ts';

export interface CouponForm {
  nome: string;
  codigo: string;
  tipo_desconto: DeliveryCoupon['tipo_desconto'];
  /** What was typed for the other type stays, and isn't sent. */
  valorCentavos: number | null;
  percentual: string;
  minimoCentavos: number | null;
  limite: string;
  inicio: string;
  fim: string;
  ativo: boolean;
}

export function couponFormOf(coupon: DeliveryCoupon | null): CouponForm {
  return {
    nome: coupon?.nome ?? '',
    codigo: coupon?.codigo ?? '',
    tipo_desconto: coupon?.tipo_desconto ?? 'valor_fixo',
    valorCentavos: coupon?.valor_desconto_centavos || null,
    percentual: coupon?.percentual_desconto ? formatTrimmedDecimal(coupon.percentual_desconto) : '',
    minimoCentavos: coupon?.valor_minimo_pedido_centavos || null,
    limite: String(coupon?.limite_uso ?? ''),
    inicio: toTheMinute(coupon?.validade_inicio),
    fim: toTheMinute(coupon?.validade_fim),
    ativo: coupon?.ativo ?? true,
  };
}

/** What is wrong with a coupon, the server says. */
export function checkCoupon(form: CouponForm): CheckedForm<CouponForm, DeliveryCouponPayload> {
  const isPercentage = form.tipo_desconto === 'percentual';
  const body = {
    nome: form.nome,
    codigo: form.codigo,
    tipo_desconto: form.tipo_desconto,
    valor_desconto_centavos: isPercentage ? 0 : (form.valorCentavos ?? 0),
    percentual_desconto: isPercentage ? parseCommaDecimalText(form.percentual) : 0,
    valor_minimo_pedido_centavos: form.minimoCentavos ?? 0,
    limite_uso: form.limite === '' ? null : Number(form.limite),
    validade_inicio: form.inicio || null,
    validade_fim: form.fim || null,
    ativo: form.ativo,
  };
  return { body, errors: {} };
}

function toTheMinute(time: string | null | undefined): string {
  return (time ?? '').slice(0, 'yyyy-mm-ddThh:mm'.length);
}
