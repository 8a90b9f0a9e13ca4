import { idText, isSet } from '../offline/local-rows.ts';
import { oldestFirst } from '../time-order.ts';
import type { ModoCaixa, MovimentoCaixaRow } from './caixa-scope.ts';

interface Member {
  nome?: unknown;
  bloqueado?: unknown;
  excluido?: unknown;
}

/**
 * Asks to close the registers that are open in this mode, and is empty if none is: in the other mode, what they have taken in
 * would be in no closing or in two.
 */
export function registersToClose(
  rows: readonly MovimentoCaixaRow[],
  modo: ModoCaixa,
  memberOf: (id: string) => Member | undefined,
): string {
  const whose = ownersOfOpenRegisters(rows).flatMap((id) => {
    if (id === '') return modo === 'empresa' ? 'da empresa' : 'do proprietário';
    const member = memberOf(id);
    // Nobody can close the register of someone who can't log in any more.
    const isGone = isSet(member?.excluido) || isSet(member?.bloqueado);
    return modo === 'empresa' || isGone ? [] : `de ${idText(member?.nome) || 'um colaborador'}`;
  });
  return whose.length === 0
    ? ''
    : `Feche antes o caixa ${whose.join(' e o ')}: o modo só muda com todos os caixas fechados.`;
}

/** Ids of members of the staff; empty text is the owner or, with one register for all, the company. */
export function ownersOfOpenRegisters(rows: readonly MovimentoCaixaRow[]): string[] {
  const lastTurn = new Map(
    oldestFirst(rows, ({ criado_em }) => criado_em)
      .filter(({ tipo }) => tipo === 'abertura' || tipo === 'fechamento')
      .map(({ colaborador_id, tipo }) => [idText(colaborador_id), tipo]),
  );
  return [...lastTurn].flatMap(([id, tipo]) => (tipo === 'abertura' ? id : []));
}
