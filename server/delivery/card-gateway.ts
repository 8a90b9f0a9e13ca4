import { Refusal } from '../frame/refusal.ts';

export interface CardData {
  holder_name: string;
  number: string;
  expiry_month: string;
  /** Two digits. */
  expiry_year: string;
  ccv: string;
}

/** The gateway is in its test mode: it takes every card but this one, which the README names. */
const DECLINED_NUMBER = '4529000011112228';

/** Charges a card and answers what may be kept of it. */
export function chargeCard({ holder_name, number, expiry_month, expiry_year, ccv }: CardData, now: Date) {
  const isComplete = holder_name?.trim() && /^\d{13,19}$/.test(number) && /^\d{3,4}$/.test(ccv);
  const isMonth = /^(0[1-9]|1[0-2])$/.test(expiry_month) && /^\d\d$/.test(expiry_year);
  if (!isComplete || !isMonth) throw new Refusal(400, 'CARTAO_INVALIDO', 'Confira os dados do cartão.');
  // A card is good until its month is over.
  if (new Date(2000 + Number(expiry_year), Number(expiry_month), 1) <= now) {
    throw new Refusal(402, 'CARTAO_VENCIDO', 'Este cartão está vencido.');
  }
  if (number === DECLINED_NUMBER) {
    throw new Refusal(
      402,
      'CARTAO_RECUSADO',
      'O banco recusou este cartão. Use outro cartão ou outra forma de pagamento.',
    );
  }
  return { bandeira: brands[number.charAt(0)] ?? '', ultimos_4: number.slice(-4), holder_name: holder_name.trim() };
}

const brands: Record<string, string> = { 3: 'Amex', 4: 'Visa', 5: 'Mastercard', 6: 'Elo' };
