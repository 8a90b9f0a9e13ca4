/*
 * Stores the interface's reminder payload with its optional fields made mandatory; empty ones are
 * null.
 */
import type { ReminderPayload } from '../../../src/renderer/shell/reminders/lembretes-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Lembrete extends StoredRecord, Required<ReminderPayload> {}

export const lembretes = recordKind<Lembrete>('lembretes');
