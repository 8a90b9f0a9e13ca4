import { toCentavos } from '../data/money.ts';
import { toAbsoluteAssetUrl } from '../data/server-address.ts';

/** A customer as every screen sees it. Addresses are read on their own. */
export interface Cliente {
  id: string;
  nome: string;
  tipo_cliente: TipoCliente;
  cpf: string | null;
  rg: string | null;
  cnpj: string | null;
  inscricao_estadual: string | null;
  nome_fantasia: string | null;
  data_nascimento: string | null;
  email: string | null;
  telefone: string | null;
  /** The address of a photo. */
  url_foto?: string | null;
  /** How much may be owed, in reais; 0 or less is no limit. */
  limite_devedor: number;
  /** Open credit sales, in reais. */
  saldo_devedor: number;
  /** Store credit, in reais. */
  saldo_credito: number;
  saldo_credito_centavos: number;
  /** Days from a credit sale to its first due date. */
  prazo_vencimento: number;
  ativo: boolean;
  excluido: boolean;
  cliente_delivery: boolean;
  /** May buy on credit in the public delivery storefront. */
  permitir_fiado_links_publicos: boolean;
  latitude: number | null;
  longitude: number | null;
  /** The owner's user id. */
  usuario_id: string | null;
  empresa_id: string | null;
  responsavel_criacao_id: string | null;
  criado_em: string | null;
  atualizado_em: string | null;
}

/** A row of the paged list, which also tells where the customer's main address lies. */
export interface ClienteListado extends Cliente {
  cidade?: string | null;
  estado?: string | null;
}

/** A person or a company. */
export type TipoCliente = 'PF' | 'PJ';

export interface ClientePayload {
  nome: string;
  tipo_cliente: TipoCliente;
  cpf: string | null;
  rg: string | null;
  cnpj: string | null;
  inscricao_estadual: string | null;
  nome_fantasia: string | null;
  /** yyyy-mm-dd, or empty. */
  data_nascimento: string | null;
  email?: string;
  telefone?: string;
  endereco?: string;
  ponto_referencia: string | null;
  /** Reais. */
  limite_devedor?: number;
  /** Days. */
  prazo_vencimento: number;
  /** Reais. */
  saldo_credito?: number;
  ativo?: boolean;
  permitir_fiado_links_publicos: boolean;
}

/** A field that is left out stays as it is. */
export type ClienteChanges = Pick<ClientePayload, 'nome'> & Partial<ClientePayload>;

/** A customer as the server or the local mirror answers it. */
export type ClienteRow = Pick<Cliente, 'id'> &
  Partial<Omit<Cliente, Flag | Amount | 'nome'>> &
  Partial<Record<Flag, boolean | 0 | 1 | null>> &
  Partial<Record<Amount, number | string | null>> & { nome?: string | null; name?: string | null };

type Flag = 'ativo' | 'excluido' | 'cliente_delivery' | 'permitir_fiado_links_publicos';

type Amount =
  | 'limite_devedor'
  | 'saldo_devedor'
  | 'saldo_credito'
  | 'saldo_credito_centavos'
  | 'prazo_vencimento'
  | 'latitude'
  | 'longitude';

/** What the customer form holds once its amounts have been read. */
export type ClienteForm = Partial<{ [Field in keyof ClientePayload]: ClientePayload[Field] | null }> & { nome: string };

export function normalizeCliente(row: ClienteRow): Cliente {
  const reais = row.saldo_credito ?? Number(row.saldo_credito_centavos ?? 0) / 100;
  return {
    id: row.id,
    nome: row.nome ?? row.name ?? '',
    tipo_cliente: row.tipo_cliente ?? 'PF',
    cpf: row.cpf ?? null,
    rg: row.rg ?? null,
    cnpj: row.cnpj ?? null,
    inscricao_estadual: row.inscricao_estadual ?? null,
    nome_fantasia: row.nome_fantasia ?? null,
    data_nascimento: row.data_nascimento ?? null,
    email: row.email ?? null,
    telefone: row.telefone ?? null,
    url_foto: toAbsoluteAssetUrl(row.url_foto ?? null),
    limite_devedor: Number(row.limite_devedor ?? 0),
    saldo_devedor: Number(row.saldo_devedor ?? 0),
    saldo_credito: Number(reais),
    saldo_credito_centavos: Number(row.saldo_credito_centavos ?? toCentavos(Number(reais))),
    prazo_vencimento: Number(row.prazo_vencimento ?? 0),
    ativo: isTrue(row.ativo),
    excluido: isTrue(row.excluido),
    cliente_delivery: isTrue(row.cliente_delivery),
    permitir_fiado_links_publicos: isTrue(row.permitir_fiado_links_publicos),
    latitude: row.latitude == null ? null : Number(row.latitude),
    longitude: row.longitude == null ? null : Number(row.longitude),
    usuario_id: row.usuario_id ?? null,
    empresa_id: row.empresa_id ?? null,
    responsavel_criacao_id: row.responsavel_criacao_id ?? null,
    criado_em: row.criado_em ?? null,
    atualizado_em: row.atualizado_em ?? null,
  };
}

