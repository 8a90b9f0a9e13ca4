/*
 * Builds the printable HTML of a contract: a main sheet with shop, customer, amounts, clauses and
 * signatures, followed by a term for the pieces where one applies. `contractPage` settles title
 * and customer once and hands them on, so the sheets agree with each other. Amounts are gathered
 * as pairs of label and value, and those that don't apply are dropped before the box is drawn. The
 * result is a string; printing it is up to the caller.
 */
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { formatCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { formatCustomerAddress } from '../../printing/customer-address.ts';
import { type Html, html } from '../../printing/html.ts';
import { printablePage } from '../../printing/printable-page.ts';
import { formatReferenceDateBr } from '../../staff/payment-dates.ts';
import { depositShare } from '../amount-rules.ts';
import {
  type Contrato,
  type ContratoCliente,
  type ContratoEmpresa,
  contractCustomerSnapshot,
  contractInstallments,
  rentalPaymentName,
} from '../contrato-record.ts';
import { amountInWords } from '../text/amount-in-words.ts';
import { contractStyles } from './contract-styles.ts';
import { customerFacts, type Fact, factBox, sheetHead, signatures, storeName, storePhone } from './sheet-parts.ts';
import { termSheet } from './term-sheet.ts';

/** The sheets that customer and shop sign: the contract, and the term for the rented pieces when it asks for one. */
export function contractPage(
  contrato: Contrato,
  empresa: ContratoEmpresa | null | undefined,
  cliente?: ContratoCliente | null,
): string {
  // A customer handed in takes precedence over the one kept in the contract; null and undefined
  // both fall back on the latter.
  const customer = cliente ?? contractCustomerSnapshot(contrato.cliente);
  // `||` and not `??`, since a name made of blanks is an empty string after trimming and should
  // become "Contrato" too.
  const title = contrato.modelo_nome?.trim() || 'Contrato';
  // The term is printed only if this is exactly true and there is at least one item; otherwise its
  // place in `body` is taken by false.
  const { incluir_termo_responsabilidade } = contrato.configuracoes_json;
  return printablePage({
    title: `${title} ${contrato.numero_contrato}`,
    styles: contractStyles,
    body: [
      contractSheet(title, contrato, empresa, customer),
      incluir_termo_responsabilidade === true && contrato.itens.length > 0 && termSheet(contrato, empresa, customer),
    ],
  });
}

function contractSheet(
  title: string,
  contrato: Contrato,
  empresa: ContratoEmpresa | null | undefined,
  cliente: ContratoCliente | null,
): Html {
  const { texto_snapshot, observacoes } = contrato;
  // Texts put into `html` come out escaped, so brackets typed into a clause or a name are printed
  // instead of read as tags; the nested parts are `Html` already and go in as markup. Empty notes
  // leave their whole section out, while a missing contract text is replaced by a sentence.
  return html`<main>
    ${sheetHead(title, contrato, [
      storeName(empresa),
      ['CNPJ', empresa?.cnpj && formatCpfCnpj(empresa.cnpj)],
      storePhone(empresa),
    ])}
    <div class="boxes">
      ${factBox('Dados do cliente', [
        ...customerFacts(cliente),
        ['Endereço', formatCustomerAddress(cliente)],
        ['Início da locação', formatReferenceDateBr(contrato.data_inicio)],
        ['Término da locação', formatReferenceDateBr(contrato.data_fim)],
        ['Data de vencimento do contrato', formatReferenceDateBr(contrato.data_vencimento)],
      ])}
      ${factBox('Resumo financeiro', amountFacts(contrato))}
    </div>
    <section>
      <h2>Cláusulas contratuais</h2>
      <div class="clauses">${texto_snapshot || 'Contrato sem texto final.'}</div>
    </section>
    ${observacoes && html`<section><h2>OBSERVACOES</h2><div class="clauses">${observacoes}</div></section>`}
    ${signatures('Assinatura do Cliente', 'Assinatura da Loja')}
  </main>`;
}

function amountFacts(contrato: Contrato): Fact[] {
  const { configuracoes_json: terms, valor_desconto_centavos, valor_caucao_centavos } = contrato;
  const method = rentalPaymentName(terms);
  const installments = contractInstallments(terms);
  // Decides two facts at once: three instalments by boleto give "Boleto em 3x" and "Parcelado em
  // 3x", a single one gives "Boleto" and "À vista". Neither is printed without a method.
  const isSplit = installments > 1;
  // Stays empty for a fixed discount. With 7.5 percent on 15000 the line reads "R$ 11,25 (onze
  // reais e vinte e cinco centavos) - 7,5%".
  const discountPercent =
    terms.tipo_desconto === 'percentual' ? ` - ${formatTrimmedDecimal(terms.desconto_percentual)}%` : '';
  // Stands in printing order. A fact that doesn't apply is false here and is filtered out at the
  // end, so a discount or deposit of zero leaves no line, whereas rental value and total are
  // printed even at zero.
  const facts: (Fact | false)[] = [
    method !== null && ['Forma de pagamento da locação', isSplit ? `${method} em ${installments}x` : method],
    Boolean(terms.forma_pagamento_caucao) && [
      'Forma de pagamento da caução',
      `${terms.forma_pagamento_caucao} à vista`,
    ],
    ['Valor da locação', spelledOut(contrato.valor_subtotal_centavos)],
    valor_desconto_centavos > 0 && ['Desconto', spelledOut(valor_desconto_centavos) + discountPercent],
    ['Total final da locação', spelledOut(contrato.valor_total_centavos)],
    valor_caucao_centavos > 0 && [`Caução (${depositShare(contrato)}%)`, spelledOut(valor_caucao_centavos)],
    method !== null && ['Condição de pagamento da locação', isSplit ? `Parcelado em ${installments}x` : 'À vista'],
  ];
  return facts.filter((fact) => fact !== false);
}

/**
 * Figure and words come from the same centavos: 15000 gives "R$ 150,00 (cento e cinquenta reais)".
 */
function spelledOut(centavos: number): string {
  return `${formatCentavos(centavos)} (${amountInWords(centavos)})`;
}
