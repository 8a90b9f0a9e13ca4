import { websiteAddress } from '../../../settings.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { formatCentavos } from '../../data/money.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import type {
  DeliveryOrder,
  DeliveryOrderItem,
  DeliveryOrderItemComponent,
} from '../../delivery/pedido-delivery-record.ts';
import { repeatInPage } from '../copies.ts';
import { type Content, type Html, html } from '../html.ts';
import { formatQuantity } from '../item-quantity.ts';
import type { PrintContext } from '../print-context.ts';
import { formatReceiptDateTime } from '../receipt-dates.ts';
import { receiptPage } from '../receipt-page.ts';
import { valueTable } from '../value-table.ts';
import { cameThroughIfood, deliveryCharge } from './delivery-ticket-charge.ts';
import { deliveryAddressLine, deliveryChannelLabel, formatDeliveryForecast } from './delivery-ticket-texts.ts';

/** The paper that goes with a delivery order: what is in it, where it goes and whether the courier collects money. */
export function buildDeliveryTicketHtml(pedido: DeliveryOrder, paper: PrintContext, copies = 1): string {
  return receiptPage({
    title: `Pedido Delivery #${pedido.numero_pedido}`,
    paper,
    fontSize: 12,
    styles,
    body: repeatInPage(deliveryTicket(pedido, paper), copies),
  });
}

const styles = `
  .ticket { padding-top: 3mm; padding-bottom: 5mm; }
  hr { border-top-style: solid; }
  .title { font-size: 15px; }
  .title.order { font-size: 18px; }
  .itens-pedido :is(th, td):first-child:not([colspan]) { width: 1%; padding-right: 2mm; }
  .itens-pedido td:nth-child(2) { overflow-wrap: anywhere; }
  .itens-pedido :is(th, td):nth-child(3) { padding-left: 2mm; text-align: right; white-space: nowrap; }
  .itens-pedido .item-separator td { border-bottom-style: dashed; }
  .small, footer { font-size: 11px; }
  .charge { margin: 2mm 0; padding: 1.5mm; border: 2px solid #000; font-size: 14px; }
  footer { margin-top: 2mm; }
`;

function deliveryTicket(pedido: DeliveryOrder, { company }: PrintContext): Html {
  const isPickup = pedido.tipo_entrega === 'retirar';
  const address = isPickup ? 'Cliente retira no local' : deliveryAddressLine(pedido) || 'Endereço não informado';
  return html`<main class="ticket">
    <div class="center">
      <div class="title">${company.nome_fantasia || company.nome || 'Tolvarin'}</div>
      ${company.telefone && html`<div>${writtenPhone(company.telefone)}</div>`}
      <div>${deliveryChannelLabel(pedido)}</div>
    </div>
    <hr>
    <div class="center">
      <div class="title order">Pedido ${pedido.numero_pedido}</div>
      <div class="title">${isPickup ? 'Retirada no local' : 'Entrega'}</div>
      <div>${formatReceiptDateTime(pedido.criado_em)}</div>
    </div>
    <hr>
    ${heading('Cliente')}
    ${customerLines(pedido)}
    <hr>
    ${heading(isPickup ? 'Retirada' : 'Endereço de entrega')}
    <div class="center">${address}</div>
    ${!isPickup && pedido.ponto_referencia && html`<div class="center">Referência: ${pedido.ponto_referencia}</div>`}
    <hr>
    ${heading('Itens do pedido')}
    ${orderedItems(pedido.itens)}
    <hr>
    ${orderTotals(pedido)}
    <hr>
    ${chargeNotice(pedido)}
    ${heading('Forma de pagamento')}
    ${paymentMethod(pedido)}
    ${pedido.observacoes && html`<hr>${heading('Observação')}<div class="center">${pedido.observacoes}</div>`}
    <hr>
    <footer class="center">
      <div>${websiteAddress}</div>
      <div>Impresso por ${getStoredUser()?.nome ?? '---'}</div>
      <div>${formatReceiptDateTime(new Date())}</div>
    </footer>
  </main>`;
}

function heading(text: string): Html {
  return html`<div class="center bold">${text}</div>`;
}

