/*
 * Pins down the rules for fiscal notes that the list and its menu rely on: which actions a note
 * offers, what stands in for missing names and dates, and how long a cancellation reason must be.
 */
import { expect, test } from 'vitest';
import type { NotaFiscal } from '../../sales/relatorio-fiscal-record.ts';
import { canCancelWith, formatNotaDateTime, noteActions, noteCustomer } from './fiscal-notes.ts';

/**
 * An authorised NF-e without an operation, which is a sale's own note; each case overrides just
 * what it is about.
 */
const note = (more: Partial<NotaFiscal>): NotaFiscal => ({
  id: '1',
  tipo: 'nfe',
  status: 'autorizada',
  criado_em: '2026-03-10T12:00:00Z',
  ...more,
});

// Null stands for no actions at all, which differs from an object whose actions are all off.
test.each<[string, Partial<NotaFiscal>, object | null]>([
  ['an NFS-e', { tipo: 'nfse' }, null],
  ['a rejected note', { status: 'rejeitada', operacao: 'outra_saida' }, null],
  ["a sale's note", {}, { danfe: true, retorno: null, cancelar: false }],
  ['a return', { operacao: 'devolucao_venda' }, { danfe: true, retorno: null, cancelar: true }],
  ['a repair shipment', { operacao: 'remessa_conserto' }, { danfe: true, retorno: 'marcar', cancelar: true }],
  [
    'one that is back',
    { operacao: 'remessa_conserto', retornado_em: '2026-03-20T12:00:00Z' },
    { danfe: true, retorno: 'desfazer', cancelar: true },
  ],
])('%s offers its own actions', (_, given, actions) => {
  expect(noteActions(note(given))).toEqual(actions);
});

test('a note shows whom it names and when', () => {
  // The empty name must be skipped like a missing one.
  expect(noteCustomer(note({ destinatario_nome: '', cpf_consumidor: '529' }))).toBe('529');
  expect(noteCustomer(note({}))).toBe('—');
  // 15:04 UTC is 12:04 at UTC-3.
  expect(formatNotaDateTime('2026-03-10T15:04:00Z')).toBe('10/03/2026 12:04');
  expect([null, 'ontem'].map(formatNotaDateTime)).toEqual(['—', '—']);
});

test('a cancellation needs fifteen letters', () => {
  // The blanks around the reason don't count: fifteen spaces trim to 0, and the 17 characters of
  // the last case to 15.
  expect(['a'.repeat(14), ' '.repeat(15), ` ${'a'.repeat(15)} `].map(canCancelWith)).toEqual([false, false, true]);
});
