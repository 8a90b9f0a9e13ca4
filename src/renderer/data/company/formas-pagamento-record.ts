export interface FormaPagamento {
  id: string;
  codigo: string;
  nome: string;
  descricao?: string | null;
  /** Class of an icon font. */
  icon_classe?: string | null;
  /** Place in lists. */
  ordens?: number | null;
  ativo?: boolean;
  ativo_online?: boolean;
  online_disponivel?: boolean;
  /** Paid through the payment gateway. */
  usa_gateway?: boolean;
  gateway_online_pronto?: boolean;
  /** Per sale, in percent or in reais. */
  taxa_mensal?: number | null;
  taxa_mensal_tipo?: TipoTaxa | null;
}

export type TipoTaxa = 'percentual' | 'fixo';

/** The credit sale goes by two codes. */
export const NO_FEE_PAYMENT_CODES: readonly string[] = [
  'dinheiro',
  'pre_pago',
  'prazo',
  'venda_prazo',
  'pagamento_misto',
  'vale_troca',
];

/** Nobody can ask the payment gateway without a connection. The server may have online methods that `isOnlinePayment` doesn't know. */
export function worksOffline({ codigo, usa_gateway }: FormaPagamento): boolean {
  return !usa_gateway && !/online/i.test(codigo);
}
