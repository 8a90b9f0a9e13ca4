import { websiteAddress } from '../../../settings.ts';
import { formatCentavos } from '../../data/money.ts';
import { html } from '../html.ts';
import { printDocument } from '../print-document.ts';
import { saveHtmlAsPdf } from '../save-html-as-pdf.ts';
import {
  accountMethodLabel,
  accountReceiptPage,
  momentOfPrinting,
  summaryRow,
  summaryTable,
} from './account-receipt.ts';

/** Store credit that a customer bought. */
export interface CreditReceiptData {
  clienteNome?: string | null;
  /** Code of the payment method. */
  metodo?: string | null;
  /** As it is to be read; now when left out. */
  dataHora?: string | null;
  saldoAnteriorCentavos: number;
  valorAdicionadoCentavos: number;
  saldoAtualCentavos: number;
  /** A note. */
  descricao?: string | null;
}

/** True when it was printed. Callers tell the user of a failure. */
export async function printCreditReceipt(credit: CreditReceiptData): Promise<boolean> {
  return (await printDocument({ html: await buildCreditReceiptHtml(credit) })).ok;
}

/** True also when the user gave up saving. Callers tell the user of a failure. */
export async function saveCreditReceiptPdf(credit: CreditReceiptData): Promise<boolean> {
  const fileName = `Recibo de credito - ${credit.clienteNome || 'cliente'}`;
  return (await saveHtmlAsPdf(await buildCreditReceiptHtml(credit), fileName)).ok;
}

export function buildCreditReceiptHtml(credit: CreditReceiptData): Promise<string> {
  const { clienteNome, metodo, dataHora, descricao } = credit;
  return accountReceiptPage({
    title: 'Recarga de credito',
    headings: ['COMPROVANTE DE RECARGA DE CREDITO'],
    facts: [
      `DATA: ${dataHora || momentOfPrinting()}`,
      `CLIENTE: ${clienteNome || 'Nao informado'}`,
      `FORMA DE PAGAMENTO: ${accountMethodLabel(metodo)}`,
    ],
    body: [
      summaryTable([
        summaryRow('SALDO ANTERIOR', formatCentavos(credit.saldoAnteriorCentavos)),
        summaryRow('VALOR ADICIONADO', formatCentavos(credit.valorAdicionadoCentavos)),
        summaryRow('SALDO ATUAL', formatCentavos(credit.saldoAtualCentavos), true),
      ]),
      descricao && html`<hr><div>OBSERVACOES: ${descricao}</div>`,
    ],
    footer: websiteAddress,
  });
}