export function toApiCliente(form: ClienteForm): ClientePayload {
  return {
    nome: form.nome,
    tipo_cliente: form.tipo_cliente ?? 'PF',
    cpf: form.cpf || null,
    rg: form.rg || null,
    cnpj: form.cnpj || null,
    inscricao_estadual: form.inscricao_estadual || null,
    nome_fantasia: form.nome_fantasia || null,
    data_nascimento: form.data_nascimento ?? null,
    email: form.email ?? undefined,
    telefone: form.telefone ?? undefined,
    // The form has no such field: an empty one would erase what the server has.
    endereco: form.endereco || undefined,
    ponto_referencia: form.ponto_referencia ?? null,
    limite_devedor: form.limite_devedor ?? undefined,
    prazo_vencimento: form.prazo_vencimento ?? 0,
    saldo_credito: form.saldo_credito ?? undefined,
    ativo: form.ativo ?? undefined,
    permitir_fiado_links_publicos: Boolean(form.permitir_fiado_links_publicos),
  };
}

function isTrue(flag: boolean | 0 | 1 | null | undefined): boolean {
  return flag === true || flag === 1;
}

export interface EnderecoCliente {
  id: string;
  nome?: string | null;
  /** The name that the customer gave the address in the delivery storefront. */
  tipo_favorito?: string | null;
  endereco: string;
  numero: string | null;
  complemento: string | null;
  ponto_referencia: string | null;
  bairro: string | null;
  cidade: string | null;
  /** "SP". */
  estado: string | null;
  /** Digits only. */
  cep: string | null;
  /** The customer's main address; a number when it comes from the local mirror. */
  principal: boolean | 0 | 1;
  atualizado_em?: string;
}

export type EnderecoClientePayload = Omit<EnderecoCliente, 'id' | 'atualizado_em'>;

/** The one marked as the main address, else the first. */
export function enderecoPrincipal(enderecos: readonly EnderecoCliente[]): EnderecoCliente | undefined {
  return enderecos.find(({ principal }) => principal) ?? enderecos[0];
}

export interface DependenteCliente {
  id: string;
  nome: string;
  cpf: string;
  data_nascimento: string;
  parentesco: Parentesco | '';
  observacao: string;
}

export const PARENTESCO_OPTIONS = [
  'Filho(a)',
  'Enteado(a)',
  'Neto(a)',
  'Sobrinho(a)',
  'Irmão(ã)',
  'Cônjuge',
  'Outro',
] as const;

export type Parentesco = (typeof PARENTESCO_OPTIONS)[number];

export type DependenteClientePayload = Omit<DependenteCliente, 'id'>;

export interface VeiculoCliente {
  id: string;
  nome: string;
  cor: string;
  placa: string;
  km?: number | null;
  ano?: number | null;
}

export type VeiculoClientePayload = Omit<VeiculoCliente, 'id'>;

/** Loads store credit or takes it out. */
export interface CreditoClientePayload {
  tipo?: 'entrada' | 'saida';
  /** Reais as text with a point: "12.50". */
  amount: string;
  paymentMethod: string;
  description?: string;
}

/** The customer's new balance: in centavos when given, else in reais. */
export interface CreditoClienteResultado {
  saldo_credito_centavos?: number;
  saldo_credito?: number;
  mensagem?: string;
  /** Recorded on this station, which also tells the movement. */
  offline?: boolean;
  movimento_credito?: MovimentoCreditoCliente;
}

export interface MovimentoCreditoCliente {
  id: string;
  /** Loaded, taken out, or spent in the sale `vendaId`. */
  tipo: 'recarga' | 'retirada' | 'gastou';
  /** Reais, without a sign. */
  valor: number;
  formaPagamento: string | null;
  descricao: string | null;
  vendaId: string | null;
  dataMovimentacao: string | null;
  /** From here on only in the local mirror's answers. */
  clienteId?: string;
  valor_centavos?: number;
  criado_em?: string;
}

/** A payment of the customer's debt. */
export interface AbatimentoCliente {
  /** The desktop edition also lists what was paid with the purchase itself, which was never a debt. */
  pago_na_compra?: boolean;
  id: string;
  venda_id?: string | null;
  /** ISO, or yyyy-mm-dd hh:mm:ss in São Paulo's time. Some answers write the name in small letters. */
  dataMovimentacao?: string;
  datamovimentacao?: string;
  descricao?: string | null;
  /** Reais; the sign means nothing. */
  valor: number;
  /** From here on only in the local mirror's answers. */
  vendaId?: string;
  numero_venda?: number | string;
  valor_centavos?: number;
  metodo?: string;
  pago_em?: string;
}

/** A debt-collection message, prepared but not sent. */
export interface CobrancaWhatsapp {
  cliente_nome: string;
  /** As registered. */
  telefone: string | null;
  /** The number to write to; empty when the registered one is unusable. */
  telefone_whatsapp: string;
  whatsapp_conectado: boolean;
  /** Interest included. */
  total_centavos: number;
  vendas: VendaCobrada[];
  ultima_cobranca_em: string | null;
  mensagem_sugerida: string;
}

export interface VendaCobrada {
  numero_venda: number | string;
  /** Due date, yyyy-mm-dd first. */
  prazo: string | null;
  /** Days until then, negative when overdue. */
  dias: number | null;
  valor_centavos: number;
}
