import type { FormaPagamento } from '../data/company/formas-pagamento-record.ts';

/** What the company calls the payment method of that code. Store credit spells the cards' codes with a hyphen. */
export function paymentLabel(code: string | null, formas: readonly Pick<FormaPagamento, 'codigo' | 'nome'>[]): string {
  const wanted = code?.trim().toLowerCase() ?? '';
  const spellings = [wanted, wanted.replaceAll('-', '_'), wanted.replaceAll('_', '-')];
  const forma = spellings.map((spelling) => formas.find(({ codigo }) => codigo === spelling)).find(Boolean);
  return forma?.nome || unlistedMethods.get(wanted.replaceAll('-', '_')) || code || '';
}

/** Old sales keep a method that the company has switched off since. Without a connection, the online ones aren't listed. */
const unlistedMethods = new Map([
  ['dinheiro', 'Dinheiro'],
  ['pix', 'Pix'],
  ['cartao_credito', 'Cartão de crédito'],
  ['cartao_debito', 'Cartão de débito'],
  ['financiamento', 'Financiamento'],
  ['pagamento_misto', 'Pagamento misto'],
  ['prazo', 'Venda a prazo (Fiado)'],
  ['pre_pago', 'Pré-pago'],
  ['pix_online', 'Pix online'],
  ['cartao_credito_online', 'Crédito online'],
  ['cartao_debito_online', 'Débito online'],
]);
