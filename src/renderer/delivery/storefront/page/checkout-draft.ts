import { keepText, readKeptRecord } from '../../../data/browser-memory.ts';
import type { DeliveryCheckoutDraft, StorefrontState } from './storefront-state.ts';

export const draftStorageKey = (slug: string) => `tolvarin_delivery_publico_draft_${slug}`;

export const emptyDraft: DeliveryCheckoutDraft = {
  dadosCliente: {
    nome: '',
    telefone: '',
    email: '',
    endereco: '',
    cupom: '',
    cpf: '',
    observacaoPedido: '',
    formaPagamentoId: '',
  },
  detalhesEndereco: { rua: '', numero: '', bairro: '', cidade: '', estado: '', cep: '' },
  confirmacaoEndereco: { numero: '', complemento: '', pontoReferencia: '', tipoFavorito: '' },
  tipoEntrega: 'entrega',
  enderecoSelecionadoId: '',
  agendamentoDataHora: '',
};

/** What this device kept of the last visit; one that can't be read is thrown away. */
export function readDraft(slug: string): DeliveryCheckoutDraft {
  const stored = storedDraft(slug);
  return {
    dadosCliente: { ...emptyDraft.dadosCliente, ...stored.dadosCliente },
    detalhesEndereco: { ...emptyDraft.detalhesEndereco, ...stored.detalhesEndereco },
    confirmacaoEndereco: { ...emptyDraft.confirmacaoEndereco, ...stored.confirmacaoEndereco },
    tipoEntrega: stored.tipoEntrega || 'entrega',
    enderecoSelecionadoId: textOf(stored.enderecoSelecionadoId),
    agendamentoDataHora: textOf(stored.agendamentoDataHora),
  };
}

export function writeDraft(slug: string, draft: string): void {
  keepText('localStorage', draftStorageKey(slug), draft);
}

/** A method that is paid on the site is no longer offered once the store has stopped that. */
export function forgetDraftPayment(slug: string): void {
  const stored = storedDraft(slug);
  if (!stored.dadosCliente?.formaPagamentoId) return;
  writeDraft(slug, JSON.stringify({ ...stored, dadosCliente: { ...stored.dadosCliente, formaPagamentoId: '' } }));
}

export function draftOf(state: StorefrontState): DeliveryCheckoutDraft {
  const { dadosCliente, detalhesEndereco, confirmacaoEndereco } = state;
  const { tipoEntrega, enderecoSelecionadoId, agendamentoDataHora } = state;
  return {
    dadosCliente,
    detalhesEndereco,
    confirmacaoEndereco,
    tipoEntrega,
    enderecoSelecionadoId,
    agendamentoDataHora,
  };
}

function storedDraft(slug: string): Partial<DeliveryCheckoutDraft> {
  return (readKeptRecord('localStorage', draftStorageKey(slug)) as Partial<DeliveryCheckoutDraft> | undefined) ?? {};
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
