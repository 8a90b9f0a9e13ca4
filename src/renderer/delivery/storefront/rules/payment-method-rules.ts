import { isOnlinePayment } from '../../../data/payment-codes.ts';
import type { StorefrontPaymentMethod, StorefrontSettings } from '../api/public-store-record.ts';
import { lowerText } from './delivery-text-rules.ts';

/** Stands for the customer's credit at the store, "Saldo Tolvarin"; no stored payment method has this id. */
export const STORE_CREDIT_METHOD_ID = 'tolvarin_saldo';

const WALLETS = ['apple', 'google', 'nubank'];

type NamedMethod = Pick<StorefrontPaymentMethod, 'nome' | 'codigo' | 'descricao'>;

/** Paid on the site, before the order goes to the store. */
export function isOnlinePaymentMethod(method: NamedMethod | null | undefined): boolean {
  if (!method) return false;
  const [code, name, description] = [method.codigo, method.nome, method.descricao].map(lowerText) as TextTriple;
  if (isOnlinePayment(code) || name.includes('online') || description.includes('online')) return true;
  if (['credito_cliente', 'prazo'].includes(code)) return false;
  return WALLETS.some((wallet) => name.includes(wallet));
}

type TextTriple = [string, string, string];

/** What the customer pays for an online method, on top of the order. */
export function onlinePaymentFeeCentavos(
  method: NamedMethod | null | undefined,
  settings: Partial<StorefrontSettings> | null | undefined,
): number {
  const fees = new Map([
    ['pix_online', settings?.taxa_cliente_pix_online_centavos],
    ['cartao_credito_online', settings?.taxa_cliente_cartao_credito_online_centavos],
    ['cartao_debito_online', settings?.taxa_cliente_cartao_debito_online_centavos],
  ]);
  return Number(fees.get(lowerText(method?.codigo))) || 0;
}
