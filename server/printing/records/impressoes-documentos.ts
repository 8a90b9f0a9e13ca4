import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** One print of a receipt or ticket, or the attempt. */
interface ImpressaoDocumento extends StoredRecord {
  tipo_origem: string;
  tipo_documento: string;
  origem_id: string | null;
  tipo_impressao: 'auto' | 'manual' | 'reimpressao';
  quantidade_vias: number;
  vias_impressas: number;
  /** "pendente" while a station that has reserved an automatic print is at it. */
  status: 'pendente' | 'sucesso' | 'falha';
  mensagem_erro: string | null;
  /** What was printed together: a document with the same key isn't printed automatically again. */
  chave_grupo: string;
  payload_snapshot: Record<string, unknown>;
}

export const impressoesDocumentos = recordKind<ImpressaoDocumento>('impressoes_documentos', {
  indexes: ['chave_grupo'],
});

/** What a station tells of a print; its group's key travels in the snapshot. */
export interface PrintBody
  extends Pick<
    ImpressaoDocumento,
    | 'tipo_origem'
    | 'tipo_documento'
    | 'origem_id'
    | 'tipo_impressao'
    | 'quantidade_vias'
    | 'vias_impressas'
    | 'mensagem_erro'
    | 'payload_snapshot'
  > {
  status: 'sucesso' | 'falha';
}
