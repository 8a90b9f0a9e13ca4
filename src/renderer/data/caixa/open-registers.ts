import { idText } from '../offline/local-rows.ts';
import { oldestFirst } from '../time-order.ts';
import type { ModoCaixa, MovimentoCaixaRow } from './caixa-scope.ts';

/**
 * Whose registers are open in this mode: ids of the staff, and an empty one for the company's or, where each has one, the
 * owner's. In the other mode, what they have taken in would be in no closing or in two.
 */
export function openRegisters(rows: readonly MovimentoCaixaRow[], modo: ModoCaixa): string[] {
  const lastTurn = new Map(
    oldestFirst(rows, ({ criado_em }) => criado_em)
      .filter(({ tipo }) => tipo === 'abertura' || tipo === 'fechamento')
      .map(({ colaborador_id, tipo }) => [idText(colaborador_id), tipo]),
  );
  const open = [...lastTurn].filter(([, tipo]) => tipo === 'abertura').map(([id]) => id);
  return modo === 'empresa' ? open.filter((id) => id === '') : open;
}

/** Asks to close them first. `nameOf` answers nothing for somebody who isn't known. */
export function registersAreOpen(
  open: readonly string[],
  modo: ModoCaixa,
  nameOf: (id: string) => string | undefined,
): string {
  const own = modo === 'empresa' ? 'da empresa' : 'do proprietário';
  const whose = open.map((id) => (id ? `de ${nameOf(id) || 'um colaborador'}` : own));
  return `Feche antes o caixa ${whose.join(', ')}: o modo só muda com todos os caixas fechados.`;
}
