import { websiteAddress } from '../../../settings.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { formatCentavos } from '../../data/money.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import { companyName } from '../company-header.ts';
import { type Html, html } from '../html.ts';
import { renderComponentsHtml } from '../item-components.ts';
import { printablePage } from '../printable-page.ts';
import { groupedAccessKey } from './nfce-block.ts';
import { FAREWELL, type SaleReceipt, undoneWords } from './sale-receipt-content.ts';
import { documentLabel, type PrintedCustomer } from './sale-receipt-customer.ts';
import type { ReceiptItem } from './sale-receipt-items.ts';
import { paymentsOfTotal, type ReceiptPayment } from './sale-receipt-payments.ts';
import type { ReceiptSale } from './sale-receipt-record.ts';

/** The receipt on a sheet: one copy, whatever the printer makes of it. */
export function a4SaleReceipt({ sale, company, customer, title, operator, nfce, nfse }: SaleReceipt): string {
  return printablePage({
    title: `Recibo ${sale.numero}`,
    styles,
    body: html`
      <header>
        <h1>${companyName(company)}</h1>
        <p>${companyFacts(company)}</p>
      </header>
      <div class="title-bar">${[title, `Nº ${sale.numero}`, sale.origem, undoneWords(sale)].filter(Boolean).join(' — ')}</div>
      <div class="meta">
        <div><span class="label">Data da venda</span>${sale.data}</div>
        <div><span class="label">Operador</span>${operator}</div>
      </div>
      ${customer.nome && customerBox(customer)}
      ${itemsTable(sale)}
      ${totals(sale)}
      ${paymentsBox(sale.pagamentos)}
      ${
        nfce?.chave &&
        html`<div class="box fiscal">
          <strong>NFC-e — NOTA FISCAL DO CONSUMIDOR ELETRÔNICA</strong>
          <div>${groupedAccessKey(nfce.chave)}</div>
          ${nfce.protocolo && html`<div>Protocolo: ${nfce.protocolo}</div>`}
          ${nfce.dadosAdicionais && html`<div>${nfce.dadosAdicionais}</div>`}
        </div>`
      }
      ${
        nfse?.chave &&
        html`<div class="box fiscal">
          <strong>NFS-e — NOTA FISCAL DE SERVIÇO ELETRÔNICA</strong>
          ${nfse.numero && html`<div>Número: ${nfse.numero}</div>`}
          <div>${nfse.chave}</div>
        </div>`
      }
      <footer>${FAREWELL[0]} — ${websiteAddress}</footer>
      ${sale.pagamentos.some(({ metodo }) => metodo === 'prazo') && html`<div class="signature"><span>Assinatura do cliente</span></div>`}`,
  });
}

function companyFacts({ rua, endereco, bairro, cidade, estado, cnpj, telefone }: Partial<Empresa>): string {
  const place = [cidade, estado].filter(Boolean).join(' - ');
  return [
    rua || endereco,
    bairro,
    place,
    cnpj && `CNPJ: ${formatCpfCnpj(cnpj)}`,
    telefone && `Tel: ${writtenPhone(telefone)}`,
  ]
    .filter(Boolean)
    .join(' | ');
}

function customerBox({ nome, documento, endereco }: PrintedCustomer): Html {
  return html`<div class="box">
    <span class="label">Cliente</span>
    <div><strong>${nome}</strong>${documento && ` — ${documentLabel(documento)}: ${formatCpfCnpj(documento)}`}</div>
    ${endereco && html`<div class="note">${endereco}</div>`}
  </div>`;
}

function itemsTable({ itens, totalCentavos }: ReceiptSale): Html {
  const loose = html`<tr><td colspan="4" class="center">VENDA AVULSA — ${formatCentavos(totalCentavos)}</td></tr>`;
  return html`<table class="items-table">
    <thead>
      <tr><th>Descrição</th><th class="center">Qtd</th><th class="value">Unit.</th><th class="value">Total</th></tr>
    </thead>
    <tbody>${itens.length > 0 ? itens.map(itemRow) : loose}</tbody>
  </table>`;
}

function itemRow({
  descricao,
  quantidade,
  componentes,
  observacao,
  unitarioCentavos,
  totalCentavos,
}: ReceiptItem): Html {
  return html`<tr>
    <td>${descricao}${renderComponentsHtml(componentes, 'note')}${observacao && html`<div class="note"><em>${observacao}</em></div>`}</td>
    <td class="center">${quantidade}</td>
    <td class="value">${formatCentavos(unitarioCentavos)}</td>
    <td class="value"><strong>${formatCentavos(totalCentavos)}</strong></td>
  </tr>`;
}

