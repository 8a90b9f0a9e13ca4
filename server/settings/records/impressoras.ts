/*
 * Stores the renderer's PrinterConfig as a record, taking the fields that both types have from
 * StoredRecord.
 */
import type { PrinterConfig } from '../../../src/renderer/data/company/impressao-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Impressora extends StoredRecord, Omit<PrinterConfig, keyof StoredRecord> {}

export const impressoras = recordKind<Impressora>('impressoras');
