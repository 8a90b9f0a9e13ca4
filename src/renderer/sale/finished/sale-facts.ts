import type { Empresa, TipoCupom } from '../../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { formatCentavos } from '../../data/money.ts';
import { isCash } from '../../data/payment-codes.ts';
import { documentLabel } from '../../printing/receipts/sale-receipt-customer.ts';
import { type ReceiptPayment, receiptPayment } from '../../printing/receipts/sale-receipt-payments.ts';
import type { SuccessInfoItem } from '../../shell/success-dialog.tsx';
import { type FinishedSale, fiscalObstacle } from './finished-sale-record.ts';

/** What the success dialog tells of a sale. */
export function saleFacts(sale: FinishedSale, company: Empresa | null | undefined): SuccessInfoItem[] {
  const { numero_venda, total_centavos } = sale.venda;
  const pagamentos = (sale.venda.pagamentos ?? []).map((payment) => receiptPayment(payment, []));
  const { name, document } = sale.receiptCustomer;
  const cash = pagamentos.filter(({ metodo }) => isCash(metodo));
  const cashSum = (field: 'recebidoCentavos' | 'trocoCentavos') => {
    const centavos = cash.reduce((sum, payment) => sum + payment[field], 0);
    return centavos > 0 ? formatCentavos(centavos) : '';
  };

  const facts: SuccessInfoItem[] = [
    { label: 'Número da Venda', value: `#${numero_venda}` },
    { label: 'Cliente', value: name },
    { label: documentLabel(document), value: formatCpfCnpj(document) },
    { label: 'Valor Total', value: formatCentavos(total_centavos), highlight: true },
    { label: 'Pagamento', value: paymentName(pagamentos) },
    { label: 'Valor Recebido', value: cashSum('recebidoCentavos') },
    { label: 'Troco', value: cashSum('trocoCentavos'), color: 'success' },
    { label: 'Atenção', value: sale.isEarlierTry ? 'Vale a tentativa anterior' : '', color: 'warning' },
    {
      label: unavailableNote[company?.tipo_cupom ?? 'nao_fiscal'] ?? '',
      value: fiscalObstacle(sale, company) ?? '',
      color: 'warning',
    },
  ];
  return facts.filter(({ label, value }) => label && value);
}

/** The installments of a credit sale are several payments, but no mixed one. */
function paymentName(pagamentos: readonly ReceiptPayment[]): string {
  const [first] = pagamentos;
  if (!first) return '';
  const isMixed = pagamentos.length > 1 && pagamentos.some(({ metodo }) => metodo !== 'prazo');
  return isMixed ? 'pagamento misto' : first.metodo.replaceAll('_', ' ') || 'Não informado';
}

const unavailableNote: Partial<Record<TipoCupom, string>> = {
  nfce: 'NFC-e indisponível',
  nfe: 'NF-e indisponível',
  nfce_nfe: 'Documento fiscal indisponível',
};
