/*
 * Carries a service order between its stored record, the draft that a form edits and the body that
 * is sent. A form starts from blankServiceOrder or startOfServiceOrder; on saving, editedFields
 * turns the draft into fields, and newServiceOrder or editedServiceOrder joins them with the
 * priced lines. Texts in the draft are never null: a missing one is an empty string until
 * editedFields turns it back into null.
 */
import { isTechnicalAssistanceSegment } from '../../../data/company/segment-wording.ts';
import { type Aparelho, aparelhoFromRecordOrDefault, aparelhoToFields, emptyAparelho } from '../../aparelho-record.ts';
import { type QuoteCustomer, storedCustomer } from '../../customer/quote-customer.ts';
import type {
  NovaOrdemServico,
  OrdemServico,
  OrdemServicoEdicao,
  OrdemServicoPrioridade,
} from '../../ordem-servico-record.ts';
import {
  editableGeneralDiscount,
  editableLine,
  semDescontoGeral,
  storedLine,
} from '../../pricing/quote-pricing-rules.ts';
import type { PricedLines, QuoteLines } from '../../pricing/use-quote-lines.ts';
import { calendarDay } from '../../quote-dates.ts';

/** A service order as it is written, without its lines. */
export interface ServiceOrderDraft {
  /**
   * Null until one is chosen. editedFields then gives an undefined cliente_id rather than null, so
   * an edit can't ask for the customer to be emptied.
   */
  cliente: QuoteCustomer | null;
  /**
   * The name is only there to be shown; just the id is sent.
   */
  colaborador: { id: string; nome: string } | null;
  prioridade: OrdemServicoPrioridade;
  /** yyyy-mm-dd, or empty. */
  prazo_entrega: string;
  veiculo_nome: string;
  veiculo_cor: string;
  veiculo_placa: string;
  aparelho: Aparelho;
  observacoes: string;
  observacoes_internas: string;
}

/** What the form opens with. */
export interface ServiceOrderStart {
  draft: ServiceOrderDraft;
  /**
   * Kept apart from the draft, as lines and discount are edited and priced on their own.
   */
  lines: Pick<QuoteLines, 'itens' | 'descontoGeral'>;
  /** None for a new order. */
  atualizado_em?: string;
}

/**
 * A function and not a constant, so that each new order gets its own draft, device and list of
 * lines.
 */
export const blankServiceOrder = (): ServiceOrderStart => ({
  draft: {
    cliente: null,
    colaborador: null,
    prioridade: 'media',
    prazo_entrega: '',
    veiculo_nome: '',
    veiculo_cor: '',
    veiculo_placa: '',
    aparelho: emptyAparelho(),
    observacoes: '',
    observacoes_internas: '',
  },
  lines: { itens: [], descontoGeral: semDescontoGeral },
});

/**
 * Fills the gaps of a record with what the form can hold: a missing text becomes '', a missing
 * priority 'media', and '2027-01-05T00:00:00Z' becomes '2027-01-05'. A member without a stored
 * name is kept with an empty one, so that saving doesn't drop the id.
 */
export function startOfServiceOrder(ordem: OrdemServico): ServiceOrderStart {
  const { colaborador_id, colaborador_nome } = ordem;
  return {
    draft: {
      cliente: storedCustomer(ordem),
      colaborador: colaborador_id ? { id: colaborador_id, nome: colaborador_nome ?? '' } : null,
      prioridade: ordem.prioridade ?? 'media',
      prazo_entrega: calendarDay(ordem.prazo_entrega),
      veiculo_nome: ordem.veiculo_nome ?? '',
      veiculo_cor: ordem.veiculo_cor ?? '',
      veiculo_placa: ordem.veiculo_placa ?? '',
      aparelho: aparelhoFromRecordOrDefault(ordem),
      observacoes: ordem.observacoes ?? '',
      observacoes_internas: ordem.observacoes_internas ?? '',
    },
    lines: { itens: (ordem.itens ?? []).map(editableLine), descontoGeral: editableGeneralDiscount(ordem) },
    atualizado_em: ordem.atualizado_em,
  };
}

/**
 * Lines and discount are left out because pricingOf adds them, and status because only
 * newServiceOrder sets it.
 */
type ServiceOrderFields = Omit<OrdemServicoEdicao, 'itens' | 'desconto_geral_centavos' | 'status' | 'venda_id'>;

/** What an edit sends: what was emptied goes as null, or it would stay as it was. */
export function editedFields(draft: ServiceOrderDraft, segmento: string | null | undefined): ServiceOrderFields {
  // Spreading false adds nothing, so outside technical assistance the device fields are absent,
  // not null, and an edit doesn't ask to empty them. The vehicle fields go along in every segment.
  return {
    cliente_id: draft.cliente?.id,
    colaborador_id: draft.colaborador?.id ?? null,
    veiculo_nome: draft.veiculo_nome || null,
    veiculo_placa: draft.veiculo_placa || null,
    veiculo_cor: draft.veiculo_cor || null,
    ...(isTechnicalAssistanceSegment(segmento) && aparelhoToFields(draft.aparelho)),
    prioridade: draft.prioridade,
    prazo_entrega: draft.prazo_entrega || null,
    observacoes: draft.observacoes || null,
    observacoes_internas: draft.observacoes_internas || null,
  };
}

/** A new order leaves out what is empty, and is open. An order that is edited keeps its status. */
export function newServiceOrder(fields: ServiceOrderFields, lines: PricedLines): NovaOrdemServico {
  // Only null is dropped. An empty list, such as the checklist of a blank device, is still sent.
  const filled = Object.entries(fields).filter(([, value]) => value !== null);
  return { ...Object.fromEntries(filled), status: 'aberta', ...pricingOf(lines) } as NovaOrdemServico;
}

/**
 * The nulls stay in here, unlike in newServiceOrder, since they are what empties a field.
 */
export function editedServiceOrder(fields: ServiceOrderFields, lines: PricedLines): OrdemServicoEdicao {
  return { ...fields, ...pricingOf(lines) };
}

/**
 * Sends the discount as the amount worked out in the totals, not the editable descontoGeral that
 * it was worked out from.
 */
function pricingOf({ itens, totals }: PricedLines) {
  return { desconto_geral_centavos: totals.descontoGeral, itens: itens.map(storedLine) };
}
