/*
 * Fills a demonstration car workshop with customers' vehicles, quotes and one service order. The
 * vehicle constants are shaped like the fields of a quote: fillOrcamentos spreads them into quotes
 * as they are, while fillVeiculos renames them for the customers' vehicle list.
 */
import { veiculosClientes } from '../../customers/records/clientes-listas.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { addPicture } from '../../products/demo/pictures.ts';
import { demoProduto } from '../../products/demo/shelves.ts';
import { produtos } from '../../products/records/produtos.ts';
import { demoCustomer, timeOf } from '../../sales/demo/demo-sale.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { lauro, marta } from '../../staff/demo/technicians.ts';
import { convertQuote } from '../quote-conversion.ts';
import { changeServiceOrder } from '../service-order-form.ts';
import { type DemoQuote, quoteByName } from './demo-quote.ts';

const sedan = { veiculo_nome: 'Caravela 1.6', veiculo_cor: 'Prata', veiculo_placa: 'BRA2E19', veiculo_km: 84_300 };
const van = { veiculo_nome: 'Furgão Guará', veiculo_cor: 'Branco', veiculo_placa: 'QXT4C71', veiculo_km: 132_900 };
const hatch = { veiculo_nome: 'Tucano 1.0', veiculo_cor: 'Vermelho', veiculo_placa: 'FJD7B08', veiculo_km: 41_750 };

/**
 * The year is kept beside the vehicle, not in it, so spreading a vehicle into a quote brings no
 * year along. A quote that shows one sets veiculo_ano itself, and it should agree with this list.
 */
const vehicles: [customer: string, vehicle: typeof sedan, veiculo_ano: number][] = [
  ['Caio Fontana', sedan, 2018],
  ['Caio Fontana', hatch, 2021],
  ['Escola Pequeno Jardim Ltda', van, 2016],
];

export function fillVeiculos({ company, store, companyId }: DemoCompany): void {
  const call = demoCall(store, companyId, demoOwner, new Date());
  for (const [customer, vehicle, ano] of vehicles) {
    // The vehicle records use the same names without the veiculo_ prefix.
    const { veiculo_nome: nome, veiculo_cor: cor, veiculo_placa: placa, veiculo_km: km } = vehicle;
    company.insert(veiculosClientes, { cliente_id: demoCustomer(call, customer), nome, cor, placa, km, ano });
  }
}

/** Two wait for an answer, the cost of one of them has risen since, and one job is under way. */
export function fillOrcamentos({ company, store, companyId }: DemoCompany): void {
  const at = (daysAgo: number) => demoCall(store, companyId, demoOwner, timeOf(daysAgo, 10));
  // The pictures are stored first because the last quote takes what addPicture answers as its
  // evidencias_fotos.
  const photos = ['#b91c1c', '#475569'].map((colour) => addPicture(company, 'car', colour, 'orcamento_evidencia'));
  for (const [daysAgo, quote] of quotes) quoteByName(at(daysAgo), quote);
  // Quoted three days ago and converted two days ago, so the order is younger than its quote. No
  // status is given here; the conversion follows directly.
  const agreed = quoteByName(at(3), { ...van, customer: 'Escola Pequeno Jardim Ltda', basket: brakes });
  const diagnostico = 'Pastilhas no limite e disco com sulcos.';
  const order = convertQuote(at(2).company, agreed, { colaborador_id: marta, diagnostico });
  changeServiceOrder(company, order.id, { status: 'andamento', prioridade: 'alta' });

  // Written without a status, it stays as createQuote left it. This entry also fills in the fields
  // the others leave out: photos, notes for the customer and internal ones, and payment in three
  // instalments.
  quoteByName(at(1), {
    ...hatch,
    customer: 'Caio Fontana',
    colaborador_ids: [lauro, marta],
    veiculo_ano: 2021,
    evidencias_fotos: photos,
    observacoes: 'Peças com garantia de 90 dias.',
    observacoes_internas: 'Conferir a folga da bomba de água.',
    forma_pagamento_id: '3',
    parcelas: 3,
    basket: { 'Correia Dentada': 1, 'Vela de Ignição': 4, 'Troca de óleo': 1 },
  });
  // Must come after the quote above, which contains this belt; only then is the new cost later
  // than the quote.
  company.update(produtos, demoProduto(company, 'Correia Dentada'), { custo: 64.5 });
}

/**
 * The first is a product and the second a service; quoteByName finds both by name.
 */
const brakes = { 'Pastilha de Freio Dianteira': 1, 'Revisão dos freios': 1 };

/**
 * Past quotes that go no further than their status. The discount of 2500 centavos takes 25 reais
 * off the oil change.
 */
const quotes: [daysAgo: number, DemoQuote][] = [
  [40, { ...sedan, customer: 'Caio Fontana', status: 'expirado', basket: { 'Retífica de cabeçote': 1 } }],
  [12, { customer: 'Flávia Ramos', status: 'rejeitado', basket: { 'Alinhamento e balanceamento': 1 } }],
  [
    4,
    {
      ...sedan,
      customer: 'Caio Fontana',
      status: 'entregue',
      desconto_geral_centavos: 2500,
      basket: { 'Óleo de Motor 5W30 1 L': 4, 'Filtro de Óleo': 1, 'Troca de óleo': 1 },
    },
  ],
];
