/*
 * Takes an order from form to kept record. makeOrder serves customers and first checks opening,
 * area and chosen time; makeManualOrder serves the shop and skips those checks. Both go on to
 * placeOrder, which prices the lines, applies coupon, address, payment method and fees, compares
 * the total with the one in the form, and only then numbers the order and starts the payment.
 * keepOrder stores it and hands it to the kitchen, also for orders that come from the marketplace.
 * A failed check throws a Refusal, and the order is not kept.
 */
import { randomBytes } from 'node:crypto';
import { onlyDigits } from '../../src/renderer/data/digits.ts';
import { formatCentavos } from '../../src/renderer/data/money.ts';
import { isValidCpfCnpjOrEmpty } from '../../src/renderer/data/valid-document.ts';
import {
  onlinePaymentFeeCentavos,
  STORE_CREDIT_METHOD_ID,
} from '../../src/renderer/delivery/storefront/rules/payment-method-rules.ts';
import type { Cliente } from '../customers/records/clientes.ts';
import { demandTexts } from '../frame/demand-texts.ts';
import type { NewRecord } from '../frame/record-kind.ts';
import { Refusal } from '../frame/refusal.ts';
import { redeemCoupon } from './coupons.ts';
import { demandWithinArea } from './delivery-area.ts';
import { isTakingOrders, isWithinHours, type Loja } from './loja.ts';
import { type OrderedLine, orderLines } from './order-lines.ts';
import { type CardChoice, payOnSite } from './order-payment.ts';
import { followInKitchen, usualMinutes } from './order-preparation.ts';
import { deliveryPaymentMethods } from './payment-methods.ts';
import { type PedidoDelivery, pedidosDelivery } from './records/pedidos-delivery.ts';

const MINUTE = 60 * 1000;
const WEEK = 7 * 24 * 60 * MINUTE;

/** An order as a customer sends it. */
export interface OrderForm extends CardChoice {
  /**
   * The code tests for 'retirar' alone; anything else is handled as a delivery, with address and
   * fee.
   */
  tipo_entrega: 'entrega' | 'retirar';
  cliente_nome: string;
  cliente_telefone: string;
  cliente_email?: string;
  cliente_cpf?: string;
  /** The chosen time of a scheduled order. */
  previsao_entrega?: string;
  cliente_endereco?: string;
  endereco_numero?: string;
  endereco_complemento?: string;
  endereco_ponto_referencia?: string;
  endereco_bairro?: string;
  endereco_cidade?: string;
  endereco_estado?: string;
  endereco_cep?: string;
  forma_pagamento_id: string;
  /**
   * The amount the customer will hand over in cash, not the change due.
   */
  valor_troco_centavos?: number;
  cupom?: string;
  observacao?: string;
  itens: OrderedLine[];
  /**
   * What the sender was shown. It is compared with the computed total and never stored.
   */
  total_centavos: number;
}

export function makeOrder(loja: Loja, form: OrderForm, cliente?: Cliente, now: Date = new Date()): PedidoDelivery {
  if (!isTakingOrders(loja, now)) {
    throw new Refusal(409, 'LOJA_FECHADA', 'A loja está fechada agora e não pode receber o pedido.');
  }
  // Compares by city, before the rest of the address is checked. A pickup has no area.
  if (form.tipo_entrega !== 'retirar') demandWithinArea(loja, { cidade: (form.endereco_cidade ?? '').trim() });
  if (form.previsao_entrega) demandOfferedTime(loja, new Date(form.previsao_entrega), now);
  return placeOrder(loja, form, { cliente, now });
}

/** Customers choose a time of the coming week. */
function demandOfferedTime(loja: Loja, chosen: Date, now: Date): void {
  // An unreadable date gives NaN, for which the comparison is false, so it is refused here too.
  // Times in the past are left to expectedTimes.
  if (chosen.getTime() < now.getTime() + WEEK && isWithinHours(loja, chosen)) return;
  throw new Refusal(409, 'HORARIO_FECHADO', 'A loja não atende no horário escolhido. Escolha outro.');
}