function customerLines(pedido: DeliveryOrder): Html[] {
  const lines: [string, Content][] = [
    ['Nome', pedido.cliente_nome || 'Não informado'],
    ['Telefone', pedido.cliente_telefone && writtenPhone(pedido.cliente_telefone)],
    ['Entrega prevista', pedido.previsao_entrega && formatDeliveryForecast(pedido.previsao_entrega, pedido.criado_em)],
    ['Localizador', pedido.localizador],
    ['CPF/CNPJ', pedido.cliente_cpf && formatCpfCnpj(pedido.cliente_cpf)],
  ];
  return lines.filter(([, value]) => value).map(([label, value]) => html`<div>${label}: ${value}</div>`);
}

/** Printers of the network would cut an "items-table" to its three columns; this one they wrap. */
function orderedItems(itens: readonly DeliveryOrderItem[]): Html {
  const separator = html`<tr class="item-separator"><td colspan="3"></td></tr>`;
  const none = html`<tr><td colspan="3">Nenhum item informado</td></tr>`;
  return html`<table class="itens-pedido">
    <thead><tr class="bold"><th>Qtd</th><th>Itens</th><th>Preço</th></tr></thead>
    <tbody>${itens.length > 0 ? itens.map((item, index) => [index > 0 && separator, itemRow(item)]) : none}</tbody>
  </table>`;
}

function itemRow({ descricao, quantidade, observacao, valor_centavos, componentes }: DeliveryOrderItem): Html {
  return html`<tr>
    <td>${formatQuantity(quantidade)}</td>
    <td>
      <div>${descricao || 'Produto'}</div>
      ${componentes.map(componentLine)}
      ${observacao && html`<div>Obs: ${observacao}</div>`}
    </td>
    <td>${formatCentavos(valor_centavos)}</td>
  </tr>`;
}

/** With the letter x: printers of the network lose the multiplication sign. */
function componentLine({ componente_nome, quantidade = 1, preco_unitario_centavos = 0 }: DeliveryOrderItemComponent) {
  const price = preco_unitario_centavos > 0 && ` +${formatCentavos(preco_unitario_centavos)}`;
  return html`<div>${componente_nome}${quantidade > 1 && ` x${quantidade}`}${price}</div>`;
}

function orderTotals(pedido: DeliveryOrder): Html {
  const whenCharged = (label: string, centavos: number) => centavos > 0 && { label, value: formatCentavos(centavos) };
  const { valor_desconto_centavos } = pedido;
  return valueTable([
    { label: 'Itens do pedido', value: formatCentavos(pedido.valor_subtotal_centavos) },
    whenCharged('Taxa de serviço', pedido.valor_taxa_servico_centavos),
    whenCharged('Taxa de entrega', pedido.valor_taxa_entrega_centavos),
    valor_desconto_centavos > 0 && { label: 'Desconto', value: formatCentavos(-valor_desconto_centavos) },
    { label: 'Subtotal', value: formatCentavos(pedido.valor_total_centavos), mark: 'total' },
  ]);
}

function chargeNotice(pedido: DeliveryOrder): Html {
  const charge = deliveryCharge(pedido);
  if (charge === 'a prazo') return html`<div class="center bold">Compra a prazo. Não cobrar do cliente.</div>`;
  if (charge === 'cobrar') {
    const total = formatCentavos(pedido.valor_total_centavos);
    return html`<div class="charge center bold">COBRAR DO CLIENTE: ${total}</div>`;
  }
  if (charge === 'não pago') {
    return html`<div class="charge center bold">PEDIDO NÃO PAGO</div>
      <div class="center small">O pagamento pelo site não foi recebido. Não entregar.</div>`;
  }
  if (charge === 'cancelado') {
    return html`<div class="charge center bold">PEDIDO CANCELADO</div>
      <div class="center small">Não entregar nem cobrar do cliente.</div>`;
  }
  const paidBy = `Pago pelo ${cameThroughIfood(pedido) ? 'iFood' : 'app'} - ${pedido.forma_pagamento_nome || 'Online'}`;
  return html`<div class="center small">
    <div class="bold">${paidBy}</div>
    <div>Pedido pago online. Não cobrar do cliente.</div>
  </div>`;
}

function paymentMethod({ forma_pagamento_nome, valor_total_centavos, valor_troco_centavos }: DeliveryOrder): Html {
  return html`
    ${valueTable([{ label: forma_pagamento_nome || 'Não informado', value: formatCentavos(valor_total_centavos) }])}
    ${valor_troco_centavos > 0 && html`<div class="bold">Troco para: ${formatCentavos(valor_troco_centavos)}</div>`}`;
}
