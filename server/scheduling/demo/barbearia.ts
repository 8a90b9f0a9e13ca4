/*
 * Fills the agenda of a demo barbershop: settings, who performs which service, an absence, a
 * holiday, and appointments around today. Dates are counted from the current day, so the data
 * stays recent whenever it is made. Appointments come from the tables of rows below, through add.
 * Those to be paid then get their lines and go through the same billing as real comandas, between
 * the opening and the closing of the cash register. Customers, services and products are looked up
 * by name and must exist beforehand.
 */
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { hhmmToMinutes, minutesToHhmm } from '../../../src/renderer/data/time-of-day.ts';
import { clientes } from '../../customers/records/clientes.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { demoId } from '../../demo/demo-id.ts';
import type { Records } from '../../frame/records.ts';
import { demoServico } from '../../products/demo/barbearia.ts';
import { demoProduto } from '../../products/demo/shelves.ts';
import { produtos } from '../../products/records/produtos.ts';
import { servicos } from '../../products/records/servicos.ts';
import { moveCash, sellByName, timeOf } from '../../sales/demo/demo-sale.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { breno, icaro, tais } from '../../staff/demo/barbearia.ts';
import { billComanda, lineCentavos, linesOf } from '../comanda-billing.ts';
import { type Agendamento, agendamentos, newAgendamento } from '../records/agendamentos.ts';
import { configuracoesAgendamento, initialSchedulingSettings } from '../records/configuracoes-agendamento.ts';
import { ausencias, feriados } from '../records/dias-sem-atendimento.ts';
import { itensAgendamento } from '../records/itens-agendamento.ts';
import { servicosColaborador } from '../records/servicos-colaborador.ts';

export function fillConfiguracoesAgenda({ company }: DemoCompany): void {
  company.insert(configuracoesAgendamento, {
    ...initialSchedulingSettings,
    agrupar_por_categoria: true,
    link_agendamento: 'figueira-torta',
    link_ativado: true,
  });
  // One record for each pair of a member and a service. The names must be those of the demo
  // services, as each is resolved to an id.
  for (const [colaborador_id, names] of Object.entries(performed)) {
    for (const nome of names) {
      company.insert(servicosColaborador, { colaborador_id, servico_id: demoServico(company, nome) });
    }
  }

  const none = { horario_inicio: null, horario_termino: null, data_inicio: null, data_termino: null };
  // Tomorrow from 12:00 to 14:00. An absence of this type takes up its hours in the day's
  // availability, where "falta" or "ferias" would close the whole day.
  const lunch = { horario_inicio: '12:00', horario_termino: '14:00' };
  company.insert(ausencias, {
    ...none,
    ...lunch,
    tipo: 'temporaria',
    colaborador_id: breno,
    motivo: 'Dentista',
    data: daysAhead(1),
  });
  // A holiday makes its day unavailable for every member of staff.
  company.insert(feriados, { descricao: 'Aniversário da cidade', data: daysAhead(4) });
}

/** Yesterday and today in every state, and what is booked for the next days. */
export function fillAgenda({ store, companyId, company }: DemoCompany): void {
  // Makes a call as the owner at a past moment. It counts days backwards, whereas add counts them
  // forwards, so at(1, ...) goes with add(company, -1, ...).
  const at = (daysAgo: number, hour: number) => {
    // Nothing may happen in the future: when the demo is made before the hour asked for, the
    // current time is used.
    const time = Math.min(timeOf(daysAgo, hour).getTime(), Date.now());
    return demoCall(store, companyId, demoOwner, new Date(time));
  };
  // A sale on credit from 45 days ago in two instalments, due 15 and 2 days ago, so both dates
  // have passed.
  sellByName(at(45, 15), {
    customer: 'Caio Fontana',
    basket: { Platinado: 1, 'Pomada Modeladora 80 g': 1 },
    methods: ['prazo', 'prazo'],
    dueDays: [daysAhead(-15), daysAhead(-2)],
  });

  // The register is opened before the comandas are billed, because billComanda demands an open one
  // unless everything is paid by online Pix. The closing has to follow the last bill of the day.
  moveCash(at(1, 8.8), 'abertura', 100);
  for (const [row, metodo] of billedYesterday) bill(at(1, 20), add(company, -1, row), metodo);
  moveCash(at(1, 20), 'fechamento', 100);
  // A missed appointment gets no lines and no sale, so it can be added after the closing.
  add(company, -1, [icaro, '16:00', 'Corte Masculino', 'Eduardo Pires', 'nao_compareceu']);

  moveCash(at(0, 8.8), 'abertura', 100);
  for (const [row, metodo] of billedToday) bill(at(0, 10.5), add(company, 0, row), metodo);
  moveCash(at(0, 11), 'fechamento', 100);
  for (const [day, row] of booked) add(company, day, row);

  // Four weekly appointments, today and 7, 14 and 21 days ahead. They share one series id, since
  // demoId gives the same id for the same arguments, and the index tells the later ones from the
  // earlier.
  for (const recorrencia_indice of [0, 1, 2, 3]) {
    const row: Row = [breno, '17:00', 'Corte e Barba', 'João Batista Vidal', 'confirmado'];
    const serie_recorrencia_id = demoId('serie', 'João Batista Vidal');
    add(company, recorrencia_indice * 7, row, {
      serie_recorrencia_id,
      recorrencia_tipo: 'semanal',
      recorrencia_indice,
    });
  }

  // This comanda stays open: it has its service and a product, but is never billed.
  const open = add(company, 0, [tais, '11:00', 'Corte Masculino', 'Débora Salles', 'confirmado']);
  addLines(company, open, ['Refrigerante Lata 350 ml']);
  // A walk-in has neither a member nor a service, so its comanda holds products alone.
  const walkIn = add(company, 0, [null, '10:40', null, 'Flávia Ramos', 'confirmado'], { avulso: true });
  addLines(company, walkIn, ['Óleo para Barba 30 ml', 'Água Mineral 500 ml']);
}

