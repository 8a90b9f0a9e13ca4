import { formatDecimal2 } from '../../data/money.ts';
import { finiteNumber, formatNumberBR } from '../../data/numbers.ts';

/** What the stock is worth, in reais. */
export interface PatrimonioOverview {
  kpis: {
    /** At cost. */
    patrimonio_total: number;
    /** At sale prices. */
    simulacao_venda: number;
    lucro_potencial: number;
    /** Percent. */
    margem_media: number;
    media_por_produto: number;
    media_por_item: number;
    estoque_baixo: number;
    total_produtos: number;
    total_itens: number;
  };
  categorias: StockShare[];
  fornecedores: { fornecedor: string; valor: number }[];
}

/** The stock of one category or supplier. */
export interface StockShare {
  nome: string;
  valor: number;
}

/** A fixed asset. */
export interface BemPatrimonial extends BemPatrimonialPayload {
  id: string;
}

export interface BemPatrimonialPayload {
  nome: string;
  categoria: 'veiculo' | 'imovel' | 'equipamento' | 'tecnologia' | 'outro';
  valor_aquisicao_centavos: number;
  valor_atual_centavos: number;
  /** yyyy-mm-dd. */
  data_aquisicao: string | null;
  status: 'ativo' | 'vendido';
  observacoes: string | null;
}

export function normalizeBem(bem: BemPatrimonial): BemPatrimonial {
  return {
    ...bem,
    valor_aquisicao_centavos: finiteNumber(bem.valor_aquisicao_centavos),
    valor_atual_centavos: finiteNumber(bem.valor_atual_centavos),
    data_aquisicao: bem.data_aquisicao?.slice(0, 10) || null,
  };
}

export function activeAssets(bens: readonly BemPatrimonial[]): BemPatrimonial[] {
  return bens.filter(({ status }) => status === 'ativo');
}

/** Largest first, without what has no category or no value. */
export function categoryShares({ categorias }: Pick<PatrimonioOverview, 'categorias'>): StockShare[] {
  return largestFirst(categorias).filter(
    ({ nome, valor }) => nome?.trim() && nome.toLowerCase() !== 'sem categoria' && valor > 0,
  );
}

export function supplierShares({ fornecedores }: Pick<PatrimonioOverview, 'fornecedores'>): StockShare[] {
  return largestFirst(fornecedores.map(({ fornecedor, valor }) => ({ nome: fornecedor, valor })));
}

function largestFirst(shares: readonly StockShare[]): StockShare[] {
  return shares.map(({ nome, valor }) => ({ nome, valor: finiteNumber(valor) })).sort((a, b) => b.valor - a.valor);
}

export function formatPatrimonioBrl(reais: number | undefined): string {
  return `R$ ${formatDecimal2(reais)}`;
}

export function formatPatrimonioBrlRounded(reais: number): string {
  return `R$ ${formatNumberBR(Math.round(reais))}`;
}

export function formatPatrimonioAxisK(reais: number): string {
  return `R$ ${Math.round(reais / 1000)}k`;
}

/** What an asset has gained or lost since it was bought: +12.5%. */
export function formatValueChange(acquired: number, current: number): string {
  const percent = acquired > 0 ? ((current - acquired) / acquired) * 100 : 0;
  return `${percent >= 0 ? '+' : ''}${percent.toFixed(1)}%`;
}
