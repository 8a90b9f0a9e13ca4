import { idText } from '../offline/local-rows.ts';
import { oldestFirst } from '../time-order.ts';
import type { MovimentoCaixaRow } from './caixa-scope.ts';

/** The staff members whose own registers are open. The mode with one register for the company doesn't show them. */
export function openStaffRegisters(rows: readonly MovimentoCaixaRow[]): string[] {
  const lastTurn = new Map(
    oldestFirst(rows, ({ criado_em }) => criado_em)
      .filter(({ tipo }) => tipo === 'abertura' || tipo === 'fechamento')
      .map(({ colaborador_id, tipo }) => [idText(colaborador_id), tipo]),
  );
  return [...lastTurn].filter(([id, tipo]) => id && tipo === 'abertura').map(([id]) => id);
}

export function registersAreOpen(names: readonly string[]): string {
  return `Feche antes o caixa de ${names.join(', ')}: no caixa único da empresa ele não aparece.`;
}
