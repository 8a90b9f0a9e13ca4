import { expect, test } from 'vitest';
import { checkCoupon, couponFormOf } from './coupon-form.ts';
import { couponDiscountText, couponsMatching, couponUsesText, type DeliveryCoupon } from './delivery-coupon-record.ts';

const coupon: DeliveryCoupon = {
  id: 'c1',
  nome: 'Primeira compra',
  codigo: 'BEMVINDO10',
  tipo_desconto: 'percentual',
  valor_desconto_centavos: 0,
  percentual_desconto: 7.5,
  valor_minimo_pedido_centavos: 0,
  limite_uso: null,
  validade_inicio: '2026-03-10T14:30:00',
  validade_fim: null,
  ativo: true,
  total_usos: 3,
};

test('only the discount of the chosen type is sent, and nothing emptied becomes null but the limit', () => {
  const form = couponFormOf(coupon);
  expect(form.percentual).toBe('7,5');
  expect(checkCoupon(form).body).toMatchObject({
    percentual_desconto: 7.5,
    valor_desconto_centavos: 0,
    valor_minimo_pedido_centavos: 0,
    limite_uso: null,
    validade_inicio: '2026-03-10T14:30',
    validade_fim: null,
  });
  expect(checkCoupon({ ...form, tipo_desconto: 'valor_fixo', valorCentavos: 500, limite: '0' }).body).toMatchObject({
    percentual_desconto: 0,
    valor_desconto_centavos: 500,
    limite_uso: 0,
  });
});

test.each([
  [null, '3'],
  [5, '3 / 5'],
  [0, '3'],
])('three uses with the limit %s read "%s"', (limite_uso, text) => {
  expect(couponUsesText({ ...coupon, limite_uso })).toBe(text);
});

test('a coupon is found by part of its name or code, and tells its discount', () => {
  expect(couponsMatching([coupon], '  BEM ')).toHaveLength(1);
  expect(couponsMatching([coupon], 'primeira')).toHaveLength(1);
  expect(couponsMatching([coupon], 'natal')).toHaveLength(0);
  expect(couponDiscountText(coupon)).toBe('7.5% de desconto');
  expect(couponDiscountText({ ...coupon, tipo_desconto: 'valor_fixo', valor_desconto_centavos: 150_000 })).toBe(
    'R$ 1500,00 de desconto',
  );
});
