/*
 * Declares the records behind a company's online wallet: destination accounts, withdrawals and
 * payments received. Neither a balance nor a withdrawal's status is a field here;
 * empresa-carteira.ts derives both from the amounts and from criado_em.
 */
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** Where withdrawals go. */
export interface ContaBancaria extends StoredRecord {
  tipo_destino: 'pix' | 'transferencia_bancaria';
  banco_codigo: string;
  banco_nome: string;
  agencia: string;
  conta_com_digito: string;
  tipo_conta: 'corrente' | 'salario' | 'poupanca' | 'pagamento';
  mesma_titularidade: boolean;
  nome_destinatario: string;
  cpf_cnpj_destinatario: string;
  chave_pix: string;
  principal: boolean;
  status_validacao_gateway: 'valida' | 'invalida';
  /**
   * Null when status_validacao_gateway is 'valida', else the reason for the refusal.
   */
  erro_validacao_gateway: string | null;
}

interface Saque extends StoredRecord {
  conta_bancaria_id: string;
  /** As it was when the withdrawal was asked for. */
  conta_bancaria: Pick<ContaBancaria, 'tipo_destino' | 'chave_pix' | 'banco_nome'>;
  /**
   * Whole centavos; the route that takes withdrawals demands at least 1000.
   */
  valor_centavos: number;
}

/** Money that customers paid online. */
interface Recebimento extends StoredRecord {
  valor_centavos: number;
}

export const contasBancarias = recordKind<ContaBancaria>('contas_bancarias');
export const saques = recordKind<Saque>('saques');
export const recebimentos = recordKind<Recebimento>('recebimentos_online');
