import { toAbsoluteAssetUrl, toRelativeAssetUrl } from '../data/server-address.ts';

/** A member of staff. Fields that the server leaves out have no value yet. */
export interface Colaborador {
  id: string;
  nome: string;
  /** The login of staff. */
  email: string;
  cpf?: string | null;
  telefone?: string | null;
  /** Street and number. */
  rua?: string | null;
  bairro?: string | null;
  cidade?: string | null;
  /** "SP". */
  estado?: string | null;
  cep?: string | null;
  /** An address that a page can show; empty without a picture. */
  url_imagem_perfil: string;
  /** Can neither log in nor be chosen. */
  bloqueado?: boolean;
  motivo_bloqueio?: string | null;
  /** ISO. */
  data_bloqueio?: string | null;
  /** ISO. */
  criado_em?: string;

  /** "fixo" pays one percentage, "faixa" by ranges, "faturamento_total" on all that the company sells. */
  modo_comissao?: 'fixo' | 'faixa' | 'faturamento_total' | null;
  /** Percent. */
  comissao?: number | null;
  /** Percent; only of the mode "faturamento_total". */
  comissao_faturamento_total_percentual?: number | null;
  comissiona_servicos?: boolean | null;
  comissiona_produtos?: boolean | null;
  /** The fee of a payment method lowers the commission. */
  repasse_taxa_pagamento?: boolean | null;
  /** Percent of the fee, or reais per sale. */
  repasse_taxa_tipo?: 'percentual' | 'fixo' | null;
  repasse_taxa_valor?: number | null;

  /** Reais. */
  salario?: number | null;
  dia_pagamento_salario?: number | null;
  pagamento_periodicidade?: PagamentoPeriodicidade | null;
  dia_da_semana?: number | null;
  /** False hides the member's own earnings from them. */
  liberar_carteira?: boolean | null;
}

export type PagamentoPeriodicidade = 'mensal' | 'quinzenal' | 'semanal' | 'diario';

/** Fields to be saved; the password never comes back. */
export type ColaboradorPayload = Partial<Omit<Colaborador, 'id' | 'criado_em'>> & { senha?: string };

export interface PermissaoDisponivel {
  id: string;
  descricao: string;
  /** The menu that it belongs to. */
  menu?: string | null;
}

/** One instalment of a salary, by day of the month or by weekday of a week. */
export interface ParcelaSalario {
  /** None before it is saved. */
  id?: string;
  ordem: number;
  percentual: number | null;
  valor_centavos: number | null;
  dia_pagamento: number | null;
  /** 0 is Sunday. */
  dia_da_semana: number | null;
  /** From 1 on. */
  semana_no_mes: number | null;
  observacoes: string | null;
}

/** An instalment of which only its place is known. */
export function emptyParcelaSalario(ordem: number): ParcelaSalario {
  return {
    ordem,
    percentual: null,
    valor_centavos: null,
    dia_pagamento: null,
    dia_da_semana: null,
    semana_no_mes: null,
    observacoes: null,
  };
}

/** Whatever names a member of staff carries their picture by its path on the server. */
export function normalizeColaborador<Row extends { url_imagem_perfil?: string | null }>(
  row: Row,
): Row & { url_imagem_perfil: string } {
  return row && { ...row, url_imagem_perfil: toAbsoluteAssetUrl(row.url_imagem_perfil ?? '') };
}

export function toApiColaborador(fields: ColaboradorPayload): ColaboradorPayload {
  return fields?.url_imagem_perfil
    ? { ...fields, url_imagem_perfil: toRelativeAssetUrl(fields.url_imagem_perfil) }
    : fields;
}
