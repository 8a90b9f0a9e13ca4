import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { cancelComandaSale, linesOf, removeComandaLines } from './comanda-billing.ts';
import { type Agendamento, agendamentos } from './records/agendamentos.ts';

interface Removal {
  /** Also the later ones of its series that are still to be paid. */
  withLater: boolean;
  /** Otherwise an appointment's comanda lives on without it. */
  withComanda: boolean;
  withSale: boolean;
}

export function removeAppointments(
  call: LoggedInCall,
  first: Agendamento,
  { withLater, withComanda, withSale }: Removal,
): void {
  const { company } = call;
  // An earlier try has done so already.
  if (first.avulso && !withComanda) throw new Refusal(404, 'NAO_ENCONTRADO', 'Este agendamento já foi excluído.');

  const unpaid = (withLater ? laterOnes(company, first) : []).filter(({ venda_id }) => !venda_id);
  for (const one of [first, ...unpaid]) {
    if (withSale) cancelComandaSale(call, one);
    const agendamento = company.get(agendamentos, one.id);
    if (!withComanda && isComandaWorthKeeping(company, agendamento)) keepComanda(company, agendamento);
    else {
      removeComandaLines(company, agendamento);
      company.remove(agendamentos, agendamento.id);
    }
  }
}

function laterOnes(company: Records, { serie_recorrencia_id, recorrencia_indice }: Agendamento): Agendamento[] {
  if (!serie_recorrencia_id) return [];
  return company.list(agendamentos, {
    where: { serie_recorrencia_id, recorrencia_indice: { from: (recorrencia_indice ?? 0) + 1 } },
  });
}

/** The service alone, put there beforehand, is nothing that a customer who didn't come would pay for. */
function isComandaWorthKeeping(company: Records, agendamento: Agendamento): boolean {
  const { venda_id, status, servico_id } = agendamento;
  const cameToNothing = status === 'cancelado' || status === 'nao_compareceu';
  return (
    venda_id !== null ||
    linesOf(company, agendamento).some(({ referencia_id }) => !cameToNothing || referencia_id !== servico_id)
  );
}

/** As one that was opened without an appointment. */
function keepComanda(company: Records, { id, venda_id, valor }: Agendamento): void {
  company.update(agendamentos, id, {
    avulso: true,
    status: venda_id ? 'concluido' : 'confirmado',
    valor: venda_id ? valor : null,
    ...{ servico_id: null, servico_nome: null },
    ...{ serie_recorrencia_id: null, recorrencia_tipo: null, recorrencia_indice: null },
  });
}
