/*
 * Defines the stored customer and the defaults for a new one. The address fields repeat the main
 * entry of the separate address list, and `keepMainAddress` rewrites them.
 */
import { type NewRecord, recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Cliente extends StoredRecord {
  nome: string;
  tipo_cliente: 'PF' | 'PJ';
  /**
   * Null when unknown, not an empty text: `customerReader` falls back to the CNPJ only when this
   * is null.
   */
  cpf: string | null;
  rg: string | null;
  cnpj: string | null;
  inscricao_estadual: string | null;
  nome_fantasia: string | null;
  data_nascimento: string | null;
  email: string | null;
  telefone: string | null;
  /** The main one of the customer's addresses. */
  endereco: string | null;
  numero_endereco: string | null;
  complemento_endereco: string | null;
  ponto_referencia: string | null;
  bairro: string | null;
  cidade: string | null;
  estado: string | null;
  cep: string | null;
  /** In reais; 0 is no limit. */
  limite_devedor: number;
  /** In days. */
  prazo_vencimento: number;
  /**
   * Changes together with the credit movements, through `moveCredit` and `returnSpentCredit`.
   * Answers divide it by 100.
   */
  saldo_credito_centavos: number;
  permitir_fiado_links_publicos: boolean;
  cliente_delivery: boolean;
  ativo: boolean;
}

export const clientes = recordKind<Cliente>('clientes', {
  search: ['nome', 'nome_fantasia', 'cpf', 'cnpj', 'telefone', 'email'],
});

/**
 * The given values come last and win over the defaults. A key given as undefined wins too, so
 * leave out what is not known.
 */
export function newCliente(given: Pick<Cliente, 'nome'> & Partial<Cliente>): NewRecord<Cliente> {
  return {
    tipo_cliente: 'PF',
    cpf: null,
    rg: null,
    cnpj: null,
    inscricao_estadual: null,
    nome_fantasia: null,
    data_nascimento: null,
    email: null,
    telefone: null,
    endereco: null,
    numero_endereco: null,
    complemento_endereco: null,
    ponto_referencia: null,
    bairro: null,
    cidade: null,
    estado: null,
    cep: null,
    limite_devedor: 0,
    prazo_vencimento: 30,
    saldo_credito_centavos: 0,
    permitir_fiado_links_publicos: false,
    cliente_delivery: false,
    ativo: true,
    ...given,
  };
}
