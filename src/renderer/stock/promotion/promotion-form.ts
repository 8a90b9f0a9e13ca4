/*
 * Translates a promotion between the server's record and the texts of the form, and checks it
 * against the normal price. Prices are compared in centavos, and priceError decides for both the
 * check and the discount what counts as a promotion.
 */
import { formatCentavosText, parseReaisText, toCentavos } from '../../data/money.ts';
import type { Promocao, PromocaoPayload } from '../../products/produto-record.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';

export interface PromotionForm {
  preco: string;
  inicio: string;
  fim: string;
  descricao: string;
}

export function emptyPromotion(inicio: string): PromotionForm {
  return { preco: '', inicio, fim: '', descricao: '' };
}

export function promotionFormOf({ preco_promocional, data_inicio, data_fim, descricao }: Promocao): PromotionForm {
  return {
    preco: formatCentavosText(toCentavos(preco_promocional)),
    inicio: dayOf(data_inicio),
    fim: dayOf(data_fim),
    descricao: descricao ?? '',
  };
}

/** The server sends these days with a time, which no zone may shift. */
function dayOf(time: string | null): string {
  // '2026-03-01T00:00:00Z' gives '2026-03-01'; read as a Date in São Paulo it would be the day
  // before. Null gives an empty text.
  return time?.split('T')[0] ?? '';
}

export function checkPromotion(
  { preco, inicio, fim, descricao }: PromotionForm,
  normalPrice: number,
): CheckedForm<PromotionForm, PromocaoPayload> {
  const centavos = parseReaisText(preco);
  // The body is built even when there are errors, since the dialog also works out the discount
  // from it.
  return {
    body: {
      preco_promocional: centavos / 100,
      data_inicio: inicio,
      data_fim: fim || undefined,
      descricao: descricao.trim() ? descricao : undefined,
    },
    errors: {
      preco: priceError(centavos, toCentavos(normalPrice)),
      inicio: inicio ? null : 'Informe a data de início da promoção.',
    },
  };
}

function priceError(centavos: number, normalCentavos: number): string | null {
  if (centavos <= 0) return 'Informe um preço promocional válido.';
  return centavos < normalCentavos ? null : 'O preço promocional deve ser menor que o preço normal.';
}

/** What the customer saves; nothing at a price that is no promotion. */
export function promotionDiscount(price: number, normalPrice: number): { centavos: number; percent: number } {
  const normal = toCentavos(normalPrice);
  // Past this check the price is above 0 and below normal, so the division below can't be by zero.
  if (priceError(toCentavos(price), normal)) return { centavos: 0, percent: 0 };
  const centavos = normal - toCentavos(price);
  // 100 reais lowered to 99.90 save 10 centavos, which round to 0 percent.
  return { centavos, percent: Math.round((centavos / normal) * 100) };
}
