import { finiteNumber, leadingNumber } from '../../data/numbers.ts';
import { type Html, html } from '../html.ts';
import { renderComponentsHtml } from '../item-components.ts';
import { formatQuantity } from '../item-quantity.ts';
import { itemRow, itemsTable } from '../items-table.ts';
import { formatTimeHHmm } from '../receipt-dates.ts';
import { formatCentavosBRLComanda } from '../receipt-money.ts';
import type { ComandaItemToPrint } from './comanda-receipt-record.ts';

/** What was ordered and not cancelled. `widths` are the columns' shares in percent. */
export function comandaItemsTable(
  items: readonly ComandaItemToPrint[],
  widths: readonly [number, number, number],
): Html {
  const ordered = groupComandaItems(items.filter(({ status }) => status !== 'cancelado'));
  const rows = ordered.length > 0 ? ordered.map(orderedRow) : [itemRow('SEM ITENS', '-', formatCentavosBRLComanda(0))];
  return itemsTable(widths, rows);
}

/** The same thing ordered several times is one line, with all its orders added up. */
export function groupComandaItems(items: readonly ComandaItemToPrint[]): ComandaItemToPrint[] {
  const groups = new Map<string, ComandaItemToPrint>();
  for (const item of items) {
    const key = groupKey(item);
    const { quantidade, total_centavos } = groups.get(key) ?? { quantidade: 0, total_centavos: 0 };
    groups.set(key, {
      ...(groups.get(key) ?? item),
      // Half a kilo and a tenth of one, without the tail that binary fractions leave.
      quantidade: Number((quantidade + (leadingNumber(item.quantidade) ?? 0)).toFixed(3)),
      total_centavos: total_centavos + finiteNumber(item.total_centavos),
    });
  }
  return [...groups.values()];
}

function groupKey(item: ComandaItemToPrint): string {
  const { descricao, valor_unitario_centavos, status, observacoes, brinde, componentes, lancado_por_nome } = item;
  const addOns = (componentes ?? []).map(({ nome }) => nome).sort();
  return JSON.stringify([
    descricao,
    valor_unitario_centavos,
    status ?? '',
    observacoes ?? '',
    Boolean(brinde),
    addOns,
    lancado_por_nome ?? '',
  ]);
}

function orderedRow(item: ComandaItemToPrint): Html {
  const { descricao, quantidade, unidade = 'un', total_centavos, componentes, observacoes, brinde } = item;
  const { lancado_por_nome, criado_em } = item;
  const time = formatTimeHHmm(criado_em);
  const launch = [time && `${time}h`, lancado_por_nome].filter(Boolean).join(' · ');
  const meta = [launch, brinde && 'BRINDE'].filter(Boolean).join(' | ');
  const description = html`${descricao}${renderComponentsHtml(componentes)}
    ${observacoes && html`<div class="order-note">OBS: ${observacoes}</div>`}
    ${meta && html`<div class="order-meta">${meta}</div>`}`;
  return itemRow(
    description,
    `${formatQuantity(quantidade)}\u00a0${unidade}`,
    formatCentavosBRLComanda(total_centavos),
  );
}

export const comandaItemStyles = `
  .order-note { padding-left: 2mm; font-size: 0.88em; font-style: italic; }
  .order-meta { font-size: 9px; }
`;
