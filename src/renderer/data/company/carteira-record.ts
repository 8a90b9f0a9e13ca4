/** The money that customers paid online. */
export interface ResumoCarteira {
  saldo_disponivel_centavos: number;
  saldo_em_saque_centavos: number;
  saldo_sacado_centavos: number;
  /** Zero or absent: no minimum. */
  saque_minimo_centavos?: number;
}

/** Where withdrawals go. */
export interface ContaBancariaCarteira {
  id: string;
  tipo_destino: 'pix' | 'transferencia_bancaria';
  banco_codigo: string;
  banco_nome: string;
  agencia: string;
  conta_com_digito: string;
  /** Instead of `conta_com_digito` in older accounts. */
  conta?: string | null;
  conta_dv?: string | null;
  tipo_conta: 'corrente' | 'salario' | 'poupanca' | 'pagamento';
  mesma_titularidade: boolean;
  nome_destinatario: string;
  cpf_cnpj_destinatario: string;
  chave_pix: string;
  principal?: boolean;
  /** "valida" or "invalida"; anything else is still being checked. */
  status_validacao_gateway?: string | null;
  erro_validacao_gateway?: string | null;
}

/** What a form sends; the rest is the server's. */
export type ContaBancariaForm = Omit<
  ContaBancariaCarteira,
  'id' | 'conta' | 'conta_dv' | 'principal' | 'status_validacao_gateway' | 'erro_validacao_gateway'
>;

/** A withdrawal. */
export interface SaqueCarteira {
  id: string;
  valor_centavos: number;
  status: string;
  criado_em: string;
  conta_bancaria?: Pick<ContaBancariaCarteira, 'tipo_destino' | 'chave_pix' | 'banco_nome'> | null;
}
