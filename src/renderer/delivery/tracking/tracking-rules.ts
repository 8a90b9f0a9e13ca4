import { formatDateTimeBR, parseDateBr } from '../../data/dates.ts';
import { onlyDigits } from '../../data/digits.ts';
import { whatsappChatLink } from '../../data/international-phone.ts';
import type {
  PublicDeliveryOrder,
  PublicDeliveryOrderItem,
  PublicDeliveryOrderStatus,
} from '../storefront/api/public-order-record.ts';
import { addressOneLine } from '../storefront/rules/delivery-text-rules.ts';
import { STORE_CREDIT_METHOD_ID } from '../storefront/rules/payment-method-rules.ts';

interface Banner {
  title: string;
  text: string;
}

/** Nothing happens to an order after these. */
export const TRACKING_FINAL_STATUSES: readonly PublicDeliveryOrderStatus[] = [
  'entregue',
  'recusado',
  'cancelado',
  'expirado',
  'falha_pagamento',
];

const TRACKING_FINAL_BANNERS: Partial<Record<PublicDeliveryOrderStatus, Banner>> = {
  recusado: {
    title: 'A loja não aceitou seu pedido',
    text: 'Nada foi cobrado. Você pode fazer um novo pedido ou falar com a loja.',
  },
  cancelado: {
    title: 'Pedido cancelado',
    text: 'Se você já pagou pelo site, o valor é devolvido. Qualquer dúvida, fale com a loja.',
  },
  expirado: {
    title: 'O pagamento não foi concluído a tempo',
    text: 'O pedido expirou e nada foi cobrado. Você pode fazer um novo pedido.',
  },
  falha_pagamento: {
    title: 'O pagamento não foi aprovado',
    text: 'O pedido não foi enviado pra loja. Tente de novo com outra forma de pagamento.',
  },
};

/** Of an order that came to nothing. One that was paid for gets its money back, whoever ended it. */
export function trackingFinalBanner(order: PublicDeliveryOrder): Banner | undefined {
  const banner = TRACKING_FINAL_BANNERS[order.status];
  const isPaid = order.status_pagamento === 'pago' || order.forma_pagamento_id === STORE_CREDIT_METHOD_ID;
  // A Pix may also have been paid a moment too late.
  const givesBack = isPaid && (order.status === 'recusado' || order.status === 'expirado');
  const text = givesBack ? TRACKING_FINAL_BANNERS.cancelado?.text : undefined;
  return banner && { ...banner, ...(text && { text }) };
}

export function trackingStatusBanner({ status, tipo_entrega }: PublicDeliveryOrder): Banner {
  const isPickup = tipo_entrega === 'retirar';
  switch (status) {
    case 'aguardando_pagamento':
      return {
        title: 'Aguardando o pagamento',
        text: 'Assim que o pagamento for aprovado, o pedido vai pra loja.',
      };
    case 'aceito':
    case 'em_preparo':
    case 'preparando':
      return { title: 'Seu pedido está sendo preparado', text: 'A loja confirmou e já começou a preparar.' };
    case 'pronto':
      return isPickup ? readyForPickup : { title: 'Pedido pronto', text: 'Já já sai pra entrega.' };
    case 'saiu_entrega':
      // A pickup order has this status when it is ready.
      return isPickup ? readyForPickup : { title: 'Saiu pra entrega', text: 'O entregador está a caminho.' };
    case 'entregue':
      return isPickup
        ? { title: 'Pedido retirado', text: 'Obrigado pela preferência!' }
        : { title: 'Pedido entregue', text: 'Bom apetite! Obrigado pela preferência.' };
    default:
      return { title: 'Pedido enviado', text: 'Esperando a loja confirmar. Isso costuma levar poucos minutos.' };
  }
}

const readyForPickup: Banner = { title: 'Pronto pra retirar!', text: 'Pode ir buscar na loja.' };

export function trackingStepIndex(status: PublicDeliveryOrderStatus): number {
  if (status === 'entregue') return 3;
  if (status === 'pronto' || status === 'saiu_entrega') return 2;
  return ['aceito', 'em_preparo', 'preparando'].includes(status) ? 1 : 0;
}

export function trackingSteps(isPickup: boolean): string[] {
  return isPickup
    ? ['Pedido enviado', 'Em preparo', 'Pronto pra retirar', 'Retirado']
    : ['Pedido enviado', 'Em preparo', 'Saiu pra entrega', 'Entregue'];
}

/** When the order first came to each step, as a time of day; empty for what is still to come. */
export function trackingStepTimes({ criado_em, historico_status }: PublicDeliveryOrder): string[] {
  const times = [clockTime(criado_em), '', '', ''];
  for (const { status, em } of historico_status ?? []) times[trackingStepIndex(status)] ||= clockTime(em);
  return times;
}

/** The hour and the minute on the customer's device. */
export function clockTime(time: string | Date | null | undefined): string {
  return formatReadable(time, { day: undefined, month: undefined, year: undefined });
}

/** The time that the customer chose, if any: 27/12, 18:30. */
export function scheduledTime({ previsao_entrega, data_entrega }: PublicDeliveryOrder): string {
  return formatReadable(previsao_entrega || data_entrega, { year: undefined });
}

function formatReadable(time: string | Date | null | undefined, options: Intl.DateTimeFormatOptions): string {
  return Number.isNaN(parseDateBr(time).getTime()) ? '' : formatDateTimeBR(time, { ...options, timeZone: undefined });
}

export function trackingAddressBlock(order: PublicDeliveryOrder): { principal: string; referencia: string } {
  if (order.tipo_entrega === 'retirar') {
    return addressOneLine({
      endereco: order.loja_endereco || order.loja_nome,
      bairro: order.loja_bairro,
      cidade: order.loja_cidade,
      estado: order.loja_estado,
    });
  }
  const formatted = order.endereco_formatado?.trim();
  const reference = order.endereco_ponto_referencia?.trim();
  if (formatted) return { principal: formatted, referencia: reference ? `Referência: ${reference}` : '' };
  return addressOneLine({
    endereco: order.cliente_endereco,
    numero: order.endereco_numero,
    bairro: order.endereco_bairro,
    cidade: order.endereco_cidade,
    estado: order.endereco_estado,
    pontoReferencia: reference,
  });
}

/** Opens a chat about this order; empty without a phone that could answer. */
export function storeWhatsAppLink({ loja_telefone, numero_pedido }: PublicDeliveryOrder): string {
  const phone = onlyDigits(loja_telefone);
  if (phone.length < 10) return '';
  return `${whatsappChatLink(phone)}?text=${encodeURIComponent(`Olá! Sobre o meu pedido #${numero_pedido}`)}`;
}

export function paymentLabel({
  forma_pagamento_id,
  forma_pagamento_nome,
  tipo_pagamento,
}: PublicDeliveryOrder): string {
  if (forma_pagamento_id === STORE_CREDIT_METHOD_ID) return 'Saldo Tolvarin';
  return tipo_pagamento === 'pix' ? 'Pix pelo site' : forma_pagamento_nome || 'Não informado';
}

export function itemAmount(item: PublicDeliveryOrderItem): number {
  const amounts = [item.valor_centavos, item.preco_unitario_centavos, item.produto_preco_centavos];
  return amounts.find((amount) => amount && amount > 0) ?? 0;
}
