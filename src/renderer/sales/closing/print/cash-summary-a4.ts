import type { Empresa } from '../../../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../../../data/cpf-and-phone.ts';
import { formatCurrency } from '../../../data/money.ts';
import { writtenPhone } from '../../../data/written-phone.ts';
import { type Content, type Html, html } from '../../../printing/html.ts';
import { printablePage } from '../../../printing/printable-page.ts';
import type { ProdutoVendido } from '../../caixa-record.ts';
import { CASH_NAME, depositsNote } from '../shift-summary.ts';
import { cashSummaryContent, type Issue, type ResumoCaixaImpressao, soldQuantityText } from './cash-summary-record.ts';

/** A shift's summary on sheets, for the printer and for the PDF file. */
export function buildCashSummaryA4Html(summary: ResumoCaixaImpressao, company: Partial<Empresa>, issue: Issue): string {
  const { isOpen, title, period, figures, methods, products } = cashSummaryContent(summary);
  const name = company.nome_fantasia || company.nome || 'TOLVARIN';
  const figureRows = figures.map(({ label, reais, sign }) => amountRow(label, reais, sign));
  const methodRows = methods.map(({ nome, quantidade, total }) =>
    amountRow(`${nome} (${quantidade} ${quantidade === 1 ? 'venda' : 'vendas'})`, total),
  );
  return printablePage({
    title,
    styles,
    body: html`
      <header>
        <h1>${name}</h1>
        ${companyLines(company).map((line) => html`<div>${line}</div>`)}
      </header>
      <h2>${title}</h2>
      <div class="meta">
        <span><b>Operador:</b> ${issue.operator}</span>
        <span><b>Emitido em:</b> ${issue.time}</span>
        ${period && html`<span><b>Período:</b> ${period.join(' até ')}</span>`}
      </div>
      ${section('Resumo Financeiro', figureRows)}
      ${methods.length > 0 && section('Formas de Pagamento', methodRows)}
      ${products.length > 0 && section('Produtos Vendidos', productRows(products))}
      <div class="ending">
        <div class="balance">Saldo em Caixa <span>${formatCurrency(summary.saldoEmCaixa)}</span></div>
        ${
          summary.dinheiroEmEspecie !== undefined &&
          html`<table class="cash">
            ${amountRow(CASH_NAME, summary.dinheiroEmEspecie)}
            ${depositsNote(summary) && html`<tr><td colspan="2">${depositsNote(summary)}</td></tr>`}
          </table>`
        }
        <div class="badge ${isOpen ? 'open' : 'closed'}">${isOpen ? '● CAIXA ABERTO' : '✓ CAIXA FECHADO'}</div>
      </div>
      ${summary.observacao && html`<div class="note"><b>Observações:</b> ${summary.observacao}</div>`}
      <footer><span>${name}</span><span>Gerado em ${issue.time}</span></footer>`,
  });
}

function companyLines({ rua, endereco, bairro, cidade, estado, cnpj, telefone }: Partial<Empresa>): Content[] {
  const address = [rua || endereco, bairro, cidade && estado ? `${cidade} - ${estado}` : cidade].filter(Boolean);
  return [
    address.join(', '),
    cnpj && `CNPJ: ${formatCpfCnpj(cnpj)}`,
    telefone && `Tel: ${writtenPhone(telefone)}`,
  ].filter(Boolean);
}

function section(title: string, rows: Content): Html {
  return html`<h3>${title}</h3><table>${rows}</table>`;
}

function amountRow(label: string, reais: number, sign?: string): Html {
  return html`<tr><td>${label}</td><td class="value">${sign && `${sign} `}${formatCurrency(reais)}</td></tr>`;
}

function productRows(products: readonly ProdutoVendido[]): Html {
  const rows = products.map(
    ({ codigoBarras, nome, quantidade, total }) => html`<tr>
      <td class="code">${codigoBarras || '-'}</td>
      <td>${nome}</td>
      <td class="center">${soldQuantityText(quantidade)}</td>
      <td class="value">${formatCurrency(total)}</td>
    </tr>`,
  );
  return html`<thead>
      <tr><th>Cód. Barras</th><th>Produto</th><th class="center">Qtd</th><th class="value">Valor</th></tr>
    </thead>
    <tbody>${rows}</tbody>`;
}

// Printers of the desktop edition leave no margins, so the text keeps its own, on each sheet again.
const styles = `
  @page { size: A4; margin: 0; }
  * { box-sizing: border-box; print-color-adjust: exact; }
  body { width: 210mm; margin: 0 auto; padding: 18mm 16mm; box-decoration-break: clone; color: #1a1a1a; background: #fff;
    font: 12px/1.45 Arial, Helvetica, sans-serif; overflow-wrap: break-word; }
  @media screen { body { min-height: 297mm; } }
  header { padding-bottom: 10px; border-bottom: 2px solid #1a1a1a; }
  header div { color: #666; font-size: 11px; }
  h1 { margin: 0 0 2px; font-size: 18px; }
  h2 { margin: 16px 0 10px; font-size: 15px; letter-spacing: 0.08em; text-align: center; }
  h3 { margin: 18px 0 4px; color: #666; font-size: 11px; letter-spacing: 0.05em; text-transform: uppercase;
    break-after: avoid; }
  .meta { display: flex; flex-wrap: wrap; justify-content: space-between; gap: 2px 16px; font-size: 11px; }
  table { width: 100%; border-collapse: collapse; }
  tr, .ending { break-inside: avoid; }
  td, th { padding: 5px 4px; border-bottom: 1px solid #e2e2e2; text-align: left; vertical-align: top; }
  th { border-bottom: 2px solid #ccc; color: #666; font-size: 10px; text-transform: uppercase; }
  .code { width: 32mm; }
  .center { text-align: center; }
  .value { text-align: right; white-space: nowrap; font-variant-numeric: tabular-nums; }
  .balance { display: flex; align-items: center; justify-content: space-between; margin-top: 20px; padding: 10px 14px;
    border: 2px solid #1a1a1a; border-radius: 6px; font-size: 13px; font-weight: bold; }
  .balance span { font-size: 22px; }
  .cash { margin-top: 4px; }
  .badge { width: fit-content; margin-top: 10px; padding: 3px 10px; border-radius: 4px; font-size: 11px; font-weight: bold; }
  .open { color: #7a4b00; background: #fdeec4; }
  .closed { color: #14592f; background: #d9f3e1; }
  .note { margin-top: 12px; padding: 9px 12px; border-radius: 4px; background: #f3f3f3; white-space: pre-line; }
  footer { display: flex; justify-content: space-between; margin-top: 20px; padding-top: 8px; border-top: 1px solid #ccc;
    color: #666; font-size: 10px; break-before: avoid; }
`;
