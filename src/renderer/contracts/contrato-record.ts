import { finiteNumber } from '../data/numbers.ts';

// Amounts are whole centavos. Days come as yyyy-mm-dd or as a time on that day.

export interface Contrato {
  id: string;
  /** What it was written from. The model may be gone since; its name stays. */
  modelo_id: string | null;
  modelo_nome: string | null;
  cliente_id: string | null;
  /** Read it through `contractCustomerSnapshot`. */
  cliente: Partial<ContratoCliente> | null;
  /** The sale that charged the deposit when the contract was created. */
  caucao_venda_id: string | null;
  caucao_numero_venda: number | string | null;
  /** The sale that billed the rest at delivery. */
  venda_id: string | null;
  numero_venda: number | string | null;
  numero_contrato: string;
  /** A code of `CONTRACT_TYPES`. */
  tipo: string;
  status: string;
  /** The event, when the pieces are fetched. */
  data_inicio: string | null;
  /** When the pieces come back. */
  data_fim: string | null;
  /** The due notices count from it. */
  data_vencimento: string | null;
  valor_subtotal_centavos: number;
  valor_desconto_centavos: number;
  /** A part of the total that is paid at once. */
  valor_caucao_centavos: number;
  valor_total_centavos: number;
  /** What no standing sale covers of a rental that has been handed over, because one of its sales was undone. */
  valor_a_faturar_centavos: number;
  /** The clauses, filled when the contract was saved last. */
  texto_snapshot: string | null;
  observacoes: string | null;
  configuracoes_json: ContratoConfiguracoes;
  itens: ContratoItem[];
  criado_em: string;
  atualizado_em: string;
}

export interface ContratoItem {
  /** None before the line is saved. */
  id?: string;
  /** Null for an extra charge. */
  produto_id: string | null;
  produto_nome: string | null;
  descricao: string;
  quantidade: number;
  /** 0 for a product: the contract has one price for all its pieces. */
  valor_unitario_centavos: number;
  valor_total_centavos: number;
  cor: string | null;
  tamanho: string | null;
  observacoes: string | null;
}

/** Keys that this interface doesn't know survive a save. */
export interface ContratoConfiguracoes {
  forma_pagamento?: string | null;
  forma_pagamento_codigo?: string | null;
  forma_pagamento_id?: string | null;
  /** Old contracts have it. */
  forma_pagamento_nome?: string | null;
  forma_pagamento_locacao?: string | null;
  forma_pagamento_locacao_codigo?: string | null;
  forma_pagamento_locacao_id?: string | null;
  forma_pagamento_caucao?: string | null;
  forma_pagamento_caucao_codigo?: string | null;
  forma_pagamento_caucao_id?: string | null;
  parcelas?: number | null;
  tipo_desconto?: TipoValor | null;
  desconto_percentual?: number | null;
  desconto_valor_centavos?: number | null;
  tipo_caucao?: TipoValor | null;
  caucao_percentual?: number | null;
  caucao_valor_centavos?: number | null;
  /** Prints a second sheet, on which the customer answers for the pieces. */
  incluir_termo_responsabilidade?: boolean | null;
}

/** How a discount or a deposit was typed. */
export type TipoValor = 'percentual' | 'reais';

export type ContratoPayload = Pick<
  Contrato,
  | 'modelo_id'
  | 'cliente_id'
  | 'tipo'
  | 'status'
  | 'data_inicio'
  | 'data_fim'
  | 'data_vencimento'
  | 'valor_subtotal_centavos'
  | 'valor_desconto_centavos'
  | 'valor_caucao_centavos'
  | 'valor_total_centavos'
  | 'observacoes'
  | 'itens'
  | 'configuracoes_json'
> & {
  /** Left out for a new contract, which the server numbers. */
  numero_contrato?: string;
  texto_snapshot: string;
};

/** A row of the list. */
export type ContratoResumo = Pick<
  Contrato,
  | 'id'
  | 'numero_contrato'
  | 'tipo'
  | 'status'
  | 'data_inicio'
  | 'data_fim'
  | 'valor_caucao_centavos'
  | 'valor_total_centavos'
  | 'valor_a_faturar_centavos'
  | 'venda_id'
  | 'numero_venda'
  | 'modelo_nome'
