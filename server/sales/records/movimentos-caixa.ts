import type { ModoCaixa } from '../../../src/renderer/data/caixa/caixa-scope.ts';
import type { MovimentoCaixa as MovimentoDoRegistro } from '../../../src/renderer/sales/caixa-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface MovimentoCaixa extends StoredRecord, Omit<MovimentoDoRegistro, keyof StoredRecord | 'offline'> {
  /** Of a withdrawal: what was given back by Pix, card or the like, and never lay in the drawer. */
  em_outras_formas_centavos?: number;
  /** Of an opening: whether there was one register then, or one for each member of the staff. Its shift keeps to that. */
  modo_caixa?: ModoCaixa;
}

export const movimentosCaixa = recordKind<MovimentoCaixa>('movimentos_caixa', { indexes: ['criado_em'] });
