/*
 * Checks two pure rules of the contract list with tables of cases: which request body a removal
 * sends, and which rows pass the page's filters. The filter cases go through
 * `normalizeContratoResumo` first, so they test rows in the shape that the list works with.
 */
import { expect, test } from 'vitest';
import { normalizeContratoResumo } from '../contrato-record.ts';
import { type ContractFilters, passesFilters } from './contract-filters.ts';
import { contractRemovalBody } from './contract-removal.ts';

test('what a removal undoes', () => {
  const cases = [
    ['locacao', 'aberto', true, { devolver_estoque: false, excluir_vendas_relacionadas: true }],
    ['Locacao', 'Entregue', true, { devolver_estoque: true, excluir_vendas_relacionadas: true }],
    ['locacao', 'assinado', false, { devolver_estoque: false, excluir_vendas_relacionadas: false }],
    ['servico', 'aberto', true, undefined],
  ] as const;
  for (const [tipo, status, cleansUp, body] of cases) {
    expect(contractRemovalBody({ tipo, status }, cleansUp)).toEqual(body);
  }
});

test('a contract is overdue from the day after its return on', () => {
  const all: ContractFilters = { cliente: '', caucao: 'todos', vencido: 'todos' };
  // The end date carries a time, but only its first ten characters are compared. '2026-12-26' is
  // not before the same day, so this row is still on time; '2026-12-25' is overdue.
  const row = { id: '1', cliente_nome: 'Amanda', valor_caucao_centavos: 100, data_fim: '2026-12-26T03:00:00Z' };
  const cases: [object, Partial<ContractFilters>, boolean][] = [
    [{}, {}, true],
    [{}, { vencido: 'nao' }, true],
    [{ data_fim: '2026-12-25' }, { vencido: 'sim' }, true],
    [{ data_fim: null }, { vencido: 'sim' }, false],
    [{ data_fim: '2026-12-25', status: 'finalizado' }, { vencido: 'sim' }, false],
    [{ valor_caucao_centavos: null }, { caucao: 'nao' }, true],
    [{}, { caucao: 'nao' }, false],
    [{}, { cliente: 'Amanda Torres' }, false],
  ];
  // Each case changes only what it names. The last one fails since customers are matched by the
  // full name, not by a part.
  for (const [changes, filters, passes] of cases) {
    const contrato = normalizeContratoResumo({ ...row, ...changes });
    expect(passesFilters(contrato, { ...all, ...filters }, '2026-12-26')).toBe(passes);
  }
});
