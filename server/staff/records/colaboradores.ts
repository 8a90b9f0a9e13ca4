/*
 * Defines how staff are stored: the person, the companies they work in and the permissions they
 * hold, as three kinds of records. The person belongs to an owner and names no company, so links
 * by id tie them to each one. newColaborador completes a person from the few fields that must be
 * given.
 */
import { type NewRecord, recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A member of an owner's staff, who may work in several of the owner's companies. */
export interface Colaborador extends StoredRecord {
  usuario_id: string;
  nome: string;
  nome_usuario: string;
  email: string;
  cpf: string;
  telefone: string;
  rua: string;
  bairro: string;
  cidade: string;
  estado: string;
  cep: string;
  url_imagem_perfil: string | null;
  ativo: boolean;
  bloqueado: boolean;
  motivo_bloqueio: string | null;
  data_bloqueio: string | null;
  /**
   * In percent, so 5 means 5 %.
   */
  comissao: number | null;
  modo_comissao: 'fixo' | 'faixa' | 'faturamento_total';
  comissao_faturamento_total_percentual: number | null;
  /**
   * In reais, whereas instalments and payments of salary are in centavos.
   */
  salario: number | null;
  dia_pagamento_salario: number | null;
  pagamento_periodicidade: 'mensal' | 'quinzenal' | 'semanal' | 'diario';
  dia_da_semana: number | null;
  comissiona_servicos: boolean;
  comissiona_produtos: boolean;
  repasse_taxa_pagamento: boolean;
  repasse_taxa_tipo: 'percentual' | 'fixo';
  repasse_taxa_valor: number;
  liberar_carteira: boolean;
}

/**
 * One link between a person and a company.
 */
interface ColaboradorEmpresa extends StoredRecord {
  empresa_id: string;
  colaborador_id: string;
}

/**
 * Grants one permission, by the id that it has in the list of permissions.
 */
interface ColaboradorPermissao extends StoredRecord {
  colaborador_id: string;
  permissao_id: string;
}

export const colaboradores = recordKind<Colaborador>('colaboradores', { search: ['nome', 'email', 'cpf'] });

export const colaboradorEmpresas = recordKind<ColaboradorEmpresa>('colaborador_empresas');

export const colaboradorPermissoes = recordKind<ColaboradorPermissao>('colaborador_permissoes');

/**
 * Completes a new member: active, not blocked, on a fixed commission whose rate is still null. The
 * given fields are spread last, so they win, and even an explicit undefined would replace a
 * default.
 */
export function newColaborador(
  given: Pick<Colaborador, 'usuario_id' | 'nome' | 'email'> & Partial<Colaborador>,
): NewRecord<Colaborador> {
  return {
    nome_usuario: '',
    cpf: '',
    telefone: '',
    rua: '',
    bairro: '',
    cidade: '',
    estado: '',
    cep: '',
    url_imagem_perfil: null,
    ativo: true,
    bloqueado: false,
    motivo_bloqueio: null,
    data_bloqueio: null,
    comissao: null,
    modo_comissao: 'fixo',
    comissao_faturamento_total_percentual: null,
    salario: null,
    dia_pagamento_salario: null,
    pagamento_periodicidade: 'mensal',
    dia_da_semana: null,
    comissiona_servicos: true,
    comissiona_produtos: true,
    repasse_taxa_pagamento: false,
    repasse_taxa_tipo: 'percentual',
    repasse_taxa_valor: 100,
    liberar_carteira: true,
    ...given,
  };
}
