import { isAutomotiveSegment, isTechnicalAssistanceSegment } from '../../data/company/segment-wording.ts';
import { addDays, localDay } from '../../data/days.ts';
import { type Aparelho, aparelhoFromRecordOrDefault, aparelhoToFields, emptyAparelho } from '../aparelho-record.ts';
import type { Pedido } from '../board/pedido-record.ts';
import { type QuoteCustomer, storedCustomer } from '../customer/quote-customer.ts';
import type { ColaboradorOrcamento, NovoOrcamento, Orcamento, OrcamentoEdicao } from '../orcamento-record.ts';
import { calendarDay } from '../quote-dates.ts';

export const MAX_EVIDENCE_PHOTOS = 10;

/** A quote as it is written, without its lines. Numbers are kept as typed. */
export interface QuoteDraft {
  cliente: QuoteCustomer | null;
  colaboradores: ColaboradorOrcamento[];
  /** yyyy-mm-dd. */
  validade: string;
  observacoes: string;
  observacoes_internas: string;
  veiculo_nome: string;
  veiculo_cor: string;
  veiculo_placa: string;
  veiculo_km: string;
  veiculo_ano: string;
  /** The customer from whose registered vehicles it was chosen, or whose quote was copied. */
  donoVeiculo: string | null;
  aparelho: Aparelho;
  /** Addresses, in the order they were added. */
  evidencias: string[];
  forma_pagamento_id: string;
  forma_pagamento_nome: string;
  parcelas: string;
  entradaCentavos: number | null;
}

export function emptyQuote(): QuoteDraft {
  return {
    cliente: null,
    colaboradores: [],
    validade: usualValidity(),
    observacoes: '',
    observacoes_internas: '',
    ...noVehicle,
    aparelho: emptyAparelho(),
    evidencias: [],
    forma_pagamento_id: '',
    forma_pagamento_nome: '',
    parcelas: '1',
    entradaCentavos: null,
  };
}

const noVehicle = {
  veiculo_nome: '',
  veiculo_cor: '',
  veiculo_placa: '',
  veiculo_km: '',
  veiculo_ano: '',
  donoVeiculo: null,
};

/** Another customer's vehicle or device doesn't stay in the quote. */
export function withCustomer(cliente: QuoteCustomer | null, { donoVeiculo }: QuoteDraft): Partial<QuoteDraft> {
  const isOthers = cliente && donoVeiculo && donoVeiculo !== cliente.id;
  return { cliente, ...(isOthers && { ...noVehicle, aparelho: emptyAparelho() }) };
}

export function daysAhead(days: number): string {
  return addDays(localDay(new Date()), days);
}

export const usualValidity = () => daysAhead(30);

export function draftOfPedido({ cliente, descricao }: Pedido): QuoteDraft {
  const { id, nome, telefone, email } = cliente;
  return {
    ...emptyQuote(),
    cliente: id ? { id, nome, cpfCnpj: '', telefone: telefone ?? '', email: email ?? '' } : null,
    observacoes: descricao ?? '',
  };
}

export function draftOfQuote(orcamento: Orcamento): QuoteDraft {
  const { colaborador_id, colaborador_nome, colaborador_email } = orcamento;
  const first = colaborador_id &&
    colaborador_nome && { id: colaborador_id, nome: colaborador_nome, email: colaborador_email };
  return {
    cliente: storedCustomer(orcamento),
    colaboradores: orcamento.colaboradores?.length ? orcamento.colaboradores : first ? [first] : [],
    validade: calendarDay(orcamento.validade) || usualValidity(),
    observacoes: orcamento.observacoes ?? '',
    observacoes_internas: orcamento.observacoes_internas ?? '',
    veiculo_nome: orcamento.veiculo_nome ?? '',
    veiculo_cor: orcamento.veiculo_cor ?? '',
    veiculo_placa: orcamento.veiculo_placa ?? '',
    veiculo_km: String(orcamento.veiculo_km ?? ''),
    veiculo_ano: String(orcamento.veiculo_ano ?? ''),
    donoVeiculo: null,
    aparelho: aparelhoFromRecordOrDefault(orcamento),
    evidencias: Array.isArray(orcamento.evidencias_fotos) ? orcamento.evidencias_fotos : [],
    forma_pagamento_id: orcamento.forma_pagamento_id ?? '',
    forma_pagamento_nome: orcamento.forma_pagamento_nome ?? '',
    parcelas: String(orcamento.parcelas || 1),
    entradaCentavos: orcamento.valor_entrada_centavos || null,
  };
}

/** For a copy: a new quote doesn't begin expired, and may be for another customer. */
export function renewed(draft: QuoteDraft): QuoteDraft {
  const validade = draft.validade < daysAhead(0) ? usualValidity() : draft.validade;
  return { ...draft, validade, donoVeiculo: draft.cliente?.id ?? null };
}

export function installmentsOf({ parcelas }: Pick<QuoteDraft, 'parcelas'>): number {
  return Number(parcelas) || 1;
}

type QuoteFields = Omit<OrcamentoEdicao, 'itens'>;

/** What an edit sends: what was emptied goes as null, or it would stay as it was. */
export function editedFields(draft: QuoteDraft, segmento: string | null | undefined): QuoteFields {
  const photos = draft.evidencias.slice(0, MAX_EVIDENCE_PHOTOS);
  return {
    cliente_id: draft.cliente?.id,
    colaborador_ids: draft.colaboradores.map(({ id }) => id),
    validade: draft.validade,
    observacoes: draft.observacoes || null,
    observacoes_internas: draft.observacoes_internas || null,
    forma_pagamento_id: draft.forma_pagamento_id || null,
    parcelas: installmentsOf(draft),
    valor_entrada_centavos: draft.entradaCentavos ?? 0,
    veiculo_nome: draft.veiculo_nome.trim() || null,
    veiculo_cor: draft.veiculo_cor.trim() || null,
    veiculo_placa: draft.veiculo_placa.trim() || null,
    veiculo_km: numberOf(draft.veiculo_km),
    veiculo_ano: numberOf(draft.veiculo_ano),
    ...(isAutomotiveSegment(segmento) && { evidencias_fotos: photos.length > 0 ? photos : null }),
    ...(isTechnicalAssistanceSegment(segmento) && aparelhoToFields(draft.aparelho)),
  };
}

/** What a new quote sends: nothing that is empty, one instalment and no down payment included. */
export function newFields(edited: QuoteFields): Omit<NovoOrcamento, 'itens' | 'desconto_geral_centavos'> {
  const { parcelas, valor_entrada_centavos, ...fields } = edited;
  const amounts = {
    parcelas: Number(parcelas) > 1 ? parcelas : null,
    valor_entrada_centavos: valor_entrada_centavos || null,
  };
  const filled = Object.entries({ ...fields, ...amounts }).filter(([, value]) => value !== null);
  return Object.fromEntries(filled) as ReturnType<typeof newFields>;
}

const numberOf = (typed: string) => (typed === '' ? null : Number(typed));
