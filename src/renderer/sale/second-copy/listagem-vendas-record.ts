import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { toCentavos } from '../../data/money.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import { formatReceiptDateTime } from '../../printing/receipt-dates.ts';

/** The sales that a search found, to be printed. */
export interface ListagemVendas {
  itens: ListagemVendasItem[];
  filtroDescricao: string;
}

export interface ListagemVendasItem {
  id: string;
  numeroVenda: number | string;
  dataFormatada: string;
  cliente: string | null;
  /** Reais. */
  valor: number;
  /** Cancelled or refunded: listed, and counted nowhere. */
  isUndone: boolean;
}

/** What is unknown of the company is empty. */
export interface ListagemVendasCabecalho {
  companyName: string;
  companyAddr: string;
  companyCNPJ: string;
  companyPhone: string;
  operatorName: string;
  printDate: string;
}

export function listingHeader(
  company: Partial<Empresa>,
  operator: string | undefined,
  now: Date,
): ListagemVendasCabecalho {
  const { nome_fantasia, nome, rua, endereco, bairro, cidade, estado, cnpj, telefone } = company;
  return {
    companyName: nome_fantasia || nome || 'TOLVARIN',
    companyAddr: [rua || endereco, bairro, cidade && estado ? `${cidade} - ${estado}` : cidade]
      .filter(Boolean)
      .join(', '),
    companyCNPJ: cnpj ? formatCpfCnpj(cnpj) : '',
    companyPhone: telefone ? writtenPhone(telefone) : '',
    operatorName: operator || '---',
    printDate: formatReceiptDateTime(now),
  };
}

export function listingTotals({ itens }: ListagemVendas): { count: number; centavos: number } {
  const standing = itens.filter(({ isUndone }) => !isUndone);
  return { count: standing.length, centavos: standing.reduce((sum, { valor }) => sum + toCentavos(valor), 0) };
}
