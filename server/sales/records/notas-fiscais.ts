import type { OperacaoNotaAvulsa } from '../../../src/renderer/sales/relatorio-fiscal-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A note as it was issued; its XML and its printed form are made from this. */
export interface NotaFiscal extends StoredRecord {
  tipo: TipoNota;
  /** Null on a stand-alone note, also on a return: the sale's own NF-e stays its latest. */
  venda_id: string | null;
  numero_venda: number | null;
  status: 'autorizada' | 'cancelada' | 'pendente' | 'processando' | 'rejeitada';
  /** Why the tax authority rejected it. */
  erro_codigo?: string;
  erro_mensagem?: string;
  numero: number;
  serie: string;
  /** The access key, empty until the tax authority has accepted the note. */
  chave: string;
  protocolo: string;
  emitente: { nome: string; cnpj: string };
  /** Without a document: a consumer who didn't name himself. */
  destinatario: { nome: string | null; documento: string | null };
  itens: ItemNota[];
  total_centavos: number;
  /** At the foot of a note for goods. */
  dados_adicionais?: string;
  motivo_cancelamento: string | null;
  /** Of a stand-alone NF-e. */
  operacao?: OperacaoNotaAvulsa;
  avulsa?: { cfop: string; destinatario: DestinatarioCompleto; chave_referenciada: string | null; observacao: string };
  /** When goods sent for repair came back. */
  retornado_em?: string | null;
}

/** A note before the tax authority has seen it. */
export type NoteDraft = Omit<NotaFiscal, keyof StoredRecord | 'numero' | 'chave' | 'protocolo'>;

export type DestinatarioCompleto = Record<
  'nome' | 'documento' | 'ie' | 'endereco' | 'numero' | 'bairro' | 'cidade' | 'uf' | 'cep' | 'telefone',
  string
>;

export type TipoNota = 'nfce' | 'nfe' | 'nfse';

export interface ItemNota {
  descricao: string;
  quantidade: number;
  total_centavos: number;
}

export const notasFiscais = recordKind<NotaFiscal>('notas_fiscais', { indexes: ['venda_id'] });
