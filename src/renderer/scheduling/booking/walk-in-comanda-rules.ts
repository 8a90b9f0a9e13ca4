import type { Cliente } from '../../customers/cliente-record.ts';
import { localDay } from '../../data/days.ts';
import { minutesToHhmm } from '../../data/time-of-day.ts';
import type { NovaComandaAvulsa } from '../agendamento-record.ts';

const LAST_MINUTE = 24 * 60 - 1;

/** It begins now and lasts an hour, but not beyond the day. */
export function walkInComanda({ id, nome, telefone }: Partial<Cliente>, now: Date): NovaComandaAvulsa {
  const minute = now.getHours() * 60 + now.getMinutes();
  return {
    data_agendamento: localDay(now),
    hora_agendamento_inicio: minutesToHhmm(minute),
    hora_agendamento_fim: minutesToHhmm(Math.min(minute + 60, LAST_MINUTE)),
    ...(id && { cliente_id: id }),
    cliente_nome: nome ?? '',
    ...(telefone && { cliente_telefone: telefone }),
    status: 'confirmado',
    avulso: true,
  };
}
