import type { Cliente } from '../../customers/cliente-record.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { onlyDigits } from '../../data/digits.ts';
import { type CustomerAddress, formatCustomerAddress } from '../customer-address.ts';
import { type Html, html } from '../html.ts';
import type { NfceReceiptData } from './nfce-receipt-data.ts';
import type { SaleToPrint } from './sale-receipt-record.ts';

/** A registered customer. */
export type CustomerToPrint = Partial<Pick<Cliente, 'nome' | 'nome_fantasia' | 'cpf' | 'cnpj'>> &
  CustomerAddress & { id?: string | null };

/** Who a receipt is for. What isn't known is empty. */
export interface PrintedCustomer {
  nome?: string | null;
  documento?: string | null;
  endereco?: string | null;
}

/** What was typed for this sale comes first, then the registered customer, then what the sale and its NFC-e recorded. */
export function printedCustomer(
  typed: PrintedCustomer,
  customer: CustomerToPrint | null | undefined,
  sale: SaleToPrint | undefined,
  nfce?: NfceReceiptData,
): PrintedCustomer {
  const registered = customer?.nome_fantasia || customer?.nome;
  const { clienteNome, cliente_nome, nomeConsumidor, clienteDocumento, cliente_cpf, cpfConsumidor } = sale ?? {};
  return {
    nome: typed.nome || registered || nfce?.nomeConsumidor || clienteNome || nomeConsumidor || cliente_nome,
    documento:
      typed.documento ||
      customer?.cpf ||
      customer?.cnpj ||
      nfce?.cpfConsumidor ||
      clienteDocumento ||
      cpfConsumidor ||
      cliente_cpf,
    endereco: typed.endereco || formatCustomerAddress(customer) || sale?.enderecoConsumidor,
  };
}

/** The lines under the company's header. */
export function customerLines({ nome, documento, endereco }: PrintedCustomer): Html {
  return html`
    ${nome && html`<div class="customer small">Cliente: ${nome}</div>`}
    ${documento && html`<div class="small">${documentLabel(documento)}: ${formatCpfCnpj(documento)}</div>`}
    ${endereco && html`<div class="small">End: ${endereco}</div>`}`;
}

/** Sales keep documents as they were typed, so only a whole CNPJ is one. */
export function documentLabel(document: string): 'CPF' | 'CNPJ' {
  return onlyDigits(document).length === 14 ? 'CNPJ' : 'CPF';
}
