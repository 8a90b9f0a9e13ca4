/*
 * Defines the typed values of a comanda and converts them two ways: into the body the server gets,
 * and from a registered customer into form values.
 */
import type { Cliente } from '../../customers/cliente-record.ts';
import { formatCpf, formatPhoneBr } from '../../data/input-masks.ts';
import type { ComandaEdicao } from '../comanda-record.ts';

/** What is typed about a new comanda, and about one that is edited. */
export interface ComandaForm {
  cartao_codigo: string;
  /**
   * Text even if the record's id is a number; empty while no customer is linked.
   */
  cliente_id: string;
  cliente_nome: string;
  cliente_cpf: string;
  cliente_telefone: string;
  checkin_previsto: string;
  checkout_previsto: string;
  isMonthly: boolean;
  observacoes: string;
}

export const emptyComandaForm: ComandaForm = {
  cartao_codigo: '',
  cliente_id: '',
  cliente_nome: '',
  cliente_cpf: '',
  cliente_telefone: '',
  checkin_previsto: '',
  checkout_previsto: '',
  isMonthly: false,
  observacoes: '',
};

export function comandaFormBody(form: ComandaForm): ComandaEdicao {
  // Text of nothing but spaces becomes null, so it isn't sent as a name. Every key is present, so
  // an emptied field goes out as null and isn't left out.
  return {
    cartao_codigo: form.cartao_codigo.trim() || null,
    cliente_id: form.cliente_id || null,
    cliente_nome: form.cliente_nome.trim() || null,
    cliente_cpf: form.cliente_cpf.trim() || null,
    cliente_telefone: form.cliente_telefone.trim() || null,
    checkin_previsto: form.checkin_previsto || null,
    checkout_previsto: form.checkout_previsto || null,
    tipo_comanda: form.isMonthly ? 'quarto_mensal' : null,
    observacoes: form.observacoes.trim() || null,
  };
}

/** What the customer's record lacks stays as it was typed. */
export function customerFields({ id, nome, cpf, telefone }: Cliente): Partial<ComandaForm> {
  // A missing value spreads to nothing, so its key is absent from the result. CPF and phone get
  // the same masks as the typed fields.
  return {
    cliente_id: String(id),
    ...(nome && { cliente_nome: nome }),
    ...(cpf && { cliente_cpf: formatCpf(cpf) }),
    ...(telefone && { cliente_telefone: formatPhoneBr(telefone) }),
  };
}
