/*
 * Writes the HTML of the sheet for a quote or a service order from data that has already been
 * mapped and totalled. `documentPage` sets the order of the blocks, and the helpers below it each
 * write one block or one line of text. Optional parts are written as `condition && html`, which
 * relies on the `html` tag printing nothing for a false value. Amounts arrive in centavos and are
 * formatted only here.
 */
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { formatDateBR, formatDateTimeBR, formatDateTimeSecondsBr } from '../../data/dates.ts';
import { maskCep } from '../../data/input-masks.ts';
import { formatCentavos, formatDecimal2 } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { toAbsoluteAssetUrl } from '../../data/server-address.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import { type Content, type Html, html } from '../../printing/html.ts';
import { printablePage } from '../../printing/printable-page.ts';
import type { EmpresaEmitente } from '../orcamento-record.ts';
import type { QuoteTotals } from '../pricing/quote-pricing-rules.ts';
import { lineTotalCentavos } from '../pricing/saved-totals-rules.ts';
import type { OrcamentoDocumentData, OrcamentoDocumentItem, OrcamentoDocumentVehicle } from './document-data.ts';
import { documentStyles } from './document-styles.ts';

/** The A4 sheet that the customer gets. `name` says what it is: "Orçamento" or "Ordem de Serviço". */
export function documentPage(data: OrcamentoDocumentData, name: string): string {
  const produtos = data.itens.filter(({ tipo }) => tipo === 'produto');
  // Takes whatever is not a product, `adicional` lines too, so that no line that counts in the
  // total is missing from the sheet.
  const servicos = data.itens.filter(({ tipo }) => tipo !== 'produto');
  return printablePage({
    title: `${name} ${data.numero}`,
    styles: documentStyles,
    body: html`<main>
      <header>
        ${companyHead(data.empresa)}
        <div class="number"><span>${name}</span><strong>Nº ${data.numero}</strong></div>
      </header>
      ${customerBox(data)}
      ${produtos.length > 0 && linesTable('Produtos', produtos)}
      ${servicos.length > 0 && linesTable('Serviços', servicos)}
      ${summary(data)}
      ${data.observacoes && html`<section class="box notes"><h2>Observações</h2>${data.observacoes}</section>`}
      <div class="signatures">
        <div>Responsável pela Empresa</div>
        <div>Cliente - ${data.cliente.nome || '_'.repeat(27)}</div>
      </div>
      <footer>${footerText(data, name)}</footer>
    </main>`,
  });
}

function companyHead(empresa: EmpresaEmitente): Html {
  // Without a logo its place is taken by the first two letters of the name in capitals: "Oficina
  // Biela de Ouro" gives OF, and no name at all gives TV.
  const { empresa_nome: nome, empresa_url_logo: logo, empresa_cnpj: cnpj, empresa_telefone: telefone } = empresa;
  return html`<div class="company">
    <div class="logo">${
      logo ? html`<img src="${toAbsoluteAssetUrl(logo)}" alt="Logo">` : (nome || 'TV').slice(0, 2).toUpperCase()
    }</div>
    <div>
      <h1>${nome || 'Sua Empresa'}</h1>
      <div>${joined([cnpj && `CNPJ: ${formatCpfCnpj(cnpj)}`, telefone && `Tel: ${writtenPhone(telefone)}`])}</div>
      <div>${companyAddress(empresa)}</div>
      <div>${joined([empresa.empresa_email, empresa.empresa_site])}</div>
    </div>
  </div>`;
}

function companyAddress({ empresa_rua, empresa_cidade, empresa_estado, empresa_cep }: EmpresaEmitente): string {
  // Empty parts are dropped before each join, so no separator is left hanging: street "Rua A",
  // city "Recife" and state "PE" give "Rua A, Recife/PE", and without a street just "Recife/PE".
  const place = [empresa_cidade, empresa_estado].filter(Boolean).join('/');
  return [[empresa_rua, place].filter(Boolean).join(', '), empresa_cep && `CEP: ${maskCep(empresa_cep)}`]
    .filter(Boolean)
    .join(' - ');
}

function customerBox({ cliente, veiculo = {}, aparelhoModelo, aparelhoChecklist = [] }: OrcamentoDocumentData): Html {
  // The order here is the order on the sheet. Facts without a value are skipped below; the name
  // has a fallback, so the box is never without one.
  const facts: [label: string, value: string | null | undefined][] = [
    ['Nome', cliente.nome || 'Não informado'],
    ['Telefone', cliente.telefone && writtenPhone(cliente.telefone)],
    ['CPF/CNPJ', cliente.cpfCnpj && formatCpfCnpj(cliente.cpfCnpj)],
    ['Rua', cliente.endereco],
    ['Número', cliente.numero],
    ['Bairro', cliente.bairro],
    ['Cidade', cliente.cidade],
    ['Estado', cliente.estado],
    ['Complemento', cliente.complemento],
    ['CEP', cliente.cep && maskCep(cliente.cep)],
    ['Email', cliente.email],
  ];
  // An empty string when nothing is known of the vehicle, which leaves its block out. The same
  // goes for an empty checklist.
  const vehicle = vehicleText(veiculo);
  // No-break spaces hold each bullet to the words on both sides of it.
  const checklist = aparelhoChecklist.map(({ item, estado }) => `${item}: ${estado}`).join('\u00a0•\u00a0');
  return html`<section class="box">
    <h2>Dados do Cliente</h2>
    <div class="facts">${facts.map(
      ([label, value]) => value && html`<div class="${label === 'Email' && 'wide'}">${labelled(label, value)}</div>`,
    )}</div>
    ${vehicle && html`<div class="thing">${labelled('Veículo', vehicle)}</div>`}
    ${aparelhoModelo && html`<div class="thing">${labelled('Aparelho', aparelhoModelo)}</div>`}
    ${checklist && html`<div class="thing">${labelled('Checklist de entrada', checklist)}</div>`}
  </section>`;
}

