import type { OperacaoNotaAvulsa } from '../relatorio-fiscal-record.ts';

/** What an NF-e without a sale is issued for. */
export interface NotaAvulsaKind {
  value: OperacaoNotaAvulsa;
  titulo: string;
  descricao: string;
  /** The CFOP inside the company's state, and towards another. */
  cfopDentro: string;
  cfopFora: string;
  /** False on the incoming note of a return. */
  saida: boolean;
}

export const NOTA_AVULSA_KINDS: readonly NotaAvulsaKind[] = [
  {
    value: 'remessa_conserto',
    titulo: 'Mandar pra conserto',
    descricao: 'Peça com defeito indo pro fornecedor ou assistência',
    cfopDentro: '5915',
    cfopFora: '6915',
    saida: true,
  },
  {
    value: 'remessa_garantia',
    titulo: 'Garantia',
    descricao: 'Produto novo indo pro cliente no lugar do defeituoso',
    cfopDentro: '5949',
    cfopFora: '6949',
    saida: true,
  },
  {
    value: 'devolucao_venda',
    titulo: 'Devolução de venda',
    descricao: 'O cliente devolveu uma compra com nota',
    cfopDentro: '1202',
    cfopFora: '2202',
    saida: false,
  },
  {
    value: 'outra_saida',
    titulo: 'Outra saída',
    descricao: 'Qualquer outra saída sem venda',
    cfopDentro: '5949',
    cfopFora: '6949',
    saida: true,
  },
];

export const NOTA_AVULSA_KIND_LABELS: Record<OperacaoNotaAvulsa, string> = {
  remessa_conserto: 'Remessa p/ conserto',
  remessa_garantia: 'Garantia',
  devolucao_venda: 'Devolução',
  outra_saida: 'Outra saída',
};

export function kindOf(operacao: string | null): NotaAvulsaKind | undefined {
  return NOTA_AVULSA_KINDS.find(({ value }) => value === operacao);
}

/** A state that is unknown counts as the company's own. */
export function isSameState(uf: string, companyState: string | null | undefined): boolean {
  return !uf || !companyState || uf.toUpperCase() === companyState.toUpperCase();
}

export interface DestinatarioNotaAvulsa {
  nome: string;
  /** The digits of a CPF or CNPJ. */
  documento: string;
  /** State registration. */
  ie: string;
  endereco: string;
  numero: string;
  bairro: string;
  cidade: string;
  uf: string;
  cep: string;
  telefone: string;
}

export type DestinatarioRecebido = Partial<Record<keyof DestinatarioNotaAvulsa, string | null>>;

export interface ItemNotaAvulsa {
  produto_id?: string | null;
  descricao: string;
  ncm?: string | null;
  codigo?: string | null;
  origem?: string | null;
  quantidade: number;
  valor_unitario_centavos: number;
}

export interface NotaAvulsaPayload {
  operacao: OperacaoNotaAvulsa | null;
  destinatario: DestinatarioNotaAvulsa;
  itens: ItemNotaAvulsa[];
  /** Of a return: the key of the sale's NF-e or NFC-e, and the sale. */
  chave_referenciada: string | null;
  venda_id: string | null;
  /** Null leaves the kind's own CFOP to the server. */
  cfop: string | null;
  transporte: {
    modFrete: ModalidadeFrete;
    /** Weights in kilograms. */
    volume: { quantidade: number; especie: string; pesoBruto: number; pesoLiquido: number } | null;
    transportadora: { nome: string; documento: string; uf: string } | null;
  };
  observacao: string;
}

/** The NF-e's freight codes: the sender pays, the recipient pays, no freight. */
export type ModalidadeFrete = '0' | '1' | '9';

export interface NotaAvulsaEmitida {
  id: string;
  numero: number | string;
  chave: string;
}

/** A sale with a note for its goods, as its return needs it. Further fields of its items go back to the server unchanged. */
export interface VendaDevolvida {
  chave: string;
  venda_id: string;
  numero_venda: number | string;
  destinatario?: DestinatarioRecebido | null;
  itens: (ItemNotaAvulsa & { quantidade_vendida?: number | null })[];
}