/** The shop takes an order itself: it may be closed, and deliver anywhere. */
export function makeManualOrder(loja: Loja, form: OrderForm, cliente: Cliente | undefined): PedidoDelivery {
  return placeOrder(loja, form, { cliente, now: new Date(), isManual: true });
}

interface Placing {
  cliente: Cliente | undefined;
  now: Date;
  isManual?: boolean;
}

/** Every order is checked, priced and paid by the store's own records, numbered and kept. */
function placeOrder(loja: Loja, form: OrderForm, { cliente, now, isManual = false }: Placing): PedidoDelivery {
  const { settings } = loja;
  // Number and coupon use the records as of the same moment that is written into the order's
  // history.
  const company = loja.company.asOf(now.toISOString());
  demandTexts(form, {
    ...{ cliente_nome: 100, cliente_telefone: 30, cliente_email: 200, cliente_cpf: 30, cupom: 100, observacao: 1000 },
    ...{ cliente_endereco: 200, endereco_numero: 30, endereco_complemento: 200, endereco_ponto_referencia: 200 },
    ...{ endereco_bairro: 100, endereco_cidade: 100, endereco_estado: 100, endereco_cep: 30 },
  });
  // Two digits of area code and eight of the number make the least of 10; brackets, spaces and
  // dashes don't count.
  if (!form.cliente_nome?.trim() || onlyDigits(form.cliente_telefone).length < 10) {
    throw invalid('Informe seu nome e um telefone com DDD.');
  }
  const itens = orderLines(loja, form.itens);
  const subtotal = itens.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  const coupon = form.cupom ? redeemCoupon(company, form.cupom, subtotal, now) : undefined;
  const address = form.tipo_entrega === 'retirar' ? noAddress : deliveryAddress(form);
  // The two choosers differ: the shop may sell on account to any customer it knows, but can't pick
  // a method that is paid on the site.
  const method = isManual ? manualPaymentMethod(loja, form, cliente) : paymentMethod(loja, form, cliente);
  const fees = {
    valor_taxa_entrega_centavos: form.tipo_entrega === 'retirar' ? 0 : settings.taxa_entrega_fixa_centavos,
    valor_taxa_servico_centavos: isManual ? 0 : onlinePaymentFeeCentavos(method, settings),
  };
  const valor_desconto_centavos = coupon?.desconto ?? 0;
  // A coupon may be worth more than the goods. With 5000 in dishes, 6000 off and a fee of 690 the
  // sum is -310, and the total stays at 0.
  const valor_total_centavos = Math.max(
    0,
    subtotal - valor_desconto_centavos + fees.valor_taxa_entrega_centavos + fees.valor_taxa_servico_centavos,
  );
  // The shop sends its total without the coupon.
  const toldTotal = isManual ? subtotal + fees.valor_taxa_entrega_centavos : valor_total_centavos;
  // Has to stay ahead of payOnSite, so that nobody pays a total other than the one they were
  // shown.
  if (form.total_centavos !== toldTotal) {
    const total = formatCentavos(toldTotal);
    throw new Refusal(409, 'TOTAL_MUDOU', `O total do pedido mudou para ${total}. Confira os valores e envie de novo.`);
  }

  const order = { numero_pedido: company.nextNumber(pedidosDelivery, 'numero_pedido'), valor_total_centavos };
  const pagamento = payOnSite(loja, order, method, form, cliente, now);
  // An order with a pending payment waits outside the shop's list of new ones; takePaidOrder later
  // gives it the arrival status. Without a pending payment it arrives at once.
  const status = pagamento?.status === 'pendente' ? 'aguardando_pagamento' : arrivalStatus(loja);
  return keepOrder(loja, now, {
    ...order,
    status,
    tipo_entrega: form.tipo_entrega === 'retirar' ? 'retirar' : 'entrega',
    canal_origem: 'delivery',
    integracao_externa: null,
    payload_externo: null,
    cliente_id: cliente?.id ?? null,
    cliente_nome: form.cliente_nome.trim(),
    cliente_cpf: form.cliente_cpf ?? '',
    cliente_telefone: form.cliente_telefone,
    cliente_email: form.cliente_email ?? '',
    ...address,
    observacoes: form.observacao ?? '',
    ...expectedTimes(loja, form, now),
    forma_pagamento_id: method.id,
    forma_pagamento_nome: method.nome,
    forma_pagamento_icon: method.icon_classe,
    forma_pagamento_codigo: method.codigo,
    valor_subtotal_centavos: subtotal,
    valor_desconto_centavos,
    ...fees,
    valor_troco_centavos: changeFor(form, method.codigo, valor_total_centavos),
    cupom_id: coupon?.cupom.id ?? null,
    pagamento,
    localizador: null,
    itens,
  });
}