> & { cliente_nome: string | null };

export interface ContratoCliente {
  id: string | null;
  nome: string | null;
  /** A company's CNPJ. */
  cpf: string | null;
  telefone: string | null;
  email: string | null;
  endereco: string | null;
  numero_endereco: string | null;
  complemento_endereco: string | null;
  ponto_referencia: string | null;
  bairro: string | null;
  cidade: string | null;
  estado: string | null;
  cep: string | null;
}

export interface ContratoEmpresa {
  id: string | null;
  nome: string | null;
  nome_fantasia: string | null;
  cnpj: string | null;
  telefone: string | null;
}

/** Where a contract's sale is undone. */
export interface OwnerConsent {
  /** The owner's. */
  senha_proprietario?: string;
}

/** What a removal does besides, for rentals only. */
export interface ContratoRemocao extends OwnerConsent {
  devolver_estoque: boolean;
  excluir_vendas_relacionadas: boolean;
}

export const CONTRACT_TYPES = [
  { value: 'locacao', label: 'Locação' },
  { value: 'servico', label: 'Prestação de serviço' },
  { value: 'venda', label: 'Venda' },
  { value: 'outro', label: 'Outro' },
] as const;

export const CONTRACT_STATUS_FILTERS = [
  { value: 'todos', label: 'Todos os status' },
  { value: 'aberto', label: 'Aberto' },
  { value: 'entregue', label: 'Entregue' },
  { value: 'finalizado', label: 'Finalizado' },
  { value: 'cancelado', label: 'Cancelado' },
] as const;

type Recebido<Row, Item = unknown> = { [Field in keyof Row]?: Row[Field] | null } & { id: string; itens?: Item };

export type ContratoRecebido = Recebido<Omit<Contrato, 'itens'>, ContratoItemRecebido[] | null>;
export type ContratoResumoRecebido = Recebido<ContratoResumo>;
type ContratoItemRecebido = { [Field in keyof ContratoItem]?: ContratoItem[Field] | null } & {
  produto_nome_snapshot?: string | null;
};

export function normalizeContrato(received: ContratoRecebido): Contrato {
  return {
    ...(received as Contrato),
    modelo_nome: received.modelo_nome ?? null,
    cliente_id: received.cliente_id ?? null,
    cliente: received.cliente ?? null,
    caucao_venda_id: received.caucao_venda_id ?? null,
    caucao_numero_venda: received.caucao_numero_venda ?? null,
    venda_id: received.venda_id ?? null,
    numero_venda: received.numero_venda ?? null,
    numero_contrato: received.numero_contrato || '',
    tipo: received.tipo || 'locacao',
    status: received.status || 'aberto',
    data_inicio: received.data_inicio ?? null,
    data_fim: received.data_fim ?? null,
    data_vencimento: received.data_vencimento ?? null,
    valor_subtotal_centavos: finiteNumber(received.valor_subtotal_centavos),
    valor_desconto_centavos: finiteNumber(received.valor_desconto_centavos),
    valor_caucao_centavos: finiteNumber(received.valor_caucao_centavos),
    valor_total_centavos: finiteNumber(received.valor_total_centavos),
    valor_a_faturar_centavos: finiteNumber(received.valor_a_faturar_centavos),
    texto_snapshot: received.texto_snapshot ?? null,
    observacoes: received.observacoes ?? null,
    configuracoes_json: received.configuracoes_json || {},
    itens: (received.itens ?? []).map(normalizeItem),
  };
}

function normalizeItem({ produto_nome_snapshot, ...received }: ContratoItemRecebido): ContratoItem {
  const produto_nome = received.produto_nome ?? produto_nome_snapshot ?? null;
  return {
    ...(received.id && { id: received.id }),
    produto_id: received.produto_id ?? null,
    produto_nome,
    descricao: received.descricao ?? produto_nome ?? '',
    quantidade: finiteNumber(received.quantidade) || 1,
    valor_unitario_centavos: finiteNumber(received.valor_unitario_centavos),
    valor_total_centavos: finiteNumber(received.valor_total_centavos),
    cor: received.cor ?? null,
    tamanho: received.tamanho ?? null,
    observacoes: received.observacoes ?? null,
  };
}

