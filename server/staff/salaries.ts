import { roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import { adjustmentCentavos } from '../../src/renderer/payables/conta-pagar-record.ts';
import type { ParcelaSalario } from '../../src/renderer/staff/colaborador-record.ts';
import type { StoredRecord } from '../frame/record-kind.ts';
import type { Records } from '../frame/records.ts';
import { dayInBrazil } from '../frame/sao-paulo-time.ts';
import { contasPagar } from '../payables/records/contas-pagar.ts';
import type { Colaborador } from './records/colaboradores.ts';
import { parcelasSalario } from './records/parcelas-salario.ts';
import { type SalarioPago, salariosPagos } from './records/salarios-pagos.ts';

type ReceivedSalary = Pick<SalarioPago, 'id' | 'valor_centavos' | 'vencimento' | 'data_pagamento' | 'observacoes'>;

type StoredInstalment = ParcelaSalario & Pick<StoredRecord, 'criado_em'>;

export interface PendingSalary {
  id: string;
  /** yyyy-mm-dd */
  vencimento: string;
  valor_centavos: number;
}

/** Each instalment's due days that no salary has been paid for: all that have passed since it was set up, else the next one. */
export function pendingSalaries(company: Records, member: Colaborador, today: string): PendingSalary[] {
  const open = company
    .list(parcelasSalario, { where: { colaborador_id: member.id } })
    .flatMap((instalment) => {
      const valor_centavos = amountOf(member, instalment);
      const days = valor_centavos > 0 ? dueDays(member, instalment, today) : [];
      return days.map((vencimento) => ({
        id: `${instalment.id}-${vencimento}`,
        parcela_id: instalment.id,
        semana_no_mes: instalment.semana_no_mes ?? 0,
        vencimento,
        valor_centavos,
      }));
    })
    .sort((one, other) => one.vencimento.localeCompare(other.vencimento) || one.semana_no_mes - other.semana_no_mes)
    // A fifth week that the month lacks would be the fourth once more.
    .filter(({ semana_no_mes, vencimento }, place, all) => !semana_no_mes || all[place - 1]?.vencimento !== vencimento);

  // Who is paid late may get a salary that bears the next pay day's date: it is that of the oldest open one.
  const monthOf = (day: string) => day.slice(0, 'yyyy-mm'.length);
  const isDaily = member.pagamento_periodicidade === 'diario';
  const paidDays = receivedSalaries(company, member).map(({ vencimento }) => vencimento);
  for (const paid of paidDays.sort()) {
    const covered = open.findIndex(({ vencimento }) =>
      isDaily ? vencimento === paid : monthOf(vencimento) <= monthOf(paid),
    );
    if (covered >= 0) open.splice(covered, 1);
  }
  const isFirst = ({ parcela_id }: (typeof open)[number], place: number) =>
    open.findIndex((other) => other.parcela_id === parcela_id) === place;
  return open.filter((salary, place) => salary.vencimento <= today || isFirst(salary, place));
}

/** What the member was paid, also by the bills that the business has settled, without the advances that came off. */
export function receivedSalaries(company: Records, { id: colaborador_id }: Colaborador): ReceivedSalary[] {
  const bills = company.list(contasPagar, {
    where: { colaborador_id, tipo_conta: 'salario_colaborador', status: 'pago' },
  });
  return [
    ...company.list(salariosPagos, { where: { colaborador_id } }),
    ...bills.map((bill) => ({
      id: bill.id,
      valor_centavos: toCentavos(bill.valor) + adjustmentCentavos(bill),
      vencimento: bill.vencimento,
      data_pagamento: bill.data_pagamento && dayInBrazil(bill.data_pagamento),
      observacoes: bill.observacoes,
    })),
  ];
}

function amountOf({ salario }: Colaborador, { valor_centavos, percentual }: ParcelaSalario): number {
  return valor_centavos ?? roundCentavos((toCentavos(salario) * (percentual ?? 0)) / 100);
}

/** From the day on which the instalment was set up to the next month. Who is paid by the day is paid today. */
function dueDays(member: Colaborador, instalment: StoredInstalment, today: string): string[] {
  if (member.pagamento_periodicidade === 'diario') return [today];
  const since = dayInBrazil(instalment.criado_em);
  const [year = 0, month = 0] = today.split('-').map(Number);
  const [firstYear = 0, firstMonth = 0] = since.split('-').map(Number);
  const monthsBefore = Math.max(0, (year - firstYear) * 12 + month - firstMonth);
  const places = Array.from({ length: monthsBefore + 2 }, (_, place) => month - 1 - monthsBefore + place);
  return places.flatMap((place) => {
    const day = dayInMonth(instalment, year, place);
    const due = day ? new Date(Date.UTC(year, place, day)).toISOString().slice(0, 10) : '';
    return due >= since ? [due] : [];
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
