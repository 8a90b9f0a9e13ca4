// All amounts are in reais.

/** Sales of a period; the server writes some amounts as text. */
export interface DashboardOverview {
  dailySales: SalesTotal;
  salesPeriod: SalesTotal;
  topProductsPeriod: SoldItem[];
  topServicesPeriod?: SoldItem[];
  totalProdutosPeriod?: Amount;
  totalServicosPeriod?: Amount;
  recentSales?: {
    id: string;
    numeroVenda?: number | string;
    paymentMethod: string;
    /** Shown as it is. */
    createdAt: string;
    total: Amount;
    itemCount?: number;
  }[];
  /** `mes` is "3/2024". */
  evolutionMonthly: { mes: string; total: Amount }[];
  paymentSummary: { paymentMethod: string; total: Amount }[];
}

type Amount = number | string;

interface SalesTotal {
  total: Amount;
  count: number;
}

interface SoldItem extends UnitFields {
  nome: string;
  /** Pieces, kilograms or services. */
  totalSold: number;
  totalFaturado?: Amount;
}

interface UnitFields {
  unidade_medida_codigo?: string | null;
  unidade_medida_tipo?: string | null;
  tipo_venda?: string | null;
}

/** What the company earned and spent in a period. Any part may be missing. */
export interface AnaliseOperacional {
  contasPagas?: {
    count: number;
    total: number;
    totalJuros: number;
    totalMulta: number;
    totalDesconto: number;
    totalOutrosEncargos: number;
    totalDespesas: number;
    detalhes: ContaPaga[];
  };
  salarios?: { count: number; total: number; detalhes: (StaffEntry & { salario: number })[] };
  taxasCartao?: { credito: Taxas; debito: Taxas; pix: Taxas; totalTaxas: number };
  comissoes?: {
    total: number;
    detalhes: (StaffEntry & { quantidade_itens: number; ultimo_pagamento: string; total_pago: number })[];
  };
  vales?: { total: number; count: number; detalhes: (StaffEntry & { quantidade: number; total_vales: number })[] };
  vendas?: { count: number; total: number; custoProdutos: number; receitaLiquida: number };
  resumo?: {
    receitaTotal: number;
    receitaLiquida: number;
    despesasTotal: number;
    lucroLiquido: number;
    margemLucro: number;
    margemBruta: number;
  };
}

interface ContaPaga {
  id: string;
  descricao: string;
  categoria_nome: string | null;
  /** yyyy-mm-dd */
  data_pagamento: string;
  valor: number;
  juros?: number;
  multa?: number;
  desconto?: number;
  outros_encargos?: number;
}

interface StaffEntry {
  id: string;
  nome: string;
  url_imagem_perfil: string | null;
}

interface Taxas {
  totalTaxa: number;
  totalValor: number;
}

/** What a product or a service brought; one may come in several rows. */
export interface ResultadoItem extends UnitFields {
  id: string;
  nome: string;
  quantidade: number;
  receita: number;
  custo: number;
  lucro: number;
  /** Percent. */
  margem: number;
}

export interface ResultadoCliente {
  id: string;
  nome: string;
  /** Purchases. */
  compras: number;
  /** Items. */
  quantidade: number;
  total: number;
}

export interface ResumoDia {
  /** Shown as it is. */
  data: string;
  bruto: number;
  /** Cost of what was sold. */
  cogs: number;
  /** Bills and salaries. */
  contas: number;
  taxas: number;
  comissoes: number;
  vales: number;
  despesas: number;
  liquido: number;
}
