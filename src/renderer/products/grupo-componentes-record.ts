import { roundCentavos } from '../data/money.ts';

/** Options to choose from, such as sauces or toppings, which several products share. */
export interface GrupoComponentes {
  id: string;
  nome: string;
  descricao: string;
  ativo: boolean;
  tipo_calculo: TipoCalculoComponentes;
  componentes: Componente[];
}

/** What the chosen options of a group add to the price: their sum, their average or the dearest one. */
export type TipoCalculoComponentes = 'soma' | 'media' | 'maior';

export interface Componente {
  id: string;
  nome: string;
  descricao: string;
  preco_adicional_centavos: number;
  /** The same in reais, for the forms. */
  preco_adicional: number;
  ativo: boolean;
  ordem: number;
}

export interface GrupoComponentesPayload {
  nome: string;
  tipo_calculo: TipoCalculoComponentes;
  /** The whole new list; a new option has no id. */
  componentes: {
    id?: string;
    nome: string;
    descricao: string | null;
    preco_adicional_centavos: number;
    ativo: boolean;
    ordem: number;
  }[];
}

/** A group as one product offers it. */
export interface ProdutoGrupoComponentes {
  vinculo_id: string;
  grupo_id: string;
  grupo_nome: string;
  grupo_descricao: string;
  obrigatorio: boolean;
  minimo_escolhas: number;
  maximo_escolhas: number;
  ordem: number;
  ativo: boolean;
  tipo_calculo: TipoCalculoComponentes;
  componentes: Componente[];
}

/** How many of a group's options may be chosen, and how they are priced. */
export type ChoiceRules = Pick<
  ProdutoGrupoComponentes,
  'grupo_id' | 'obrigatorio' | 'minimo_escolhas' | 'maximo_escolhas' | 'tipo_calculo'
>;

/** One element of the list that replaces a product's groups. */
export type VinculoGrupoComponentes = Pick<
  ProdutoGrupoComponentes,
  'grupo_id' | 'obrigatorio' | 'minimo_escolhas' | 'maximo_escolhas' | 'ordem' | 'ativo'
>;

/** As the server sends it. */
export type GrupoComponentesRecebido = Pick<GrupoComponentes, 'id' | 'nome'> & Received<GrupoComponentes>;
export type ProdutoGrupoComponentesRecebido = Pick<ProdutoGrupoComponentes, 'vinculo_id' | 'grupo_id' | 'grupo_nome'> &
  Received<ProdutoGrupoComponentes>;
type ComponenteRecebido = Pick<Componente, 'id' | 'nome'> & Received<Componente>;

type Received<Group> = {
  [Field in keyof Group]?: (Field extends 'componentes' ? ComponenteRecebido[] : Group[Field]) | null;
};

export function normalizeGrupoComponentes(received: GrupoComponentesRecebido): GrupoComponentes {
  return {
    id: received.id,
    nome: received.nome,
    descricao: received.descricao ?? '',
    ativo: received.ativo !== false,
    tipo_calculo: received.tipo_calculo || 'soma',
    componentes: (received.componentes ?? []).map(normalizeComponente),
  };
}

export function normalizeProdutoGrupoComponentes(received: ProdutoGrupoComponentesRecebido): ProdutoGrupoComponentes {
  return {
    vinculo_id: received.vinculo_id,
    grupo_id: received.grupo_id,
    grupo_nome: received.grupo_nome,
    grupo_descricao: received.grupo_descricao ?? '',
    obrigatorio: received.obrigatorio === true,
    minimo_escolhas: received.minimo_escolhas ?? 0,
    maximo_escolhas: received.maximo_escolhas || 1,
    ordem: received.ordem ?? 0,
    ativo: received.ativo !== false,
    tipo_calculo: received.tipo_calculo || 'soma',
    componentes: (received.componentes ?? []).map(normalizeComponente),
  };
}

function normalizeComponente(received: ComponenteRecebido): Componente {
  const preco_adicional_centavos = received.preco_adicional_centavos ?? 0;
  return {
    id: received.id,
    nome: received.nome,
    descricao: received.descricao ?? '',
    preco_adicional_centavos,
    preco_adicional: preco_adicional_centavos / 100,
    ativo: received.ativo !== false,
    ordem: received.ordem ?? 0,
  };
}

/** What options at these prices add together, in centavos. */
export function groupExtra(tipo: TipoCalculoComponentes, prices: readonly number[]): number {
  if (prices.length === 0) return 0;
  if (tipo === 'maior') return Math.max(...prices);
  const sum = prices.reduce((total, price) => total + price, 0);
  return tipo === 'media' ? roundCentavos(sum / prices.length) : sum;
}

/** The "a partir de" price, in centavos, of a product that only its options give a price; null for any other. */
export function componentsStartingPrice(
  baseCentavos: number,
  groups: readonly ProdutoGrupoComponentes[] | undefined = [],
): number | null {
  const offered = groups.filter(({ ativo }) => ativo);
  const paid = offered.flatMap(pricesOf).filter((price) => price > 0);
  if (baseCentavos > 0 || paid.length === 0) return null;
  const mandatory = offered.filter(({ obrigatorio }) => obrigatorio);
  return mandatory.reduce((sum, group) => sum + cheapestChoice(group), 0) || Math.min(...paid);
}

function cheapestChoice(group: ProdutoGrupoComponentes): number {
  const count = group.tipo_calculo === 'maior' ? 1 : group.minimo_escolhas || 1;
  const prices = pricesOf(group).filter((price) => price >= 0);
  return groupExtra(group.tipo_calculo, prices.sort((one, other) => one - other).slice(0, count));
}

function pricesOf({ componentes }: ProdutoGrupoComponentes): number[] {
  return componentes.filter(({ ativo }) => ativo).map(({ preco_adicional_centavos }) => preco_adicional_centavos);
}

/**
 * The groups that are asked for where a company offers no options: the required ones without which a product would
 * cost nothing. Where only optional ones give it a price, the first of them is required.
 */
export function groupsThatPrice<Group extends PricingGroup>(baseCentavos: number, groups: readonly Group[]): Group[] {
  if (baseCentavos > 0) return [];
  const paid = groups.filter(({ componentes }) =>
    componentes.some(({ preco_adicional_centavos }) => preco_adicional_centavos > 0),
  );
  const required = paid.filter(({ obrigatorio }) => obrigatorio);
  if (required.length > 0) return required;
  return paid
    .slice(0, 1)
    .map((group) => ({ ...group, obrigatorio: true, minimo_escolhas: Math.max(1, group.minimo_escolhas) }));
}

interface PricingGroup extends Pick<ProdutoGrupoComponentes, 'obrigatorio' | 'minimo_escolhas'> {
  componentes: readonly Pick<Componente, 'preco_adicional_centavos'>[];
}

/** The groups in their new order, with limits that leave a choice. */
export function toApiVinculos(grupos: VinculoGrupoComponentes[]): VinculoGrupoComponentes[] {
  return grupos.map(({ grupo_id, obrigatorio, minimo_escolhas, maximo_escolhas, ativo }, ordem) => ({
    grupo_id,
    obrigatorio,
    minimo_escolhas: Math.max(obrigatorio ? 1 : 0, minimo_escolhas),
    maximo_escolhas: Math.max(1, maximo_escolhas),
    ordem,
    ativo,
  }));
}
