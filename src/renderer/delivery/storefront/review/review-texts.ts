/*
 * Turns the order into the short texts of the review: when it comes, where it goes and how it is
 * paid. The three functions are independent of one another, only read the order, and return an
 * empty string for a part that doesn't apply.
 */
import { formatCentavos, parseReaisText } from '../../../data/money.ts';
import type { StorefrontPaymentMethod } from '../api/public-store-record.ts';
import type { AddressLines } from '../bag/cart-sheet-props.ts';
import { type StoreAddress, storeAddressLine } from '../bag/store-address-line.ts';
import { type StoreTimes, waitMinutes } from '../checkout/schedule-slot.ts';
import type { ConfirmacaoEndereco, DadosCliente, TipoEntrega } from '../page/storefront-state.ts';
import { chosenPayment } from '../payment/chosen-payment.ts';
import type { ChangeAnswer } from '../payment/chosen-payment-text.ts';
import { addressOneLine } from '../rules/delivery-text-rules.ts';

/** The order as it is shown once more. */
export interface ReviewedOrder extends ChangeAnswer {
  configuracoes: StoreTimes;
  tipoEntrega: TipoEntrega;
  dadosCliente: DadosCliente;
  /** The code of the coupon whose discount is in the total; empty for none. */
  cupomAplicado: string;
  /** The chosen time in words, empty for none. */
  agendamentoTexto: string;
  confirmacaoEndereco: ConfirmacaoEndereco;
  /**
   * Null, or lines without a title, make reviewAddress fall back to the customer's typed address.
   */
  enderecoLinhas: AddressLines | null;
  enderecoLoja: StoreAddress;
  formasPagamento: readonly StorefrontPaymentMethod[];
}

export function reviewTimeText(order: ReviewedOrder): string {
  // A chosen time wins over any estimate, for pickup and delivery alike.
  if (order.agendamentoTexto) return order.agendamentoTexto;
  const wait = waitMinutes(order, order);
  if (order.tipoEntrega === 'retirar') return `Hoje, retirada em até ${wait || 10} min`;
  // A wait of 0 counts as unknown, so a delivery then reads "Hoje, 60 - 70 min".
  const minutes = wait || 60;
  return `Hoje, ${minutes} - ${minutes + 10} min`;
}

export function reviewAddress(order: ReviewedOrder): { principal: string; referencia: string } {
  const { tipoEntrega, enderecoLoja, enderecoLinhas, dadosCliente, confirmacaoEndereco } = order;
  if (tipoEntrega === 'retirar') return { principal: storeAddressLine(enderecoLoja), referencia: '' };
  if (!enderecoLinhas?.titulo) return addressOneLine({ endereco: dadosCliente.endereco, ...confirmacaoEndereco });
  const { titulo, detalhe, referencia } = enderecoLinhas;
  // An empty detail is filtered out before joining, so no separator dangles after the title.
  return {
    principal: [titulo, detalhe].filter(Boolean).join(' · '),
    referencia: referencia && `Referência: ${referencia}`,
  };
}

export function reviewPayment({ dadosCliente, formasPagamento, trocoDefinido, valorTroco }: ReviewedOrder) {
  const { forma, isStoreCredit, isCash } = chosenPayment(dadosCliente.formaPagamentoId, formasPagamento);
  // A typed "50,5" becomes "Troco para R$ 50,50". A blank text means no change, but that is shown
  // only for cash and only once the customer has answered; until then troco stays empty.
  const change = valorTroco.trim() ? `Troco para ${formatCentavos(parseReaisText(valorTroco))}` : 'Sem troco';
  // The fee is the first amount with decimals in the description: "Taxa de R$ 1,99 por pedido"
  // gives "R$ 1,99". Without a description or such an amount it is empty.
  return {
    titulo: isStoreCredit ? 'Pagamento pelo app' : 'Pagamento',
    metodo: isStoreCredit ? 'Saldo Tolvarin' : (forma?.nome ?? 'Não selecionada'),
    troco: isCash && trocoDefinido ? change : '',
    /** A fee that the method's description names, as in "Taxa de R$ 1,99". */
    valor: /R\$\s*\d+[.,]\d+/.exec(forma?.descricao ?? '')?.[0] ?? '',
  };
}
