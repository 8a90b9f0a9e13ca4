import type { ContaPagar, DadosConta, TipoConta } from '../conta-pagar-record.ts';

/** What every form of this area has in common. */
export interface BillForm {
  descricao: string;
  valorCentavos: number | null;
  tipo_conta: TipoConta;
  categoria_id: string;
  fornecedor_id: string;
  colaborador_id: string;
  observacoes: string;
}

export type WhereHidden = (bill: Pick<ContaPagar, 'vencimento' | 'categoria_id'>) => string | null;

type FilledFrom = Omit<DadosConta, 'valor' | 'tipo_conta'> & { tipo_conta?: TipoConta | null };

export function billFormOf(conta: FilledFrom | null, valorCentavos: number | null): BillForm {
  return {
    valorCentavos,
    descricao: conta?.descricao ?? '',
    tipo_conta: conta?.tipo_conta || 'operacional',
    categoria_id: conta?.categoria_id ?? '',
    fornecedor_id: conta?.fornecedor_id ?? '',
    colaborador_id: conta?.colaborador_id ?? '',
    observacoes: conta?.observacoes ?? '',
  };
}

export function billBody(form: BillForm): DadosConta {
  return {
    descricao: form.descricao,
    valor: (form.valorCentavos ?? 0) / 100,
    categoria_id: form.categoria_id || null,
    tipo_conta: form.tipo_conta,
    colaborador_id: (isSalary(form) && form.colaborador_id) || null,
    fornecedor_id: form.fornecedor_id || null,
    observacoes: form.observacoes || null,
  };
}

/** A new bill or rule that pays a salary has no category. */
export function withoutSalaryCategory(body: DadosConta): DadosConta {
  return body.tipo_conta === 'salario_colaborador' ? { ...body, categoria_id: null } : body;
}

export function isSalary({ tipo_conta }: Pick<BillForm, 'tipo_conta'>): boolean {
  return tipo_conta === 'salario_colaborador';
}

export const missingFields = 'Preencha todos os campos obrigatórios';

export function requiredErrors({ descricao, valorCentavos }: BillForm) {
  return { descricao: descricao ? null : missingFields, valorCentavos: valorCentavos === null ? missingFields : null };
}

export function staffError(form: BillForm): string | null {
  return isSalary(form) && !form.colaborador_id ? 'Selecione o colaborador para o tipo Salário Colaborador' : null;
}