function totals(sale: ReceiptSale): Html {
  const { subtotalCentavos, couvertCentavos, taxaServicoCentavos, descontoCentavos } = sale;
  const { multaCentavos, jurosCentavos, trocoCentavos } = sale;
  return html`<table class="totals">
    ${subtotalCentavos !== null && amountRow('Subtotal', formatCentavos(subtotalCentavos))}
    ${couvertCentavos > 0 && amountRow('Couvert', formatCentavos(couvertCentavos))}
    ${taxaServicoCentavos > 0 && amountRow('Taxa de serviço', formatCentavos(taxaServicoCentavos))}
    ${descontoCentavos > 0 && amountRow('Desconto', `- ${formatCentavos(descontoCentavos)}`)}
    ${multaCentavos > 0 && amountRow('Multa atraso', formatCentavos(multaCentavos))}
    ${jurosCentavos > 0 && amountRow('Juros', formatCentavos(jurosCentavos))}
    ${trocoCentavos > 0 && amountRow('Troco', formatCentavos(trocoCentavos))}
    <tr class="total"><td>TOTAL</td><td class="value">${formatCentavos(sale.totalDevidoCentavos)}</td></tr>
  </table>`;
}

function paymentsBox(payments: readonly ReceiptPayment[]): Html | false {
  const paid = paymentsOfTotal(payments);
  const rows = paid.map(({ nome, valorCentavos }) =>
    amountRow(nome, html`<strong>${formatCentavos(valorCentavos)}</strong>`),
  );
  return (
    paid.length > 0 && html`<div class="box"><span class="label">Forma de pagamento</span><table>${rows}</table></div>`
  );
}

function amountRow(label: string, value: Html | string): Html {
  return html`<tr><td>${label}</td><td class="value">${value}</td></tr>`;
}

// Printers of the desktop edition leave no margins, so the text keeps its own, on each sheet again.
const styles = `
  @page { size: A4; margin: 0; }
  * { box-sizing: border-box; }
  body { width: 210mm; margin: 0; padding: 15mm; box-decoration-break: clone; color: #1a1a1a; background: #fff;
    font: 13px/1.45 Arial, Helvetica, sans-serif; overflow-wrap: break-word; }
  header { padding-bottom: 10px; border-bottom: 2px solid #1a1a1a; }
  h1 { margin: 0; font-size: 22px; }
  p { margin: 4px 0 0; color: #555; }
  .title-bar { margin: 14px 0; padding: 7px; text-align: center; font-weight: bold; letter-spacing: 0.04em;
    color: #fff; background: #26303a; print-color-adjust: exact; }
  .meta { display: flex; justify-content: space-between; margin-bottom: 14px; }
  .meta > :last-child { text-align: right; }
  .label { display: block; margin-bottom: 3px; color: #666; font-size: 10px; font-weight: bold; text-transform: uppercase;
    letter-spacing: 0.05em; }
  .box { margin-bottom: 14px; padding: 9px 12px; border: 1px solid #ccc; border-radius: 4px; break-inside: avoid; }
  .fiscal, .center { text-align: center; }
  .note { color: #666; font-size: 11px; }
  table { width: 100%; border-collapse: collapse; }
  td, th { padding: 2px 0; text-align: left; vertical-align: top; }
  .value { text-align: right; white-space: nowrap; font-variant-numeric: tabular-nums; }
  .center { text-align: center; }
  .items-table { margin-bottom: 14px; }
  .items-table tr { break-inside: avoid; }
  .items-table th { padding: 6px 8px; border-bottom: 1px solid #1a1a1a; font-size: 11px; text-transform: uppercase; }
  .items-table td { padding: 6px 8px; border-bottom: 1px solid #ddd; }
  .items-table td:first-child { overflow-wrap: anywhere; }
  .items-table .value, .items-table .center { width: 1%; padding-left: 16px; white-space: nowrap; }
  .items-table th.value { text-align: right; }
  .items-table th.center { text-align: center; }
  .totals { width: 75mm; margin: 0 0 14px auto; break-inside: avoid; }
  .total td { padding-top: 6px; border-top: 2px solid #1a1a1a; font-size: 18px; font-weight: bold; }
  footer { margin-top: 24px; padding-top: 8px; border-top: 1px dashed #999; text-align: center; color: #666;
    font-size: 11px; }
  .signature { width: 80mm; margin: 0 auto; padding-top: 16mm; text-align: center;
    break-before: avoid; break-inside: avoid; }
  .signature > span { display: block; padding-top: 4px; border-top: 1px solid #1a1a1a; }
`;
