import { roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import type { ParcelaSalario } from '../../src/renderer/staff/colaborador-record.ts';
import type { Records } from '../frame/records.ts';
import { dayInBrazil } from '../frame/sao-paulo-time.ts';
import { contasPagar } from '../payables/records/contas-pagar.ts';
import type { Colaborador } from './records/colaboradores.ts';
import { parcelasSalario } from './records/parcelas-salario.ts';
import { type SalarioPago, salariosPagos } from './records/salarios-pagos.ts';

type ReceivedSalary = Pick<SalarioPago, 'id' | 'valor_centavos' | 'vencimento' | 'data_pagamento' | 'observacoes'>;

export interface PendingSalary {
  id: string;
  /** yyyy-mm-dd */
  vencimento: string;
  valor_centavos: number;
}

/** Each instalment's next due day that no salary has been paid for, from this month on. */
export function pendingSalaries(company: Records, member: Colaborador, today: string): PendingSalary[] {
  const open = company
    .list(parcelasSalario, { where: { colaborador_id: member.id } })
    .flatMap((instalment) => {
      const valor_centavos = amountOf(member, instalment);
      const days = valor_centavos > 0 ? dueDays(member, instalment, today) : [];
      return days.map((vencimento) => ({ id: instalment.id, vencimento, valor_centavos }));
    })
    .sort((one, other) => one.vencimento.localeCompare(other.vencimento));

  // A salary may be paid on another day than it was due: it is that of its month.
  const period = member.pagamento_periodicidade === 'diario' ? 'yyyy-mm-dd'.length : 'yyyy-mm'.length;
  for (const { vencimento: paid } of receivedSalaries(company, member)) {
    const covered = open.findIndex(({ vencimento }) => vencimento.slice(0, period) === paid.slice(0, period));
    if (covered >= 0) open.splice(covered, 1);
  }
  return open.filter(({ id }, place) => open.findIndex((other) => other.id === id) === place);
}

/** What the member was paid, also by the bills that the business has settled. */
export function receivedSalaries(company: Records, { id: colaborador_id }: Colaborador): ReceivedSalary[] {
  const bills = company.list(contasPagar, {
    where: { colaborador_id, tipo_conta: 'salario_colaborador', status: 'pago' },
  });
  return [
    ...company.list(salariosPagos, { where: { colaborador_id } }),
    ...bills.map(({ id, valor, vencimento, data_pagamento, observacoes }) => ({
      id,
      valor_centavos: toCentavos(valor),
      vencimento,
      data_pagamento: data_pagamento && dayInBrazil(data_pagamento),
      observacoes,
    })),
  ];
}

function amountOf({ salario }: Colaborador, { valor_centavos, percentual }: ParcelaSalario): number {
  return valor_centavos ?? roundCentavos((toCentavos(salario) * (percentual ?? 0)) / 100);
}

/** Of this month and the next. Who is paid by the day is paid today. */
function dueDays(member: Colaborador, instalment: ParcelaSalario, today: string): string[] {
  if (member.pagamento_periodicidade === 'diario') return [today];
  const [year = 0, month = 0] = today.split('-').map(Number);
  return [month - 1, month].flatMap((place) => {
    const day = dayInMonth(instalment, year, place);
    return day ? [new Date(Date.UTC(year, place, day)).toISOString().slice(0, 10)] : [];
  });
}

/** What a shorter month lacks falls on its last such day. */
function dayInMonth(instalment: ParcelaSalario, year: number, month: number): number | null {
  const { dia_pagamento, semana_no_mes, dia_da_semana } = instalment;
  const lastDay = new Date(Date.UTC(year, month + 1, 0)).getUTCDate();
  if (!semana_no_mes) return dia_pagamento && Math.min(dia_pagamento, lastDay);
  const firstWeekday = new Date(Date.UTC(year, month, 1)).getUTCDay();
  const first = 1 + ((7 + (dia_da_semana ?? 1) - firstWeekday) % 7);
  const weeks = Math.min(semana_no_mes - 1, Math.floor((lastDay - first) / 7));
  return first + 7 * weeks;
}