/**
 * What the caller must supply. The fields left out are those keepOrder sets itself, the same way
 * for each new order.
 */
type OrderToKeep = Omit<
  NewRecord<PedidoDelivery>,
  | 'historico_status'
  | 'motivo_recusa'
  | 'cancelamento_cliente_solicitado'
  | 'tracking_code'
  | 'tracking_token'
  | 'visto'
>;

/** The customer can follow it from then on, and the stations have it if it is accepted already. */
export function keepOrder(loja: Loja, now: Date, order: OrderToKeep): PedidoDelivery {
  // The history's first entry and the kitchen get the same instant. The live messages compare a
  // unit's solicitado_em with the latest history entry to tell new dishes from updated ones, so
  // two separate clock readings here would break that.
  const pedido = loja.company.asOf(now.toISOString()).insert(pedidosDelivery, {
    ...order,
    historico_status: [{ status: order.status, em: now.toISOString() }],
    motivo_recusa: null,
    cancelamento_cliente_solicitado: false,
    tracking_code: randomBytes(10).toString('hex'),
    tracking_token: randomBytes(24).toString('base64url'),
    visto: false,
  });
  // After the insert, since it works from the kept order with its id.
  followInKitchen(loja, pedido, now.toISOString());
  return pedido;
}

/** In which status the shop gets an order. */
export function arrivalStatus({ settings }: Pick<Loja, 'settings'>): 'novo' | 'aceito' {
  // With automatic acceptance the order skips 'novo', and nobody has to press accept.
  return settings.aceite_automatico ? 'aceito' : 'novo';
}

type OrderAddress = Pick<
  PedidoDelivery,
  | 'endereco_formatado'
  | 'cliente_endereco'
  | 'numero_endereco'
  | 'complemento_endereco'
  | 'ponto_referencia'
  | 'bairro'
  | 'cidade'
  | 'estado'
  | 'cep'
>;

/** A pickup goes nowhere. */
const noAddress: OrderAddress = {
  endereco_formatado: '',
  cliente_endereco: '',
  numero_endereco: '',
  complemento_endereco: '',
  ponto_referencia: '',
  bairro: '',
  cidade: '',
  estado: '',
  cep: '',
};

function deliveryAddress(form: OrderForm): OrderAddress {
  const address = {
    cliente_endereco: (form.cliente_endereco ?? '').trim(),
    numero_endereco: (form.endereco_numero ?? '').trim(),
    complemento_endereco: (form.endereco_complemento ?? '').trim(),
    ponto_referencia: (form.endereco_ponto_referencia ?? '').trim(),
    bairro: (form.endereco_bairro ?? '').trim(),
    cidade: (form.endereco_cidade ?? '').trim(),
    estado: (form.endereco_estado ?? '').trim(),
    cep: onlyDigits(form.endereco_cep),
  };
  if (!address.cliente_endereco || !address.numero_endereco) throw invalid('Informe a rua e o número da entrega.');
  const { cliente_endereco, numero_endereco, complemento_endereco, bairro, cidade, estado } = address;
  // Empty parts drop out before joining: a state without a city leaves no stray dash, and a
  // missing complement no double comma. The reference point is kept as a field but isn't part of
  // this line.
  const city = [cidade, estado].filter(Boolean).join(' - ');
  const line = [cliente_endereco, numero_endereco, complemento_endereco, bairro, city].filter(Boolean).join(', ');
  return { ...address, endereco_formatado: line };
}

