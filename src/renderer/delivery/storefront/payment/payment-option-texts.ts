import type { StorefrontPaymentMethod } from '../api/public-store-record.ts';
import { lowerText } from '../rules/delivery-text-rules.ts';

/** Paid on the site, or as the order is handed over. */
export type PaymentSection = 'app' | 'entrega';

export type PaymentKind = 'pix' | 'dinheiro' | 'debito' | 'cartao' | 'prazo' | 'outra';

export function paymentKind({ nome }: StorefrontPaymentMethod): PaymentKind {
  const name = lowerText(nome);
  const found = kindsByName.find(([words]) => words.test(name));
  return found ? found[1] : 'outra';
}

/** The method's own description may name a fee, or the cards that are taken. */
export function paymentOptionDescription(forma: StorefrontPaymentMethod, section: PaymentSection): string {
  return forma.descricao || descriptions[section][paymentKind(forma)];
}

const kindsByName: readonly (readonly [RegExp, PaymentKind])[] = [
  [/pix/, 'pix'],
  [/dinheiro/, 'dinheiro'],
  [/d[eé]bito/, 'debito'],
  [/cr[eé]dito|cart[aã]o/, 'cartao'],
  [/fiado|prazo/, 'prazo'],
];

const change = 'Se precisar de troco, perguntamos em seguida';
const paidNow = 'Pago agora, pelo site';
const cardReader = 'Maquininha na entrega';
export const PAID_LATER = 'Você paga depois, direto pra loja';

const descriptions: Record<PaymentSection, Record<PaymentKind, string>> = {
  app: {
    pix: 'Aprovação na hora',
    dinheiro: change,
    debito: paidNow,
    cartao: paidNow,
    prazo: PAID_LATER,
    outra: paidNow,
  },
  entrega: {
    pix: 'Pix na hora da entrega',
    dinheiro: change,
    debito: cardReader,
    cartao: cardReader,
    prazo: PAID_LATER,
    outra: 'Na entrega',
  },
};
