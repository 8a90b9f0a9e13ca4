/*
 * Fills a demonstration repair shop with quotes, service orders, a few sales and a board of jobs.
 * fillOrcamentos walks through repairs: it writes each quote in the past, turns some into service
 * orders and bills those that name a payment method. fillPedidos adds a column to the board and
 * walks through jobs, tying some to quotes found by customer and status. It therefore has to run
 * after fillOrcamentos, or those jobs are left without their quotes.
 */
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { OrdemServicoPrioridade, OrdemServicoStatus } from '../../../src/renderer/quotes/ordem-servico-record.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { demoProduto } from '../../products/demo/shelves.ts';
import { produtos } from '../../products/records/produtos.ts';
import { demoCustomer, moveCash, timeOf } from '../../sales/demo/demo-sale.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { lauro, marta } from '../../staff/demo/technicians.ts';
import { createPedido } from '../pedido-form.ts';
import { createStatus, orderStatuses, pedidoStatuses, statusOfCode } from '../pedido-status.ts';
import { convertQuote } from '../quote-conversion.ts';
import { type Orcamento, orcamentos } from '../records/orcamentos.ts';
import { changeServiceOrder } from '../service-order-form.ts';
import { billLines, type DemoQuote, quoteByName } from './demo-quote.ts';

const phone = {
  aparelho_modelo: 'Aurora 8, 128 GB, azul',
  aparelho_senha: '2580',
  aparelho_checklist: [
    { item: 'Tela', estado: 'Trincada' },
    { item: 'Câmera', estado: 'Funciona' },
    { item: 'Botões', estado: 'Funcionam' },
  ],
};
const notebook = {
  aparelho_modelo: 'Notebook Cravo 14',
  aparelho_senha: 'jabuticaba',
  aparelho_checklist: [{ item: 'Carregamento', estado: 'Só na tomada' }],
};
/**
 * The keys of these baskets must be the exact names of products or services in the demonstration,
 * or quoteByName throws.
 */
const newScreen = { 'Tela Aurora 8': 1, 'Troca de tela': 1 };
const newBattery = { 'Bateria Aurora 8': 1, 'Troca de bateria': 1 };
const newConnector = { 'Conector de Carga': 1, Diagnóstico: 1 };
const cleaning = { 'Limpeza após contato com líquido': 1 };
const diagnosis = { Diagnóstico: 1 };
const moreMemory = { 'Memória de 8 GB': 1, 'Formatação de notebook': 1 };

/** Quotes and service orders in every status. */
export function fillOrcamentos({ company, store, companyId }: DemoCompany): void {
  // A call in the owner's name, dated so many days back at the given hour.
  const at = (daysAgo: number, hour = 10) => demoCall(store, companyId, demoOwner, timeOf(daysAgo, hour));
  const prazo_entrega = addDays(todaySaoPaulo(), 2);

  // The till opens at 9 and closes at 18 on the day five days ago, around the sales made at 11 and
  // 15. Moving one of these hours can put a sale outside the opening.
  moveCash(at(5, 9), 'abertura', 100);
  for (const { daysAgo, steps, metodo, prioridade = 'media', ...form } of repairs) {
    const call = at(daysAgo);
    // form still holds the customer, the basket, the device and any status, which quoteByName
    // sorts out.
    const quote = quoteByName(call, form);
    // Only a missing steps means that no order is made. An empty array passes this test, so its
    // quote becomes a service order that stays in its first status.
    if (!steps) {
      // The quote's id goes along, so the sale names the quote it came from.
      if (metodo) billLines(at(5, 11), quote, metodo, quote.id);
      continue;
    }
    const order = convertQuote(call.company, quote, { colaborador_id: marta, prazo_entrega });
    changeServiceOrder(company, order.id, { prioridade });
    // Applied one after the other: 'andamento' and 'concluida' are two changes to the order, not
    // one.
    for (const status of steps) changeServiceOrder(company, order.id, { status });
    // A sale made from an order is tied the other way round: the order keeps the sale's id, and
    // billLines gets no quote.
    if (metodo) changeServiceOrder(company, order.id, { venda_id: billLines(at(5, 15), order, metodo) });
  }
  moveCash(at(5, 18), 'fechamento', 100);
  // More than when the last quote was written.
  company.update(produtos, demoProduto(company, 'Tela Aurora 8'), { custo: 204 });
}

/**
 * What quoteByName needs, plus what happens to the quote afterwards.
 */
interface Repair extends DemoQuote {
  /**
   * Entries with a metodo must be more than five days old, since their sales are dated five days
   * back.
   */
  daysAgo: number;
  /** Of the service order that was made of the quote. */
  steps?: OrdemServicoStatus[];
  /**
   * Reaches only the service order, as 'media' if left out; without steps it has no effect.
   */
  prioridade?: OrdemServicoPrioridade;
  /** How it was paid. */
  metodo?: string;
}

/**
 * Runs from the oldest to the newest. An entry has either a status, written straight onto its
 * quote, or steps, which make a service order, or neither. Caio Fontana's screen, for example, is
 * quoted seven days ago, converted, moved through 'andamento' to 'concluida' and then paid by pix.
 */