function paymentMethod({ company }: Loja, form: OrderForm, cliente: Cliente | undefined) {
  const methods = deliveryPaymentMethods(company);
  // Store credit isn't one of the shop's listed methods. It is accepted only while the shop has a
  // method that uses the gateway, and needs a customer who is signed in, whose balance it is.
  if (form.forma_pagamento_id === STORE_CREDIT_METHOD_ID && methods.some(({ usa_gateway }) => usa_gateway)) {
    if (!cliente) throw new Refusal(401, 'CLIENTE_NAO_IDENTIFICADO', 'Entre na sua conta para pagar com o saldo.');
    return storeCredit;
  }
  const method = methods.find(({ id }) => id === form.forma_pagamento_id);
  if (!method) throw new Refusal(409, 'FORMA_INDISPONIVEL', 'A loja não aceita mais esta forma de pagamento.');
  // Also refuses a guest, for whom the permission is undefined.
  if (method.codigo === 'prazo' && !cliente?.permitir_fiado_links_publicos) {
    throw new Refusal(403, 'PRAZO_NAO_PERMITIDO', 'A loja não liberou compras a prazo para você.');
  }
  // The digits are tested separately, so a blank document is refused even where the validator
  // would let it pass.
  if (method.usa_gateway && (!onlyDigits(form.cliente_cpf) || !isValidCpfCnpjOrEmpty(form.cliente_cpf ?? ''))) {
    throw invalid('Informe um CPF ou CNPJ válido para pagar pelo site.');
  }
  return method;
}

/** The shop decides who may buy on account, but it has to know them. Only the customers themselves can pay on the site. */
function manualPaymentMethod({ company }: Loja, form: OrderForm, cliente: Cliente | undefined) {
  const method = deliveryPaymentMethods(company).find(({ id }) => id === form.forma_pagamento_id);
  if (!method) throw new Refusal(409, 'FORMA_INDISPONIVEL', 'Esta forma de pagamento não está mais ativa.');
  if (method.usa_gateway) {
    throw new Refusal(409, 'FORMA_INDISPONIVEL', 'Só o próprio cliente pode pagar pelo site.');
  }
  if (method.codigo === 'prazo' && !cliente) {
    throw new Refusal(409, 'CLIENTE_NAO_CADASTRADO', 'Para vender a prazo, use o telefone de um cliente cadastrado.');
  }
  return method;
}

/**
 * Stands in for a payment method record, with the fields placeOrder reads from one. The codigo
 * also keeps changeFor from asking about cash.
 */
const storeCredit = {
  id: STORE_CREDIT_METHOD_ID,
  nome: 'Saldo Tolvarin',
  descricao: '',
  codigo: 'credito_cliente',
  icon_classe: 'fas fa-wallet',
  usa_gateway: false,
};

/**
 * Gives both times together. agendado_para stays null unless a time was chosen, and other code
 * takes that as the sign of an order for right away.
 */
function expectedTimes(loja: Loja, form: OrderForm, now: Date) {
  if (!form.previsao_entrega) {
    const minutes = usualMinutes(loja, form.tipo_entrega);
    return { previsao_entrega: new Date(now.getTime() + minutes * MINUTE).toISOString(), agendado_para: null };
  }
  if (!loja.settings.aceitar_agendamento) throw new Refusal(409, 'SEM_AGENDAMENTO', 'A loja não agenda pedidos.');
  const chosen = new Date(form.previsao_entrega);
  // Written as a negation because an invalid date compares false both ways. It is refused here,
  // before toISOString would throw a RangeError.
  if (!(chosen > now)) throw invalid('Escolha um horário futuro para o pedido.');
  return { previsao_entrega: chosen.toISOString(), agendado_para: chosen.toISOString() };
}

/**
 * For a total of 4690 and a note of 5000 it keeps 5000, not the 310 to give back; 4000 is refused.
 * Methods other than cash give 0, whatever the form says.
 */
function changeFor({ valor_troco_centavos = 0 }: OrderForm, codigo: string, total: number): number {
  if (codigo !== 'dinheiro' || !valor_troco_centavos) return 0;
  if (!Number.isSafeInteger(valor_troco_centavos) || valor_troco_centavos < total) {
    throw invalid('O troco precisa ser para um valor maior que o total.');
  }
  return valor_troco_centavos;
}

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}
