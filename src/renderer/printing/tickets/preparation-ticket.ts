import type { PreparationTicket, PreparationTicketLine } from '../../comandas/preparo-record.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { repeatInPage } from '../copies.ts';
import { type Html, html } from '../html.ts';
import { formatQuantity } from '../item-quantity.ts';
import type { PrintContext } from '../print-context.ts';
import { formatReceiptDateTime } from '../receipt-dates.ts';
import { receiptPage } from '../receipt-page.ts';
import { valueTable } from '../value-table.ts';

/** Tells a preparation station what to make, and for whom. */
export function buildPreparationTicketHtml(
  ticket: Partial<PreparationTicket>,
  paper: PrintContext,
  copies = 1,
  stationName = ticketStation(ticket),
): string {
  const sizes = paper.paperWidth === '48' || paper.paperWidth === '58' ? narrowPaper : widePaper;
  return receiptPage({
    title: 'Ordem de preparo',
    paper,
    fontSize: sizes.text,
    styles: styles(sizes),
    body: repeatInPage(preparationTicket(ticket, paper, stationName), copies),
  });
}

/** The station that a ticket is for, which is also its print destination. */
export function ticketStation({ destino }: Partial<PreparationTicket>): string {
  return destino?.trim().toLowerCase() || 'cozinha';
}

/** In pixels. */
const narrowPaper = { text: 11, title: 13, item: 14, note: 12 };
const widePaper = { text: 12, title: 15, item: 16, note: 13 };

const styles = ({ title, item, note }: typeof narrowPaper) => `
  .ticket { padding-top: 2mm; }
  .title { font-size: ${title}px; }
  .item { display: flex; gap: 2mm; font-size: ${item}px; line-height: 1.25; }
  .item-name { min-width: 0; font-weight: normal; text-transform: uppercase; }
  .obs { font-size: ${note}px; text-transform: uppercase; }
  .item-line { margin: 4px 0; border-top: 1px solid #000; }
`;

/** Printers that get text alone know this ticket by its classes and by "ORDEM DE PREPARO", "BAR" and "COZINHA". */
function preparationTicket(ticket: Partial<PreparationTicket>, { company }: PrintContext, stationName: string): Html {
  const { itens, categoria_nome, descricao = '', quantidade = 1, observacoes = null } = ticket;
  const station = [stationName, categoria_nome].filter(Boolean).join(' · ').toUpperCase();
  const lines = itens?.length ? itens : [{ descricao, quantidade, observacoes }];
  return html`<main class="ticket">
    <div class="center">
      <div>${company.nome_fantasia || company.nome || 'TOLVARIN'}</div>
      <div class="title">ORDEM DE PREPARO</div>
      <div>${station}</div>
      ${isDelivery(ticket) && html`<div class="title">DELIVERY</div>`}
    </div>
    <div class="line"></div>
    ${ticketFacts(ticket)}
    <div class="line"></div>
    ${lines.map(ticketLine)}
  </main>`;
}

function ticketFacts(ticket: Partial<PreparationTicket>): Html {
  const { mesa_numero_snapshot, cliente_nome_snapshot, solicitado_em, lancado_por_nome } = ticket;
  const minutes = finiteNumber(ticket.tempo_preparo_minutos);
  return valueTable([
    { label: isDelivery(ticket) ? 'PEDIDO' : 'COMANDA', value: `#${ticketNumber(ticket)}` },
    !isDelivery(ticket) && { label: 'MESA', value: mesa_numero_snapshot || '--' },
    Boolean(cliente_nome_snapshot) && { label: 'CLIENTE', value: cliente_nome_snapshot },
    { label: 'SOLICITADO', value: formatReceiptDateTime(solicitado_em) },
    minutes > 0 && { label: 'TEMPO', value: `${minutes} min` },
    lancado_por_nome
      ? { label: 'GARÇOM', value: lancado_por_nome }
      : { label: 'OPERADOR', value: getStoredUser()?.nome ?? '---' },
  ]);
}

function ticketNumber(ticket: Partial<PreparationTicket>): string {
  const number = isDelivery(ticket) ? ticket.numero_pedido : ticket.comanda_numero;
  // "Comanda #12" has its own sign.
  const ofGroup = ticket.agrupador_origem?.split('#').at(-1);
  return String(number || ofGroup || (!isDelivery(ticket) && ticket.comanda_id?.slice(0, 8)) || '--');
}

function isDelivery({ origem }: Partial<PreparationTicket>): boolean {
  return origem?.toLowerCase() === 'delivery';
}

function ticketLine({ descricao, quantidade, observacoes }: PreparationTicketLine): Html {
  return html`
    <div class="item">
      <div class="item-qty">${formatQuantity(quantidade ?? 1)}x</div>
      <div class="item-name">${descricao}</div>
    </div>
    ${splitTicketObservations(observacoes).map((line) => html`<div class="obs">${line}</div>`)}
    <div class="item-line"></div>`;
}

/** "sem gelo | +limão, +açúcar" becomes a line for the chosen options and one for each note. */
export function splitTicketObservations(observacoes: string | null | undefined): string[] {
  const parts = (observacoes ?? '').split('|').map((part) => part.trim());
  const filled = parts.filter(Boolean);
  return [...filled.filter(isOptions), ...filled.filter((part) => !isOptions(part)).map((note) => `OBS: ${note}`)];
}

function isOptions(part: string): boolean {
  const entries = part.split(',').map((entry) => entry.trim());
  return entries.filter(Boolean).every((entry) => entry.startsWith('+'));
}
