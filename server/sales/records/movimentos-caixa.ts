import type { MovimentoCaixa as MovimentoDoRegistro } from '../../../src/renderer/sales/caixa-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface MovimentoCaixa extends StoredRecord, Omit<MovimentoDoRegistro, keyof StoredRecord | 'offline'> {}

export const movimentosCaixa = recordKind<MovimentoCaixa>('movimentos_caixa', { indexes: ['criado_em'] });
