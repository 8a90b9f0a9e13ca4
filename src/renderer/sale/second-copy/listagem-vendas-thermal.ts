import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { type Html, html } from '../../printing/html.ts';
import type { PrintContext } from '../../printing/print-context.ts';
import { receiptFontSize, receiptPage } from '../../printing/receipt-page.ts';
import {
  type ListagemVendas,
  type ListagemVendasCabecalho,
  type ListagemVendasItem,
  listingTotals,
} from './listagem-vendas-record.ts';

export function thermalListing(listagem: ListagemVendas, header: ListagemVendasCabecalho, paper: PrintContext): string {
  const { itens, filtroDescricao } = listagem;
  const total = listingTotals(listagem);
  const { companyName, companyAddr, companyCNPJ, operatorName, printDate } = header;
  const none = html`<tr><td colspan="2">Nenhuma venda encontrada.</td></tr>`;
  return receiptPage({
    title: 'Listagem de Vendas',
    paper,
    fontSize: receiptFontSize(paper.paperWidth),
    styles,
    body: html`<main class="receipt-root">
      <div class="center">
        <div class="bold">${companyName}</div>
        ${companyAddr && html`<div>${companyAddr}</div>`}
        ${companyCNPJ && html`<div>CNPJ: ${companyCNPJ}</div>`}
      </div>
      <hr>
      <div class="center bold">LISTAGEM DE VENDAS</div>
      <hr>
      <div>OPERADOR: ${operatorName}</div>
      <div>EMITIDO EM: ${printDate}</div>
      <div>FILTRO: ${filtroDescricao}</div>
      <div>TOTAL DE VENDAS: ${total.count}</div>
      <hr>
      <table>${itens.length > 0 ? itens.map(saleRows) : none}</table>
      <div class="center total-box">
        <div>TOTAL</div>
        <div class="total">${formatCentavos(total.centavos)}</div>
      </div>
    </main>`,
  });
}

function saleRows({ numeroVenda, dataFormatada, cliente, valor }: ListagemVendasItem): Html {
  return html`<tr><td colspan="2">#${numeroVenda}${cliente && ` - ${cliente}`}</td></tr>
    <tr class="sale-facts"><td>${dataFormatada}</td><td>${formatCurrency(valor)}</td></tr>`;
}

const styles = `
  td { overflow-wrap: anywhere; }
  .sale-facts td { padding-bottom: 4px; font-size: 9px; }
  .sale-facts td + td { text-align: right; white-space: nowrap; }
  .total-box { margin-top: 6px; padding: 6px; border: 2px solid #000; }
  .total-box .total { font-size: 14px; }
`;
