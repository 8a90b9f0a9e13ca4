import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { demoId } from '../../demo/demo-id.ts';
import type { Records } from '../../frame/records.ts';
import type { LoggedInCall } from '../../frame/resource.ts';
import { demoProduto } from '../../products/demo/shelves.ts';
import { produtos } from '../../products/records/produtos.ts';
import { demoCustomer, moveCash, timeOf } from '../../sales/demo/demo-sale.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { type Estadia, estadias, itensEstadia } from '../records/estadias.ts';
import { quartos } from '../records/quartos.ts';
import { type Reserva, reservas } from '../records/reservas.ts';
import { reserve } from '../reservations.ts';
import { billStay } from '../stay-billing.ts';
import { openStay } from '../stay-opening.ts';
import { stayAccount } from '../stay-reader.ts';

const rooms: [numero: string, nome: string | null, capacidade: number][] = [
  ['1', null, 2],
  ['2', null, 2],
  ['3', null, 3],
  ['4', null, 3],
  ['5', 'Suíte Jardim', 2],
  ['6', 'Suíte Varanda', 2],
  ['7', 'Família', 5],
  ['8', 'Chalé', 4],
];

export function fillQuartos({ company }: DemoCompany): void {
  for (const [numero, nome, capacidade] of rooms) {
    company.insert(quartos, { id: demoQuarto(company, numero), numero, nome, capacidade, ativo: true });
  }
}

/** Guests who are here, one who has left, and the next three weeks. */
export function fillHospedes({ store, companyId }: DemoCompany): void {
  const at = (daysAgo: number, hour: number) => demoCall(store, companyId, demoOwner, timeOf(daysAgo, hour));

  const past = checkIn(at(6, 14), '5', 'Débora Salles', -6, -4, 520);
  moveCash(at(4, 8), 'abertura', 150);
  consume(at(4, 9), past, { 'Água Mineral 500 ml': 2, 'Cerveja Artesanal 500 ml': 2 });
  checkOut(at(4, 11), past, 'cartao_credito');
  moveCash(at(4, 20), 'fechamento', 150);

  consume(at(1, 20), checkIn(at(2, 14), '2', 'Amanda Torres', -2, 1, 690, 200), { 'Refrigerante Lata 350 ml': 2 });
  consume(at(0, 1), checkIn(at(1, 15), '7', 'João Batista Vidal', -1, 3, 1480), { 'Água Mineral 500 ml': 5 });
  openStay(at(25, 10), {
    tipo: 'mensal',
    quarto_id: demoQuarto(at(0, 0).company, '8'),
    cliente_id: demoCustomer(at(0, 0), 'Caio Fontana'),
    checkin_previsto: `${dayFromNow(-25)}T14:00:00`,
    checkout_previsto: null,
    observacoes: 'Fica até a obra da casa terminar.',
    valor_centavos: 240_000,
    sinal_centavos: 0,
  });

  const coming: [quarto: string, customer: string, from: number, to: number, valor: number, sinal?: number][] = [
    ['2', 'Eduardo Pires', 1, 4, 660],
    ['1', 'Flávia Ramos', 2, 5, 600, 150],
    ['5', 'Íris Camargo', 3, 8, 1500, 500],
    ['3', 'Amanda Torres', 6, 9, 780],
    ['6', 'Débora Salles', 9, 11, 640],
    ['7', 'Eduardo Pires', 12, 16, 1480, 400],
    ['1', 'João Batista Vidal', 15, 20, 1000],
  ];
  for (const [quarto, customer, from, to, valor, sinal] of coming) {
    book(at(3, 10), quarto, customer, from, to, valor, sinal);
  }
  const { id } = book(at(5, 10), '4', 'Flávia Ramos', 4, 6, 480);
  const { company, now } = at(2, 9);
  company.update(reservas, id, { status: 'cancelada', cancelada_em: now });
}

function book(
  call: LoggedInCall,
  quarto: string,
  customer: string,
  from: number,
  to: number,
  valor: number,
  sinal = 0,
): Reserva {
  return reserve(call, {
    quarto_id: demoQuarto(call.company, quarto),
    cliente_id: demoCustomer(call, customer),
    data_entrada: `${dayFromNow(from)}T14:00:00`,
    data_saida: `${dayFromNow(to)}T12:00:00`,
    valor_centavos: valor * 100,
    sinal_centavos: sinal * 100,
  });
}

function checkIn(
  call: LoggedInCall,
  ...booking: Parameters<typeof book> extends [unknown, ...infer Rest] ? Rest : never
) {
  const reserva = book(call, ...booking);
  call.company.update(reservas, reserva.id, { status: 'concluida' });
  return openStay(call, {
    ...reserva,
    tipo: 'periodo',
    checkin_previsto: reserva.data_entrada,
    checkout_previsto: reserva.data_saida,
  });
}

function consume({ company }: LoggedInCall, { id }: Estadia, quantities: Record<string, number>): void {
  for (const [nome, quantidade] of Object.entries(quantities)) {
    const { id: produto_id, preco } = company.get(produtos, demoProduto(company, nome));
    const line = { estadia_id: id, produto_id, descricao: nome, valor_unitario_centavos: Math.round(preco * 100) };
    company.insert(itensEstadia, { ...line, quantidade, venda_id: null });
  }
}

function checkOut(call: LoggedInCall, estadia: Estadia, metodo: string): void {
  const { openCentavos } = stayAccount(call, estadia);
  const payment = { metodo, valor_centavos: openCentavos, recebido_centavos: openCentavos };
  const { id: venda_id } = billStay(call, estadia, payment);
  call.company.update(estadias, estadia.id, { status: 'fechada', venda_id, data_fechamento: call.now });
}

function demoQuarto({ companyId }: Records, numero: string): string {
  return demoId('quarto', `${companyId} ${numero}`);
}

function dayFromNow(days: number): string {
  return addDays(todaySaoPaulo(), days);
}
