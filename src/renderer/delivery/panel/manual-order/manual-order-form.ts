import type { Cliente, EnderecoCliente } from '../../../customers/cliente-record.ts';
import { phoneText } from '../../../customers/picker/picker-texts.ts';
import { onlyDigits } from '../../../data/digits.ts';
import { parseReaisText } from '../../../data/money.ts';
import { isCombo, type PublicDeliveryStore } from '../../storefront/api/public-store-record.ts';
import { linesTotalCentavos, type ManualOrderLine } from './manual-order-lines.ts';
import type { ManualDeliveryOrderItem, ManualDeliveryOrderPayload } from './manual-order-record.ts';

export const MANUAL_ORDER_STEPS = ['Itens', 'Cliente', 'Entrega', 'Pagamento'] as const;

export interface ManualOrderForm extends ManualOrderAddress {
  linhas: readonly ManualOrderLine[];
  /** The registered customer whose data were taken over; the fields may say something else by now. */
  clienteEscolhido: string;
  nome: string;
  telefone: string;
  email: string;
  documento: string;
  tipoEntrega: 'entrega' | 'retirar';
  /** yyyy-mm-ddThh:mm on this device's clock. */
  agendadoPara: string;
  formaPagamentoId: string;
  trocoPara: string;
  cupom: string;
  observacao: string;
}

export interface ManualOrderAddress {
  endereco: string;
  numero: string;
  complemento: string;
  pontoReferencia: string;
  bairro: string;
  cidade: string;
  estado: string;
  cep: string;
  /** Of the registered address, as long as the form still shows it. */
  enderecoId: string;
  /** A registered customer's address was filled in, whatever was changed in it since. */
  isEnderecoDeCadastro: boolean;
}

export const emptyAddress: ManualOrderAddress = {
  endereco: '',
  numero: '',
  complemento: '',
  pontoReferencia: '',
  bairro: '',
  cidade: '',
  estado: '',
  cep: '',
  enderecoId: '',
  isEnderecoDeCadastro: false,
};

export const emptyManualOrder: ManualOrderForm = {
  linhas: [],
  clienteEscolhido: '',
  nome: '',
  telefone: '',
  email: '',
  documento: '',
  tipoEntrega: 'entrega',
  agendadoPara: '',
  ...emptyAddress,
  formaPagamentoId: '',
  trocoPara: '',
  cupom: '',
  observacao: '',
};

/** The address of whoever was chosen before goes; one that was typed stays. */
export function withRegisteredCustomer(form: ManualOrderForm, cliente: Cliente): ManualOrderForm {
  return {
    ...form,
    clienteEscolhido: cliente.nome,
    nome: cliente.nome,
    telefone: cliente.telefone ? phoneText(cliente.telefone) : '',
    email: cliente.email ?? '',
    documento: cliente.cpf || cliente.cnpj || '',
    ...(form.isEnderecoDeCadastro && emptyAddress),
  };
}

export function registeredAddress(endereco: EnderecoCliente): ManualOrderAddress {
  return {
    endereco: endereco.endereco ?? '',
    numero: endereco.numero ?? '',
    complemento: endereco.complemento ?? '',
    pontoReferencia: endereco.ponto_referencia ?? '',
    bairro: endereco.bairro ?? '',
    cidade: endereco.cidade ?? '',
    estado: endereco.estado ?? '',
    cep: endereco.cep ?? '',
    enderecoId: endereco.id,
    isEnderecoDeCadastro: true,
  };
}

/** The first requirement that a step doesn't meet; empty when it may be left. */
export function validateManualStep(step: number, form: ManualOrderForm): string {
  switch (step) {
    case 0:
      return form.linhas.length > 0 ? '' : 'Adicione pelo menos um item.';
    case 1:
      return form.nome.trim() && onlyDigits(form.telefone).length >= 10 ? '' : 'Informe o nome e um telefone valido.';
    case 2:
      return form.tipoEntrega === 'retirar' || (form.endereco.trim() && form.numero.trim())
        ? ''
        : 'Informe o endereco e o numero da entrega.';
    default:
      return form.formaPagamentoId ? '' : 'Escolha a forma de pagamento.';
  }
}

export function manualOrderTotals({ linhas, tipoEntrega }: ManualOrderForm, store: PublicDeliveryStore | undefined) {
  const subtotal_centavos = linesTotalCentavos(linhas);
  const fee = store?.configuracoes.taxa_entrega_fixa_centavos ?? 0;
  const taxa_entrega_centavos = tipoEntrega === 'entrega' ? fee : 0;
  return { subtotal_centavos, taxa_entrega_centavos, total_centavos: subtotal_centavos + taxa_entrega_centavos };
}

/** The total is sent without the coupon: the server takes it off. */
export function manualOrderPayload(
  form: ManualOrderForm,
  slug: string,
  store: PublicDeliveryStore | undefined,
): ManualDeliveryOrderPayload {
  const isDelivered = form.tipoEntrega === 'entrega';
  const scheduled = form.agendadoPara && new Date(form.agendadoPara).toISOString();
  const { endereco = '', bairro = '' } = store?.empresa ?? {};
  return {
    empresa_slug: slug,
    tipo_entrega: form.tipoEntrega,
    ...(scheduled && { previsao_entrega: scheduled, data_entrega: scheduled }),
    cliente_nome: form.nome.trim(),
    cliente_telefone: form.telefone,
    cliente_email: form.email,
    cliente_cpf: form.documento,
    cliente_endereco: isDelivered ? form.endereco : `${endereco ?? ''}, ${bairro ?? ''}`,
    ...(isDelivered && form.enderecoId && { endereco_id: form.enderecoId }),
    endereco_numero: isDelivered ? form.numero : '',
    endereco_complemento: form.complemento,
    endereco_ponto_referencia: form.pontoReferencia,
    endereco_bairro: form.bairro,
    endereco_cidade: form.cidade,
    endereco_estado: form.estado,
    endereco_cep: form.cep,
    forma_pagamento_id: form.formaPagamentoId,
    valor_troco_centavos: parseReaisText(form.trocoPara),
    cupom: form.cupom.trim().toUpperCase(),
    observacao: form.observacao.trim(),
    ...manualOrderTotals(form, store),
    itens: form.linhas.map(orderedItem),
  };
}

function orderedItem({ produto, observacoes, componentes, ...line }: ManualOrderLine): ManualDeliveryOrderItem {
  return {
    produto_id: produto.id,
    ...(isCombo(produto) && { produto_combo_id: produto.id }),
    quantidade: line.quantidade,
    preco_unitario_centavos: line.preco_unitario_centavos,
    ...(observacoes !== undefined && { observacoes }),
    componentes: componentes.map(({ grupo_produto_id, componente_id }) => ({ grupo_produto_id, componente_id })),
  };
}