/**
 * The mileage is compared with null because 0 is a real reading and prints as "0 km"; a year of 0
 * is dropped like a missing one.
 */
function vehicleText({ nome, cor, placa, km, ano }: OrcamentoDocumentVehicle): string {
  return joined([
    nome,
    cor,
    placa && `Placa: ${placa}`,
    ano && `Ano: ${ano}`,
    km != null && `${formatNumberBR(km)} km`,
  ]);
}

function linesTable(title: string, itens: readonly OrcamentoDocumentItem[]): Html {
  return html`<section>
    <h2>${title}</h2>
    <table>
      <thead>
        <tr>
          <th>#</th><th class="name">Descrição</th><th>Unid.</th><th class="value">Qtd</th>
          <th class="value">Valor Unit.</th><th class="value">Desc. Unit.</th><th class="value">Total</th>
        </tr>
      </thead>
      <tbody>${itens.map(lineRow)}</tbody>
    </table>
  </section>`;
}

/**
 * `index` counts within one table, so products and services are each numbered from 1.
 */
function lineRow(item: OrcamentoDocumentItem, index: number): Html {
  const { tipo, codigo, quantidade, preco_unitario_centavos, desconto_centavos } = item;
  // The stored discount is for the whole line, but the column shows it per unit: 300 centavos on 3
  // units print as 1,00. A quantity of zero gives no unit discount, and so a dash, instead of a
  // division by zero.
  const unitDiscount = quantidade ? desconto_centavos / quantidade : 0;
  return html`<tr>
    <td>${index + 1}</td>
    <td class="name">${item.descricao}${tipo === 'produto' && codigo && html`<small>SKU: ${codigo}</small>`}</td>
    <td>${item.unidade || 'un'}</td>
    <td class="value">${quantidade}</td>
    <td class="value">${formatDecimal2(preco_unitario_centavos / 100)}</td>
    <td class="value">${unitDiscount > 0 ? formatDecimal2(unitDiscount / 100) : '-'}</td>
    <td class="value"><strong>${formatDecimal2(lineTotalCentavos(item) / 100)}</strong></td>
  </tr>`;
}

/**
 * The payment block is written even when it is empty: the two blocks are pushed apart, and alone
 * the totals would move to the left. Discounts of zero get no row, while subtotal and total are
 * always there.
 */
function summary({ totais, pagamento, observacoesPagamento }: OrcamentoDocumentData): Html {
  return html`<section class="summary">
    <div class="payment">
      ${pagamento && html`<div>Forma de Pagamento: <span class="tag">${pagamento}</span></div>`}
      ${observacoesPagamento && html`<div>Obs. Pagamento: ${observacoesPagamento}</div>`}
    </div>
    <div class="totals">
      ${amount('Subtotal', formatCentavos(totais.subtotal))}
      ${totais.descontosItens > 0 && amount('Descontos', `- ${formatCentavos(totais.descontosItens)}`)}
      ${totais.descontoGeral > 0 && amount(generalDiscountLabel(totais), `- ${formatCentavos(totais.descontoGeral)}`)}
      <div class="total"><span>TOTAL:</span><span>${formatCentavos(totais.total)}</span></div>
    </div>
  </section>`;
}

function generalDiscountLabel({ descontoGeralPercentual: percentage }: QuoteTotals): string {
  return `Desconto geral${percentage > 0 ? ` (${percentage.toFixed(1)}%)` : ''}`;
}

function amount(label: string, value: string): Html {
  return html`<div><span>${label}:</span><span>${value}</span></div>`;
}

/**
 * Only the date that belongs to `tipo` is looked at, so a `validade` on a service order would not
 * be printed.
 */
function footerText({ tipo, dataCriacao, validade, prazoEntrega }: OrcamentoDocumentData, name: string): string {
  // Without a creation date the present moment is used, and the footer then differs from one build
  // to the next. `replace` with a string changes the first space only.
  const made = dataCriacao ? formatDateTimeBR(dataCriacao) : formatDateTimeSecondsBr(new Date()).replace(' ', ' às ');
  const deadline =
    tipo === 'orcamento'
      ? validade && `Este orçamento tem validade até ${formatDateBR(validade)}`
      : prazoEntrega && `Prazo de entrega: ${formatDateBR(prazoEntrega)}`;
  return joined([`${name} gerado em ${made}`, deadline]);
}

function labelled(label: string, value: Content): Html {
  return html`<strong>${label}:</strong> ${value}`;
}

/**
 * Drops empty parts before joining, so callers can pass conditions straight in; with nothing left
 * the result is an empty string.
 */
function joined(parts: readonly unknown[]): string {
  return parts.filter(Boolean).join(' • ');
}
