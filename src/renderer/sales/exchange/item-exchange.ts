import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { dueDayFault } from '../../data/due-day.ts';
import { formatCentavos, roundCentavos, toCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { isOnlinePayment, needsCustomer } from '../../data/payment-codes.ts';
import type { Produto } from '../../products/produto-record.ts';
import { optionPriceFault, pricePerKg, unitPriceOf } from '../../sale/ringing/article-price.ts';
import type { Option } from '../../shell/ui/fields/option-keys.ts';
import { productIdOf, type SaleAmounts, withItemsChanged } from '../after-sale/after-sale-rules.ts';
import { hasReason, type OwnerConsent } from '../after-sale/owner-consent.ts';
import type { ItemVendaDetalhe, TrocaItemPayload, TrocaItemResultado, VendaDetalhe } from '../venda-record.ts';

/** An exchange as it is typed. */
export interface ExchangeValues extends OwnerConsent {
  product: Produto | null;
  /** What its chosen options add to a unit, or to a kilogram. */
  extraCentavos: number;
  quantidade: string;
  /** How a higher total is charged, and until when if that is on credit. */
  metodo: string;
  prazo: string;
  devolucao: TrocaItemPayload['forma_devolucao_diferenca'];
}

type Sale = Pick<VendaDetalhe, 'clienteId' | 'pagamentos' | 'modalidadeVenda'> & SaleAmounts;
type Chosen = Pick<ExchangeValues, 'product' | 'extraCentavos'>;
type Line = Pick<
  ItemVendaDetalhe,
  'id' | 'produtoId' | 'produto_id' | 'quantidade' | 'produto' | 'valorUnitario' | 'trocado'
>;

export function newExchange(item: Line): ExchangeValues {
  const quantidade = quantityText(finiteNumber(item.quantidade) > 0 ? Number(item.quantidade) : 1);
  return {
    product: null,
    extraCentavos: 0,
    quantidade,
    motivo: '',
    senha: '',
    metodo: '',
    prazo: '',
    devolucao: undefined,
  };
}

/** A weighed product brings its weight. No weight is left as the number of pieces of another product. */
export function withProduct(values: ExchangeValues, product: Produto, item: Line, extraCentavos = 0): ExchangeValues {
  const chosen = { ...values, product, extraCentavos };
  if (product.peso_kg_final) {
    // Options are charged once for the whole portion.
    const perKilogram = roundCentavos(extraCentavos / product.peso_kg_final);
    return { ...chosen, extraCentavos: perKilogram, quantidade: quantityText(product.peso_kg_final) };
  }

  const isWeighedLine = item.produto?.tipoVenda === 'peso';
  const isWeight = values.product ? Boolean(values.product.peso_kg_final) : isWeighedLine;
  const pieces = isWeighedLine ? '1' : newExchange(item).quantidade;
  return { ...chosen, quantidade: isWeight ? pieces : values.quantidade };
}

/** What an exchange does to the sale's money, in centavos. `returned` is the product that comes back, as it is today. */
export function exchangeFigures(sale: Sale, item: Line, values: ExchangeValues, returned?: Produto) {
  const { product, extraCentavos, quantidade } = values;
  const quantity = Math.max(0, finiteNumber(Number(quantidade.replace(',', '.'))));
  const leaving = new Set([String(item.id)]);
  const paidInAll = withItemsChanged(sale, leaving).leavingCentavos;
  const paid = paidInAll / item.quantidade;
  const today = priceToday(values, sale);
  const before = priceBefore(sale, item, values, returned);
  // Of three drinks the customer keeps two, with the options that were paid for.
  const isKept = quantity < item.quantidade && String(product?.id) === String(productIdOf(item)) && extraCentavos === 0;
  const instead = isKept ? paid : priceInstead(today, paid, before);
  // Whoever takes trousers for two shirts pays what they cost more than both, and keeps the discount.
  const mostInAll = paidInAll + Math.max(0, today * quantity - before * item.quantidade);
  const price = Math.min(quantity > item.quantidade ? today : instead, mostInAll / (quantity || 1));
  const unitPrice = roundCentavos(price);
  // Two pieces for R$ 103,29 have no price of their own in whole centavos. Only a server that tells `trocado` takes their total.
  const newTotal = roundCentavos((item.trocado === undefined ? unitPrice : price) * quantity);
  const changed = withItemsChanged(sale, leaving, newTotal);
  const difference = product ? changed.difference : 0;
  const pending = sale.pagamentos
    .filter(({ statusPagamento }) => statusPagamento === 'pendente')
    .reduce((sum, { valor, valorRecebido }) => sum + Math.max(0, toCentavos(valor) - toCentavos(valorRecebido)), 0);
  return {
    quantity,
    unitPrice,
    /** What was charged for the item that comes back. */
    currentTotal: changed.leavingCentavos,
    newTotal,
    difference,
    feeChange: changed.feeChange,
    pending,
    /** What the customer gets back once nothing is owed any more. */
    surplus: Math.max(0, -difference - pending),
    needsCharge: difference > 0 && pending === 0,
    hasCustomer: Boolean(sale.clienteId),
  };
}

/** What was paid for a piece goes on counting: a dearer one adds what it costs more, a cheaper one is no dearer than it is. */
function priceInstead(today: number, paid: number, before: number): number {
  return today < before ? Math.min(today, paid) : paid + today - before;
}

/** What a new piece is measured by: the price on the returned line. Another size costs the same, whatever its price did since. */
function priceBefore(sale: Sale, { valorUnitario }: Line, values: ExchangeValues, returned?: Produto): number {
  const sold = toCentavos(valorUnitario);
  if (!returned || returned.tem_componentes) return sold;
  const returnedToday = priceToday({ product: returned, extraCentavos: 0 }, sale);
  const isPricedAlike = toCentavos(values.product?.preco) === toCentavos(returned.preco);
  // A gift has no price on its line.
  return sold === 0 || (isPricedAlike && priceToday(values, sale) === returnedToday) ? returnedToday : sold;
}

function priceToday({ product, extraCentavos }: Chosen, { modalidadeVenda = 'varejo' }: Sale): number {
  if (!product) return 0;
  const price = product.peso_kg_final ? pricePerKg(product) : unitPriceOf(product, modalidadeVenda);
  return toCentavos(price) + extraCentavos;
}

export type ExchangeFigures = ReturnType<typeof exchangeFigures>;

export function differenceMessage({ difference, pending, surplus, hasCustomer }: ExchangeFigures): string {
  const amount = formatCentavos(Math.abs(difference));
  if (difference === 0) return 'Mesmo valor, sem diferença.';
  if (difference > 0) {
    return pending > 0 ? `Soma ${amount} rateado nas parcelas em aberto da venda.` : `Cobra ${amount} a mais.`;
  }
  if (surplus === 0) return `Reduz o valor pendente da venda em ${amount}.`;
  if (pending > 0) {
    const rest = `Escolha abaixo o que fazer com os ${formatCentavos(surplus)} que sobram.`;
    return `Abate ${formatCentavos(pending)} do valor pendente. ${rest}`;
  }
  return hasCustomer
    ? `Devolve ${amount} pro cliente — escolha crédito ou troco abaixo.`
    : `Devolve ${amount} em dinheiro (troco) — essa venda não tem cliente vinculado.`;
}

/** An exchange takes no amounts of a mixed payment and starts no online charge, so these methods would bring in nothing. */
export function chargeOptions(formas: readonly FormaPagamento[], hasCustomer: boolean): Option[] {
  const offered = formas
    .filter(({ codigo, ativo }) => ativo !== false && codigo !== 'prazo')
    .filter(({ codigo }) => codigo !== 'pagamento_misto' && !isOnlinePayment(codigo));
  const options = [...offered.map(({ codigo, nome }) => [codigo, nome] as const), ['prazo', 'A prazo'] as const];
  return options.map(([value, label]) =>
    needsCustomer(value) && !hasCustomer
      ? { value, label, disabled: true, note: 'Venda sem cliente' }
      : { value, label },
  );
}

/** The first thing that is missing, as the title and the text of a toast. */
export function exchangeFault(values: ExchangeValues, figures: ExchangeFigures): [string, string] | null {
  const { needsCharge, quantity, surplus, unitPrice } = figures;
  // In place of a gift, a dish costs nothing, though its options give it a price.
  const unpriced = values.product && unitPrice + values.extraCentavos === 0 && optionPriceFault(values.product);
  if (unpriced) return ['Produto sem preço', unpriced];
  if (quantity <= 0) return ['Quantidade inválida', 'Informe uma quantidade maior que zero.'];
  if (!hasReason(values)) return ['Motivo obrigatório', 'O motivo deve ter pelo menos 15 caracteres.'];
  if (!values.senha.trim()) return ['Senha obrigatória', 'Informe a senha do proprietário.'];
  if (needsCharge && !values.metodo) return ['Forma de pagamento obrigatória', 'Escolha como cobrar a diferença.'];
  if (needsCharge && values.metodo === 'prazo' && !values.prazo) {
    return ['Data obrigatória', 'Escolha a data de vencimento da diferença.'];
  }
  const pastDay = needsCharge && values.metodo === 'prazo' ? dueDayFault(values.prazo) : null;
  if (pastDay) return ['Data inválida', pastDay];
  if (surplus > 0 && !returnForm(values, figures)) {
    return ['Escolha crédito ou troco', 'Diga se a diferença vira crédito pro cliente ou troco em dinheiro.'];
  }
  return null;
}

export function exchangePayload(values: ExchangeValues, figures: ExchangeFigures): TrocaItemPayload {
  const { needsCharge } = figures;
  return {
    produto_id_novo: String(values.product?.id),
    quantidade: figures.quantity,
    valor_unitario_centavos: figures.unitPrice,
    total_centavos: figures.newTotal,
    motivo: values.motivo.trim(),
    senha_proprietario: values.senha,
    metodo_diferenca: needsCharge ? values.metodo : undefined,
    prazo_pagamento_diferenca: needsCharge && values.metodo === 'prazo' ? values.prazo : undefined,
    forma_devolucao_diferenca: returnForm(values, figures),
  };
}

/** What the server made of the difference. */
export function outcomeText(outcome: TrocaItemResultado): string {
  const { credito_gerado_centavos: credit, troco_gerado_centavos: change } = outcome;
  const sentences = [
    credit && `Gerado crédito de ${formatCentavos(credit)} pro cliente.`,
    change && `Devolvido ${formatCentavos(change)} em dinheiro (troco).`,
    outcome.pagamento_gerado_id && 'Cobrança da diferença registrada.',
    outcome.rateado_nas_parcelas_centavos && 'O valor foi ajustado direto nas parcelas em aberto da venda.',
  ];
  return sentences.filter(Boolean).join(' ') || 'A venda foi recalculada.';
}

/** Credit needs a customer to hold it. */
function returnForm({ devolucao }: ExchangeValues, { surplus, hasCustomer }: ExchangeFigures) {
  if (surplus === 0) return undefined;
  return hasCustomer ? devolucao : 'troco';
}

function quantityText(quantity: number): string {
  return String(quantity).replace('.', ',');
}
