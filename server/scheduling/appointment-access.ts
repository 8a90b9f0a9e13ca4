import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { type Agendamento, agendamentos } from './records/agendamentos.ts';
import { schedulingSettings } from './records/configuracoes-agendamento.ts';

type AgendaCall = Pick<LoggedInCall, 'caller' | 'company'>;

/**
 * The only member of staff whose appointments the caller gets, or nobody when they get everyone's. Whoever may open the others'
 * comandas finds them by their appointments.
 */
export function onlyOwnAppointments(call: AgendaCall): string | null {
  return schedulingSettings(call.company).colaborador_ver_agendamentos === 'todos' ? null : onlyOwnComandas(call);
}

export function onlyOwnComandas({ caller }: AgendaCall): string | null {
  const { papel, id } = caller.account;
  return papel !== 'colaborador' || caller.may('agendamentos:visualizar_comandas_outros') ? null : id;
}

export function getAppointment(call: AgendaCall, id: string): Agendamento {
  call.caller.demandPermission('agendamentos:listar');
  return demandOwn(call.company.get(agendamentos, id), onlyOwnAppointments(call));
}

/** The appointment of a comanda that the caller may open. */
export function getComanda(call: AgendaCall, id: string): Agendamento {
  call.caller.demandPermission('agendamentos:listar');
  return demandOwn(call.company.get(agendamentos, id), onlyOwnComandas(call));
}

function demandOwn(agendamento: Agendamento, colaborador_id: string | null): Agendamento {
  if (colaborador_id && agendamento.colaborador_id !== colaborador_id) {
    throw new Refusal(403, 'PERMISSAO_NEGADA', 'Este agendamento é de outro colaborador.');
  }
  return agendamento;
}
