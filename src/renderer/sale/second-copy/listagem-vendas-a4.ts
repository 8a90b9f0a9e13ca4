import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { type Html, html } from '../../printing/html.ts';
import { printablePage } from '../../printing/printable-page.ts';
import {
  type ListagemVendas,
  type ListagemVendasCabecalho,
  type ListagemVendasItem,
  listingTotals,
} from './listagem-vendas-record.ts';

export function a4Listing(listagem: ListagemVendas, header: ListagemVendasCabecalho): string {
  const { itens, filtroDescricao } = listagem;
  const total = listingTotals(listagem);
  const { companyName, companyAddr, companyCNPJ, companyPhone, operatorName, printDate } = header;
  const none = html`<tr><td colspan="4" class="none">Nenhuma venda encontrada.</td></tr>`;
  return printablePage({
    title: 'Listagem de Vendas',
    styles,
    body: html`
      <header>
        <h1>${companyName}</h1>
        ${companyAddr && html`<div>${companyAddr}</div>`}
        ${companyCNPJ && html`<div>CNPJ: ${companyCNPJ}</div>`}
        ${companyPhone && html`<div>Tel: ${companyPhone}</div>`}
      </header>
      <h2>LISTAGEM DE VENDAS</h2>
      <div class="facts">
        <span><b>Operador:</b> ${operatorName}</span>
        <span><b>Emitido em:</b> ${printDate}</span>
        <span><b>Filtro:</b> ${filtroDescricao}</span>
        <span><b>Total de vendas:</b> ${total.count}</span>
      </div>
      <table>
        <thead><tr><th>Nº Venda</th><th>Data</th><th>Cliente</th><th class="value">Valor</th></tr></thead>
        <tbody>${itens.length > 0 ? itens.map(saleRow) : none}</tbody>
      </table>
      <div class="total"><span>Total</span><span>${formatCentavos(total.centavos)}</span></div>
      <footer><span>${companyName}</span><span>Gerado em ${printDate}</span></footer>`,
  });
}

function saleRow({ numeroVenda, dataFormatada, cliente, valor }: ListagemVendasItem): Html {
  return html`<tr>
    <td>${numeroVenda}</td><td>${dataFormatada}</td><td>${cliente || '-'}</td><td class="value">${formatCurrency(valor)}</td>
  </tr>`;
}

// The text keeps its own margins, on each sheet again.
const styles = `
  @page { size: A4; margin: 0; }
  * { box-sizing: border-box; }
  body { width: 210mm; min-height: 297mm; margin: 0; padding: 18mm 16mm; box-decoration-break: clone; color: #1a1a1a;
    background: #fff; font: 12px/1.45 Arial, Helvetica, sans-serif; overflow-wrap: break-word; }
  header { padding-bottom: 10px; border-bottom: 2px solid #1a1a1a; font-size: 11px; }
  h1 { margin: 0 0 2px; font-size: 18px; }
  h2 { margin: 16px 0 12px; font-size: 15px; letter-spacing: 0.12em; text-align: center; }
  .facts { display: flex; flex-wrap: wrap; justify-content: space-between; gap: 2px 16px; margin-bottom: 14px; font-size: 11px; }
  table { width: 100%; border-collapse: collapse; }
  tr { break-inside: avoid; }
  th, td { padding: 5px 8px; border-bottom: 1px solid #ddd; text-align: left; }
  th { border-color: #1a1a1a; font-size: 10px; text-transform: uppercase; }
  .value { font-weight: bold; text-align: right; white-space: nowrap; }
  .none { padding: 16px; text-align: center; }
  .total, footer { display: flex; justify-content: space-between; margin-top: 14px; break-inside: avoid; }
  .total { padding: 8px 12px; border: 2px solid #1a1a1a; font-size: 18px; font-weight: bold; }
  footer { color: #666; font-size: 10px; break-before: avoid; }
`;