const repairs: Repair[] = [
  { daysAgo: 60, customer: 'Eduardo Pires', basket: newBattery, status: 'vendido' },
  { daysAgo: 58, customer: 'Eduardo Pires', basket: diagnosis, status: 'convertido' },
  { daysAgo: 35, ...notebook, customer: 'Íris Camargo', basket: moreMemory, status: 'expirado' },
  { daysAgo: 14, ...phone, customer: 'Flávia Ramos', basket: newScreen, status: 'rejeitado' },
  { daysAgo: 9, customer: 'João Batista Vidal', basket: cleaning, status: 'cancelado' },
  {
    daysAgo: 7,
    ...phone,
    customer: 'Caio Fontana',
    basket: newScreen,
    steps: ['andamento', 'concluida'],
    metodo: 'pix',
  },
  { daysAgo: 6, ...notebook, customer: 'Íris Camargo', basket: diagnosis, steps: ['cancelada'] },
  { daysAgo: 6, ...phone, customer: 'Amanda Torres', basket: newBattery, metodo: 'cartao_debito' },
  { daysAgo: 5, ...phone, customer: 'Flávia Ramos', basket: newBattery, steps: ['andamento', 'concluida'] },
  {
    daysAgo: 4,
    ...notebook,
    customer: 'Eduardo Pires',
    basket: moreMemory,
    steps: ['andamento', 'pausada'],
    prioridade: 'baixa',
  },
  { daysAgo: 4, ...phone, customer: 'João Batista Vidal', basket: newBattery, status: 'aprovado' },
  {
    daysAgo: 3,
    ...phone,
    customer: 'Débora Salles',
    basket: newConnector,
    steps: ['andamento'],
    prioridade: 'urgente',
  },
  { daysAgo: 3, ...notebook, customer: 'Amanda Torres', basket: diagnosis, status: 'rascunho' },
  { daysAgo: 2, ...phone, customer: 'Amanda Torres', basket: cleaning, steps: [], prioridade: 'alta' },
  {
    daysAgo: 2,
    ...notebook,
    customer: 'Caio Fontana',
    basket: moreMemory,
    status: 'entregue',
    colaborador_ids: [lauro],
  },
  { daysAgo: 1, ...phone, customer: 'Débora Salles', basket: newScreen, colaborador_ids: [lauro, marta] },
];

/** A job in every column, among them one of the shop's own. */
export function fillPedidos({ company, store, companyId }: DemoCompany): void {
  const waiting = createStatus(company, { descricao: 'Aguardando peça', cor_hexa: '#0891b2' });
  const columns = pedidoStatuses(company).filter(({ id }) => id !== waiting.id);
  // Puts the new column right before 'producao'. If that one stood fourth, the new one gets ordem
  // 4 and 'producao' 5. Without a 'producao' column the new one would be missing from the order.
  const ids = columns.flatMap(({ id, codigo }) => (codigo === 'producao' ? [waiting.id, id] : [id]));
  orderStatuses(
    company,
    ids.map((status_id, index) => ({ status_id, ordem: index + 1 })),
  );

  for (const { column, customer, daysAgo, descricao, quoteStatus } of jobs) {
    const call = demoCall(store, companyId, demoOwner, timeOf(daysAgo, 9));
    const cliente_id = demoCustomer(call, customer);
    // Takes the first quote of this customer in this status; a job without a quoteStatus looks for
    // none.
    const quote = quoteStatus && company.first(orcamentos, { where: { cliente_id, status: quoteStatus } });
    // The due date is six days after the job came in, so one from six days ago is due today. Odd
    // days came by Whatsapp, even ones by recommendation.
    const pedido = createPedido(call.company, {
      cliente_id,
      descricao,
      status_id: column === 'waiting' ? waiting.id : statusOfCode(company, column).id,
      colaborador_id: marta,
      orcamento_id: quote ? quote.id : null,
      origem: daysAgo % 2 ? 'Whatsapp' : 'Indicação',
      data_prevista: addDays(todaySaoPaulo(), 6 - daysAgo),
    });
    // The link is kept on both sides: the job already has orcamento_id, and the quote gets
    // pedido_id once the job's id is known.
    if (quote) company.update(orcamentos, quote.id, { pedido_id: pedido.id });
  }
}

interface Job {
  /**
   * 'waiting' is no status code; it points to the column that fillPedidos creates. The others are
   * looked up by statusOfCode.
   */
  column: 'waiting' | Parameters<typeof statusOfCode>[1];
  customer: string;
  daysAgo: number;
  descricao: string;
  /** Of the quote that was written for it. */
  quoteStatus?: Orcamento['status'];
}

/**
 * Customer and quoteStatus together must fit a quote made from repairs. João Batista Vidal with
 * 'aprovado', for example, finds his battery quote of four days ago.
 */
const jobs: Job[] = [
  { column: 'novo', customer: 'Eduardo Pires', daysAgo: 0, descricao: 'Tablet não liga depois de uma queda' },
  { column: 'novo', customer: 'Flávia Ramos', daysAgo: 1, descricao: 'Trocar a película e limpar os alto-falantes' },
  {
    column: 'orcamento',
    customer: 'Débora Salles',
    daysAgo: 1,
    descricao: 'Tela trincada, toque falha no canto',
    quoteStatus: 'emitido',
  },
  {
    column: 'orcamento',
    customer: 'Escola Pequeno Jardim Ltda',
    daysAgo: 2,
    descricao: 'Revisar os seis notebooks da secretaria',
  },
  {
    column: 'aprovado',
    customer: 'Caio Fontana',
    daysAgo: 2,
    descricao: 'Notebook lento: memória e formatação',
    quoteStatus: 'entregue',
  },
  {
    column: 'waiting',
    customer: 'João Batista Vidal',
    daysAgo: 4,
    descricao: 'Bateria encomendada',
    quoteStatus: 'aprovado',
  },
  {
    column: 'producao',
    customer: 'Débora Salles',
    daysAgo: 3,
    descricao: 'Conector de carga solto',
    quoteStatus: 'convertido_os',
  },
  {
    column: 'finalizado',
    customer: 'Amanda Torres',
    daysAgo: 6,
    descricao: 'Bateria trocada',
    quoteStatus: 'finalizado',
  },
  { column: 'cancelado', customer: 'Íris Camargo', daysAgo: 5, descricao: 'Conserto sem peça de reposição' },
];
