/*
 * Holds the fixed list of payment forms and the record of what a company has set for one of them.
 * The rows are short arrays that the map turns into objects, deriving order, gateway use and
 * initial state from id and code. Companies' records point to a form by its id, so an id must keep
 * its meaning once it has been stored.
 */
import { isOnlinePayment } from '../../../src/renderer/data/payment-codes.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

interface FormaPagamento {
  id: string;
  /**
   * Other modules find a form by this code, such as 'pix_online', so renaming one breaks their
   * lookups.
   */
  codigo: string;
  nome: string;
  descricao: string;
  icon_classe: string;
  /**
   * The id as a number, so that 10 follows 9; as text, '10' would come before '2'.
   */
  ordens: number;
  /** Charged by the payment gateway. */
  usa_gateway: boolean;
  /**
   * False for the codes that isOnlinePayment accepts and for financiamento.
   */
  ativo_de_inicio: boolean;
}

/** What a company has chosen for a payment form. */
export interface FormaPagamentoEmpresa extends StoredRecord {
  forma_pagamento_id: string;
  ativo: boolean;
  /** Per sale, in percent or in reais. */
  taxa_mensal: number | null;
  /**
   * On a sale of R$ 200, a taxa_mensal of 3.19 means R$ 6.38 as 'percentual' and R$ 3.19 as
   * 'fixo'.
   */
  taxa_mensal_tipo: 'percentual' | 'fixo';
}

export const formasPagamentoEmpresa = recordKind<FormaPagamentoEmpresa>('formas_pagamento_empresa');

/** The same for every company, in the order of the counter. */
export const formasPagamento: FormaPagamento[] = [
  ['1', 'dinheiro', 'Dinheiro', 'Recebido no caixa, com troco', 'fas fa-money-bill-wave'],
  ['2', 'pix', 'Pix', 'Transferência conferida pelo operador', 'fab fa-pix'],
  ['3', 'cartao_credito', 'Cartão de crédito', 'Na maquininha, à vista ou parcelado', 'fas fa-credit-card'],
  ['4', 'cartao_debito', 'Cartão de débito', 'Na maquininha', 'far fa-credit-card'],
  ['5', 'prazo', 'A prazo', 'Fica na conta do cliente', 'fas fa-calendar-alt'],
  ['6', 'pre_pago', 'Crédito do cliente', 'Usa o saldo que o cliente já pagou', 'fas fa-wallet'],
  ['7', 'pagamento_misto', 'Pagamento misto', 'Divide a venda em várias formas', 'fas fa-layer-group'],
  ['8', 'financiamento', 'Financiamento', 'Contratado com uma financeira', 'fas fa-university'],
  ['9', 'pix_online', 'Pix online', 'Cobrança com QR Code, confirmada na hora', 'fab fa-pix'],
  ['10', 'cartao_credito_online', 'Crédito online', 'Pago pelo cliente no celular', 'fas fa-globe'],
  ['11', 'cartao_debito_online', 'Débito online', 'Pago pelo cliente no celular', 'fas fa-globe'],
].map(([id = '', codigo = '', nome = '', descricao = '', icon_classe = '']) => ({
  id,
  codigo,
  nome,
  descricao,
  icon_classe,
  ordens: Number(id),
  usa_gateway: isOnlinePayment(codigo),
  ativo_de_inicio: !isOnlinePayment(codigo) && codigo !== 'financiamento',
}));
