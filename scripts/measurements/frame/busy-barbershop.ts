import { join } from 'node:path';
import { demoCall } from '../../../server/demo/demo-call.ts';
import { demoId } from '../../../server/demo/demo-id.ts';
import { fillWithDemonstration } from '../../../server/demo/demonstration.ts';
import { barbearia } from '../../../server/demo/empresas.ts';
import type { Records } from '../../../server/frame/records.ts';
import { Store } from '../../../server/frame/store.ts';
import { demoServico } from '../../../server/products/demo/barbearia.ts';
import { moveCash } from '../../../server/sales/demo/demo-sale.ts';
import { billComanda } from '../../../server/scheduling/comanda-billing.ts';
import { agendamentos, newAgendamento } from '../../../server/scheduling/records/agendamentos.ts';
import { itensAgendamento } from '../../../server/scheduling/records/itens-agendamento.ts';
import { servicosColaborador } from '../../../server/scheduling/records/servicos-colaborador.ts';
import { demoOwner } from '../../../server/shell/demo/usuarios.ts';
import { employ } from '../../../server/staff/demo/colaboradores.ts';
import { colaboradores, newColaborador } from '../../../server/staff/records/colaboradores.ts';
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { minutesToHhmm } from '../../../src/renderer/data/time-of-day.ts';
import { addMonths, monthOf } from '../../../src/renderer/shell/ui/fields/calendar-days.ts';
import { scratchFolder } from './clean-up.ts';
import type { LargeShop } from './large-shop.ts';
import { serveCompany } from './serve-company.ts';

export const MEMBERS = 12;
const APPOINTMENTS = 1500;
export const SALES_TODAY = 100;
const SERVICE = 'Corte Masculino';
const PRICE = 45;

/** A server whose owner works in the demonstration's barbershop, grown to 12 members with 1,500 appointments a month. */
export async function startBusyBarbershop(): Promise<LargeShop> {
  console.log('Preparando uma barbearia com 12 colaboradores e 1.500 agendamentos no mês...');
  const dataFolder = join(scratchFolder(), 'dados');
  const store = new Store(dataFolder, {});
  store.transaction(() => {
    fillWithDemonstration(store, { largeShop: false });
    fillWithAppointments(store);
  });
  store.close();

  return serveCompany(barbearia, dataFolder);
}

function fillWithAppointments(store: Store): void {
  const call = demoCall(store, barbearia, demoOwner, new Date());
  const { company } = call;
  const staff = [...new Set(company.list(servicosColaborador).map(({ colaborador_id }) => colaborador_id))];
  while (staff.length < MEMBERS) staff.push(hire(store, company, staff.length));

  moveCash(call, 'abertura', 100);
  const today = todaySaoPaulo();
  for (let sale = 0; sale < SALES_TODAY; sale++) {
    const agendamento = book(company, staff, today, sale);
    const line = { tipo_item: 'servico', quantidade: 1, valor_unitario: PRICE, ordem: 1 } as const;
    const { id: agendamento_id, servico_id: referencia_id, colaborador_id } = agendamento;
    company.insert(itensAgendamento, {
      ...line,
      agendamento_id,
      referencia_id,
      colaborador_id,
      descricao_snapshot: SERVICE,
    });
    billComanda(call, agendamento, [{ metodo: 'pix', valor_centavos: PRICE * 100 }]);
  }

  const first = monthOf(today);
  const days = new Date(`${addDays(addMonths(first, 1), -1)}T12:00Z`).getUTCDate();
  const otherDays = Array.from({ length: days }, (_, index) => addDays(first, index)).filter((day) => day !== today);
  for (let left = APPOINTMENTS - SALES_TODAY; left > 0; left--) {
    book(company, staff, otherDays[left % otherDays.length] ?? first, Math.floor(left / otherDays.length));
  }
}

function hire(store: Store, company: Records, place: number): string {
  const id = demoId('colaborador', `barbeiro ${place}`);
  const login = { nome_usuario: `barbeiro${place}`, email: `barbeiro${place}@exemplo.com.br` };
  store.everything.insert(
    colaboradores,
    newColaborador({ id, usuario_id: demoOwner, nome: `Barbeiro ${place}`, ...login }),
  );
  employ(company, id, () => false);
  company.insert(servicosColaborador, { colaborador_id: id, servico_id: demoServico(company, SERVICE) });
  return id;
}

/** The members in turn, each one's day from 9:00 on. */
function book(company: Records, staff: readonly string[], data_agendamento: string, place: number) {
  const start = 9 * 60 + Math.floor(place / staff.length) * 60;
  return company.insert(
    agendamentos,
    newAgendamento({
      cliente_nome: `Cliente ${place}`,
      servico_id: demoServico(company, SERVICE),
      colaborador_id: staff[place % staff.length],
      data_agendamento,
      hora_agendamento_inicio: minutesToHhmm(start),
      hora_agendamento_fim: minutesToHhmm(start + 30),
      status: 'confirmado',
      valor: PRICE,
    }),
  );
}
