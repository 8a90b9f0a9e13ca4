import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** What a user has done with a notice: read it, or also taken it off the list. */
export interface AvisoVisto extends StoredRecord {
  conta_id: string;
  aviso_id: string;
  limpo: boolean;
}

export const avisosVistos = recordKind<AvisoVisto>('avisos_vistos', { indexes: ['conta_id'] });
