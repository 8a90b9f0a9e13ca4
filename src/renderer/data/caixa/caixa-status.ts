import type { StatusCaixa, UltimoCaixa } from '../../sales/caixa-record.ts';
import { formatDateTimeSecondsBr } from '../dates.ts';
import { addDays, nightEnd, saoPauloDay } from '../days.ts';
import type { MovimentoCaixaRow } from './caixa-scope.ts';

export const closedCaixa: StatusCaixa = { status: 'fechado', precisaConfirmar: false, ultimoCaixa: null };

/**
 * Whether a register is open, by its movements, oldest first. One that was opened on an earlier day has to be confirmed each day,
 * but not in the middle of the night's service.
 */
export function resolveCaixaStatus(movimentos: readonly MovimentoCaixaRow[]): StatusCaixa {
  const last = movimentos.findLast(({ tipo }) => tipo !== 'entrada' && tipo !== 'saida');
  if (!last) return closedCaixa;

  const dataAbertura = saoPauloDay(last.criado_em);
  const continuarUsoDate = last.continuar_uso_date ? saoPauloDay(last.continuar_uso_date) : null;
  const isOpen = last.tipo === 'abertura';
  const usableUntil = nightEnd(addDays(continuarUsoDate ?? dataAbertura, 1));
  const { id, tipo, valor, observacoes = null } = last as unknown as UltimoCaixa;
  return {
    status: isOpen ? 'aberto' : 'fechado',
    precisaConfirmar: isOpen && Date.now() >= usableUntil.getTime(),
    ultimoCaixa: {
      id,
      tipo,
      valor,
      observacoes,
      criadoEm: formatDateTimeSecondsBr(last.criado_em),
      dataAbertura,
      continuarUsoDate,
    },
  };
}
