import { onlyDigits } from '../../../data/digits.ts';
import type { DeliveryCardData } from '../api/public-order-record.ts';

/** A new card as it is typed. It lives as long as its sheet is open, and is stored nowhere. */
export interface TypedCard {
  holderName: string;
  cardNumber: string;
  expiryMonth: string;
  expiryYear: string;
  ccv: string;
}

export const emptyCard: TypedCard = { holderName: '', cardNumber: '', expiryMonth: '', expiryYear: '', ccv: '' };

/** The card as it goes with the order; null while something is missing. */
export function cardDataOf(typed: TypedCard): DeliveryCardData | null {
  const year = onlyDigits(typed.expiryYear);
  const card = {
    holder_name: typed.holderName.trim().toUpperCase(),
    number: onlyDigits(typed.cardNumber),
    expiry_month: onlyDigits(typed.expiryMonth).slice(0, 2),
    // 2028 is typed where 28 is asked for.
    expiry_year: year.length === 4 ? year.slice(2) : year.slice(0, 2),
    ccv: onlyDigits(typed.ccv).slice(0, 4),
  };
  const isWhole =
    card.holder_name !== '' &&
    card.number.length >= 13 &&
    card.expiry_month.length === 2 &&
    card.expiry_year.length === 2 &&
    card.ccv.length >= 3;
  return isWhole ? card : null;
}
