import { toCentavos } from '../data/money.ts';

/** A bill to pay. Amounts are reais. */
export interface ContaPagar {
  id: string;
  descricao: string;
  /** Without the charges. */
  valor: number;
  /** yyyy-mm-dd. */
  vencimento: string;
  status: StatusContaPagar;
  tipo_conta?: TipoConta | null;
  categoria_id: string | null;
  categoria_nome: string | null;
  fornecedor_id: string | null;
  fornecedor_nome: string | null;
  /** Whose salary it pays. */
  colaborador_id: string | null;
  observacoes: string | null;
  juros?: number | null;
  multa?: number | null;
  desconto?: number | null;
  outros_encargos?: number | null;
  /** Set by the server when the bill is paid. */
  data_pagamento?: string | null;
  /** The advances that came off a paid salary. Absent where the server takes none off. */
  vale_ids?: string[];
}

export type StatusContaPagar = 'pendente' | 'vencendo' | 'vencida' | 'pago';
export type TipoConta = 'operacional' | 'compra_mercadoria' | 'salario_colaborador';

export type NovaContaPagar = DadosConta & { vencimento: string; status: 'pendente'; tipo: 'manual' };

export type ContaPagarPayload = DadosConta &
  Encargos & {
    vencimento: string;
    status: StatusContaPagar;
    /** The advances that a paid salary takes off; `desconto` counts them. */
    vale_ids?: string[];
  };

/** What a bill and a recurring rule share. */
export interface DadosConta {
  descricao: string;
  valor: number;
  categoria_id: string | null;
  tipo_conta: TipoConta;
  colaborador_id: string | null;
  fornecedor_id: string | null;
  observacoes: string | null;
}

interface Encargos {
  juros: number;
  multa: number;
  desconto: number;
  outros_encargos: number;
}

export const tiposConta: readonly { value: TipoConta; label: string }[] = [
  { value: 'operacional', label: 'Operacional' },
  { value: 'compra_mercadoria', label: 'Compra de Mercadoria' },
  { value: 'salario_colaborador', label: 'Salário Colaborador' },
];

/** What the charges add to a bill, or the discount takes off. */
export function adjustmentCentavos({
  juros,
  multa,
  desconto,
  outros_encargos,
}: Partial<Pick<ContaPagar, 'juros' | 'multa' | 'desconto' | 'outros_encargos'>>): number {
  return toCentavos(juros) + toCentavos(multa) + toCentavos(outros_encargos) - toCentavos(desconto);
}