export function normalizeContratoResumo(received: ContratoResumoRecebido): ContratoResumo {
  return {
    id: received.id,
    numero_contrato: received.numero_contrato || '',
    tipo: received.tipo || 'locacao',
    status: received.status || 'aberto',
    data_inicio: received.data_inicio ?? null,
    data_fim: received.data_fim ?? null,
    valor_caucao_centavos: finiteNumber(received.valor_caucao_centavos),
    valor_total_centavos: finiteNumber(received.valor_total_centavos),
    valor_a_faturar_centavos: finiteNumber(received.valor_a_faturar_centavos),
    venda_id: received.venda_id ?? null,
    numero_venda: received.numero_venda ?? null,
    modelo_nome: received.modelo_nome ?? null,
    cliente_nome: received.cliente_nome ?? null,
  };
}

/** Of a contract's customer, or of a registered one, whose addresses are read on their own. */
export function contractCustomerSnapshot(
  cliente: (Partial<ContratoCliente> & { cnpj?: string | null }) | null | undefined,
): ContratoCliente | null {
  if (!cliente) return null;
  return {
    id: cliente.id ?? null,
    nome: cliente.nome ?? null,
    cpf: cliente.cpf || cliente.cnpj || null,
    telefone: cliente.telefone ?? null,
    email: cliente.email ?? null,
    endereco: cliente.endereco ?? null,
    numero_endereco: cliente.numero_endereco ?? null,
    complemento_endereco: cliente.complemento_endereco ?? null,
    ponto_referencia: cliente.ponto_referencia ?? null,
    bairro: cliente.bairro ?? null,
    cidade: cliente.cidade ?? null,
    estado: cliente.estado ?? null,
    cep: cliente.cep ?? null,
  };
}

export function contractCompanySnapshot(
  empresa: { [Field in keyof ContratoEmpresa]?: ContratoEmpresa[Field] } | null | undefined,
): ContratoEmpresa | null {
  if (!empresa) return null;
  return {
    id: empresa.id ?? null,
    nome: empresa.nome ?? null,
    nome_fantasia: empresa.nome_fantasia ?? null,
    cnpj: empresa.cnpj ?? null,
    telefone: empresa.telefone ?? null,
  };
}

export function isRental({ tipo }: Pick<Contrato, 'tipo'>): boolean {
  return tipo.toLowerCase() === 'locacao';
}

/** For questions about a contract: the menu may have been that of the next row. */
export function contractLabel({ numero_contrato }: Pick<Contrato, 'numero_contrato'>, cliente?: string | null): string {
  return `Contrato ${numero_contrato}, ${cliente || 'sem cliente'}`;
}

/** What form and details say of every other contract. */
export const NO_SALE_TEXT = 'Este contrato não gera a venda: registre-a em Vender.';

/** The three names under which a contract may have the payment method of its rental. */
export function rentalPaymentName(configuracoes: ContratoConfiguracoes): string | null {
  const { forma_pagamento_locacao, forma_pagamento_nome, forma_pagamento } = configuracoes;
  return forma_pagamento_locacao || forma_pagamento_nome || forma_pagamento || null;
}

/** The same for its code, which has two. */
export function rentalPaymentCode({
  forma_pagamento_locacao_codigo,
  forma_pagamento_codigo,
}: Pick<ContratoConfiguracoes, 'forma_pagamento_locacao_codigo' | 'forma_pagamento_codigo'>): string | undefined {
  return forma_pagamento_locacao_codigo || forma_pagamento_codigo || undefined;
}

export function contractInstallments({ parcelas }: ContratoConfiguracoes): number {
  return Math.max(1, Math.trunc(finiteNumber(parcelas, 1)));
}
