import { parseDateValue } from '../../../data/dates.ts';
import { parseReaisText } from '../../../data/money.ts';
import type { DeliveryCardData, DeliveryCheckoutItem, DeliveryCheckoutPayload } from '../api/public-order-record.ts';
import { isCombo, type PublicDeliveryStore } from '../api/public-store-record.ts';
import type { OrderTotals } from '../page/order-totals.ts';
import type { DeliveryBagLine, StorefrontState } from '../page/storefront-state.ts';
import { chosenSlot } from './schedule-slot.ts';

/** A card kept on the account, or a new one; neither where the order is paid otherwise. */
export interface CardPayment {
  savedCardId?: string;
  card?: DeliveryCardData;
  /** Keeps a new card on the account. */
  saveCard?: boolean;
}

export interface OrderToSend {
  slug: string;
  state: StorefrontState;
  store: PublicDeliveryStore;
  totals: OrderTotals;
  payment?: CardPayment;
}

export function checkoutPayload({ slug, state, store, totals, payment = {} }: OrderToSend): DeliveryCheckoutPayload {
  const { dadosCliente, detalhesEndereco } = state;
  const scheduled = scheduledTime(state, store);
  return {
    empresa_slug: slug,
    tipo_entrega: state.tipoEntrega,
    cliente_nome: dadosCliente.nome,
    cliente_telefone: dadosCliente.telefone,
    cliente_email: dadosCliente.email,
    cliente_cpf: dadosCliente.cpf,
    previsao_entrega: scheduled,
    data_entrega: scheduled,
    ...(state.tipoEntrega === 'entrega' ? deliveryAddress(state) : pickupAddress(store)),
    endereco_bairro: detalhesEndereco.bairro,
    endereco_cidade: detalhesEndereco.cidade,
    endereco_estado: detalhesEndereco.estado,
    endereco_cep: detalhesEndereco.cep,
    forma_pagamento_id: dadosCliente.formaPagamentoId,
    valor_troco_centavos: parseReaisText(state.valorTroco),
    valor_taxa_servico_centavos: totals.taxaServico,
    // One whose discount isn't in the total doesn't go along.
    cupom: state.cupomAplicado ? dadosCliente.cupom : '',
    observacao: dadosCliente.observacaoPedido,
    itens: state.sacola.map(orderItem),
    subtotal_centavos: totals.subtotal,
    taxa_entrega_centavos: totals.taxaEntrega,
    total_centavos: totals.total,
    cartao_salvo_id: payment.savedCardId,
    salvar_cartao_na_conta: payment.saveCard ?? true,
    cartao: payment.card,
  };
}

function scheduledTime(state: StorefrontState, store: PublicDeliveryStore): string | undefined {
  return parseDateValue(chosenSlot(state, store))?.toISOString();
}

function deliveryAddress({
  dadosCliente,
  detalhesEndereco,
  confirmacaoEndereco,
  enderecoSelecionadoId,
}: StorefrontState) {
  return {
    cliente_endereco: detalhesEndereco.rua || dadosCliente.endereco,
    endereco_id: enderecoSelecionadoId || undefined,
    endereco_numero: confirmacaoEndereco.numero,
    endereco_complemento: confirmacaoEndereco.complemento,
    endereco_ponto_referencia: confirmacaoEndereco.pontoReferencia,
  };
}

function pickupAddress({ empresa }: PublicDeliveryStore) {
  return {
    cliente_endereco: [empresa.endereco, empresa.bairro, empresa.cidade, empresa.estado].join(', '),
    endereco_numero: '',
    endereco_complemento: '',
    endereco_ponto_referencia: '',
  };
}

function orderItem({ produto, ...line }: DeliveryBagLine): DeliveryCheckoutItem {
  return {
    ...(isCombo(produto) ? { produto_combo_id: produto.id } : { produto_id: produto.id }),
    quantidade: line.quantidade,
    preco_unitario_centavos: line.preco_unitario_centavos,
    observacoes: line.observacoes,
    componentes: line.componentes.map(({ grupo_produto_id, componente_id }) => ({ grupo_produto_id, componente_id })),
  };
}
