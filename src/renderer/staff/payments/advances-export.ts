import { formatCentavos, formatCentavosText } from '../../data/money.ts';
import { html } from '../../printing/html.ts';
import { printablePage } from '../../printing/printable-page.ts';
import type { ValeColaborador } from '../comissao-record.ts';
import { formatReferenceDateBr } from '../payment-dates.ts';
import { csvText, recordText } from './csv-file.ts';

export function advancesCsv(vales: readonly ValeColaborador[]): string {
  return csvText([
    ['Data', 'Colaborador', 'Valor', 'Status'],
    ...vales.map(({ data_vale, colaborador_nome, valor_centavos, status }) => [
      formatReferenceDateBr(data_vale),
      recordText(colaborador_nome),
      formatCentavosText(valor_centavos),
      status,
    ]),
  ]);
}

export function buildAdvancesHtml(vales: readonly ValeColaborador[]): string {
  return printablePage({
    title: 'Vales de Colaboradores',
    styles,
    body: html`
      <h1>Vales de Colaboradores</h1>
      <table>
        <thead><tr><th>Data</th><th>Colaborador</th><th class="amount">Valor</th></tr></thead>
        <tbody>
          ${vales.map(
            ({ data_vale, colaborador_nome, valor_centavos }) => html`<tr>
              <td>${formatReferenceDateBr(data_vale)}</td>
              <td class="text">${colaborador_nome}</td>
              <td class="amount">${formatCentavos(valor_centavos)}</td>
            </tr>`,
          )}
        </tbody>
      </table>`,
  });
}

const styles = `
  @page { size: A4; margin: 12mm; }
  body { margin: 0; color: #111; background: #fff; font: 12px/1.4 Arial, Helvetica, sans-serif; }
  h1 { margin: 0 0 12px; font-size: 20px; }
  table { width: 100%; border-collapse: collapse; }
  tr { break-inside: avoid; }
  th, td { padding: 5px 8px; border-bottom: 1px solid #ccc; text-align: left; }
  .text { width: 100%; overflow-wrap: anywhere; }
  th { border-bottom-color: #111; }
  .amount { text-align: right; white-space: nowrap; }
`;