/**
 * The customer and the service are names that add resolves to records. A null service leaves the
 * appointment without a price.
 */
type Row = [
  colaborador_id: string | null,
  start: string,
  service: string | null,
  customer: string,
  status: Agendamento['status'],
];

const everyday = ['Corte Masculino', 'Corte Infantil', 'Barba', 'Sobrancelha', 'Corte e Barba'];

const performed = {
  [icaro]: everyday,
  [breno]: everyday,
  [tais]: ['Corte Masculino', 'Corte Infantil', 'Sobrancelha', 'Platinado'],
};

/**
 * These rows start as "confirmado", and billing makes them "concluido".
 */
const billedYesterday: [Row, metodo: string][] = [
  [[icaro, '10:00', 'Corte e Barba', 'Caio Fontana', 'confirmado'], 'pix'],
  [[tais, '14:00', 'Platinado', 'Amanda Torres', 'confirmado'], 'cartao_credito'],
];

const billedToday: [Row, metodo: string][] = [
  [[icaro, '09:00', 'Corte Masculino', 'Eduardo Pires', 'confirmado'], 'dinheiro'],
  [[breno, '09:30', 'Barba', 'João Batista Vidal', 'confirmado'], 'pix'],
];

/**
 * Rows that add stores as they are, with no lines and no sale, which shows the states an
 * appointment can have without being paid.
 */
const booked: [daysAhead: number, Row][] = [
  [0, [icaro, '10:00', 'Barba', 'Amanda Torres', 'cancelado']],
  [0, [icaro, '14:00', 'Corte e Barba', 'Caio Fontana', 'confirmado']],
  [0, [icaro, '16:30', 'Corte Infantil', 'Flávia Ramos', 'pendente']],
  [0, [breno, '11:00', 'Corte Masculino', 'Íris Camargo', 'nao_compareceu']],
  [0, [breno, '15:00', 'Corte Masculino', 'Eduardo Pires', 'confirmado']],
  [0, [tais, '15:30', 'Platinado', 'Íris Camargo', 'confirmado']],
  [1, [icaro, '10:00', 'Corte e Barba', 'Eduardo Pires', 'confirmado']],
  [1, [breno, '15:00', 'Barba', 'Caio Fontana', 'pendente']],
  [2, [tais, '13:00', 'Platinado', 'Débora Salles', 'confirmado']],
];

/**
 * Stores the record directly, without demandTime, so it is up to the rows to keep a member's
 * appointments apart. "more" is spread last and may replace any field, as the walk-in does with
 * "avulso".
 */
function add(company: Records, day: number, row: Row, more: Partial<Agendamento> = {}): Agendamento {
  const [colaborador_id, start, service, customer, status] = row;
  const cliente = company.get(clientes, demoId('cliente', `${company.companyId} ${customer}`));
  const servico = service ? company.get(servicos, demoServico(company, service)) : undefined;
  // The end follows from the service's estimated length, or an hour without one: the walk-in at
  // 10:40 ends at 11:40.
  const minutes = servico?.tempo_estimado_minutos ?? 60;
  const agendamento = newAgendamento({
    cliente_id: cliente.id,
    cliente_nome: cliente.nome,
    cliente_telefone: cliente.telefone,
    servico_id: servico?.id ?? null,
    servico_nome: service,
    colaborador_id,
    data_agendamento: daysAhead(day),
    hora_agendamento_inicio: start,
    hora_agendamento_fim: minutesToHhmm(hhmmToMinutes(start) + minutes),
    status,
    valor: servico?.preco ?? null,
    ...more,
  });
  return company.insert(agendamentos, agendamento);
}

/** The service of the appointment, then products by their names. */
function addLines(company: Records, agendamento: Agendamento, products: string[] = []): void {
  const { id: agendamento_id, servico_id, colaborador_id } = agendamento;
  const service = servico_id && company.get(servicos, servico_id);
  const sold = products.map((nome) => company.get(produtos, demoProduto(company, nome)));
  // The service is credited to the appointment's member, while products belong to nobody.
  const lines = [
    ...(service ? [{ ...service, tipo_item: 'servico', colaborador_id } as const] : []),
    ...sold.map((produto) => ({ ...produto, tipo_item: 'produto', colaborador_id: null }) as const),
  ];
  // The order starts at 1 with the service. Without a service, the first product takes that place.
  lines.forEach(({ id: referencia_id, nome, preco, tipo_item, colaborador_id }, index) => {
    const line = { referencia_id, descricao_snapshot: nome, quantidade: 1, valor_unitario: preco, ordem: index + 1 };
    company.insert(itensAgendamento, { agendamento_id, tipo_item, colaborador_id, ...line });
  });
}

function bill(call: ReturnType<typeof demoCall>, agendamento: Agendamento, metodo: string): void {
  addLines(call.company, agendamento);
  // The amount is read back from the stored lines with the same arithmetic as in billComanda,
  // which refuses a payment that differs by a centavo.
  const valor_centavos = linesOf(call.company, agendamento).reduce((sum, line) => sum + lineCentavos(line), 0);
  billComanda(call, agendamento, [{ metodo, valor_centavos }]);
}

/**
 * Counts from today in São Paulo, whatever the server's time zone. Negative numbers lie in the
 * past.
 */
function daysAhead(days: number): string {
  return addDays(todaySaoPaulo(), days);
}
