import { parseDateValue } from '../../data/dates.ts';
import { localDay } from '../../data/days.ts';
import { formatTimeHHmm } from '../../printing/receipt-dates.ts';
import type { Comanda, ComandaEdicao } from '../comanda-record.ts';
import { isMonthlyRoom } from '../monthly-due-state.ts';
import type { ComandaForm } from '../opening/comanda-form.ts';

export function filledComandaForm(comanda: Comanda): ComandaForm {
  return {
    cartao_codigo: comanda.cartao_codigo_barras ?? '',
    cliente_id: comanda.cliente_id ?? '',
    cliente_nome: comanda.cliente_nome ?? '',
    cliente_cpf: comanda.cliente_cpf ?? '',
    cliente_telefone: comanda.cliente_telefone ?? '',
    checkin_previsto: localDayAndTime(comanda.checkin_previsto),
    checkout_previsto: localDayAndTime(comanda.checkout_previsto),
    isMonthly: isMonthlyRoom(comanda),
    observacoes: comanda.observacoes ?? '',
  };
}

/** The form sends its times without a zone, so one that came with a zone is put on this device's clock. */
function localDayAndTime(text: string | null): string {
  const date = parseDateValue(text);
  return date ? `${localDay(date)}T${formatTimeHHmm(date)}` : '';
}

/** Another registered customer brings all that is known of them, or another waiter's edit would mix two people. */
export function withWholeCustomer(changes: Partial<ComandaEdicao>, whole: ComandaEdicao): Partial<ComandaEdicao> {
  if (!changes.cliente_id) return changes;
  const { cliente_nome, cliente_cpf, cliente_telefone } = whole;
  return { ...changes, cliente_nome, cliente_cpf, cliente_telefone };
}

/** Changing or clearing a card takes the owner's password; giving the first one doesn't. */
export function replacesCard({ cartao_codigo_barras }: Comanda, { cartao_codigo }: ComandaEdicao): boolean {
  const current = cartao_codigo_barras?.trim();
  return Boolean(current) && current !== cartao_codigo;
}
