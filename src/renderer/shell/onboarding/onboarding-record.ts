/** A line of business, as the server offers it. */
export interface SegmentoOnboarding {
  chave: string;
  nome: string;
  /** One line. */
  descricao: string;
  /** Where a business of this kind begins its day. */
  rota_inicial?: string | null;
}

export interface ConfigOnboarding {
  segmentos: SegmentoOnboarding[];
}

/** What creates an owner's first company. */
export interface EmpresaInicial {
  nome_empresa: string;
  nome_fantasia?: string;
  /** Digits only, as `cep`. */
  cnpj: string;
  rua: string;
  bairro: string;
  cidade: string;
  cidade_id: string;
  /** "SP". */
  estado: string;
  estado_id: string;
  cep: string;
  email: string;
  /** With its country, as +5516999990000. */
  telefone: string;
  regime_tributario: string;
  faturamento_mensal_centavos: number;
  segmento: string;
  emite_fiscal: boolean;
  quantidade_computadores: number;
  usar_celular: boolean;
}

export interface EmpresaInicialCriada {
  empresa: { id: string; nome: string };
  segmento?: Pick<SegmentoOnboarding, 'rota_inicial'> | null;
}
