/*
 * Turns billed appointments and their sales into groups by name for services, products and
 * payments. Each line of a sale becomes a pair of a name and an entry, and grouped adds up the
 * pairs that share a name. Sales come from a map by venda_id that may still lack some; those
 * appointments count among the services but not among products or payments. Amounts are added in
 * centavos.
 */
import { isOfTheSaleItself } from '../../data/caixa/sale-money.ts';
import { toCentavos } from '../../data/money.ts';
import { isUndone, saleStanding } from '../../sales/details/sale-standing.ts';
import type { VendaDetalhe } from '../../sales/venda-record.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { appointmentCentavos } from './day-comandas.ts';

/** What was sold, or paid, under one name. */
export interface SalesGroup {
  nome: string;
  totalCentavos: number;
  /** Services, units of a product, or payments. */
  quantidade: number;
  /**
   * What the totals were added up from, in the order in which it came in.
   */
  entries: SalesEntry[];
}

export interface SalesEntry {
  /**
   * The appointment that the line came from. A sale with three lines gives three entries with the
   * same one.
   */
  agendamento: Agendamento;
  valorCentavos: number;
  quantidade: number;
}

export interface DaySales {
  servicos: SalesGroup[];
  produtos: SalesGroup[];
  pagamentos: SalesGroup[];
}

/** Without those whose sale was refunded or cancelled, as the cash closing has it. */
export function standingSales(
  concluded: readonly Agendamento[],
  sales: ReadonlyMap<string, VendaDetalhe>,
): Agendamento[] {
  // An appointment without a sale in the map is judged by an empty list of payments.
  return concluded.filter(({ venda_id }) => !isUndone(saleStanding(sales.get(venda_id ?? '')?.pagamentos ?? [])));
}

/**
 * A line before grouping. The name is the key, so lines of equal name end up in one group.
 */
type Sold = readonly [nome: string, entry: SalesEntry];

/**
 * Adds up the billed appointments. Of a sale that has been read every line counts; until then its appointment stands for
 * it among the services.
 */
export function daySales(
  concluded: readonly Agendamento[],
  sales: ReadonlyMap<string, VendaDetalhe>,
  methodName: (code: string) => string,
): DaySales {
  const withSale = concluded.map((agendamento) => ({ agendamento, sale: sales.get(agendamento.venda_id ?? '') }));
  // Skips appointments whose sale is not in the map, unlike the services below.
  const ofSales = (soldIn: (sale: VendaDetalhe, agendamento: Agendamento) => Sold[]) =>
    grouped(withSale.flatMap(({ agendamento, sale }) => (sale ? soldIn(sale, agendamento) : [])));

  return {
    servicos: grouped(
      withSale.flatMap(({ agendamento, sale }) => (sale ? servicesOf(sale, agendamento) : [ownService(agendamento)])),
    ),
    produtos: ofSales(productsOf),
    pagamentos: ofSales((sale, agendamento) => paymentsOf(sale, agendamento, methodName)),
  };
}

function ownService(agendamento: Agendamento): Sold {
  return [
    agendamento.servico.id === null ? 'Sem serviço' : agendamento.servico.nome,
    { agendamento, valorCentavos: appointmentCentavos(agendamento), quantidade: 1 },
  ];
}

/**
 * A line with a service counts as a service even if it names a product too; productsOf leaves it
 * out, so it is not counted twice.
 */
function servicesOf({ itens }: VendaDetalhe, agendamento: Agendamento): Sold[] {
  return itens
    .filter(({ servicoId }) => servicoId)
    .map(({ descricao, valorTotal }) => [
      descricao || 'Sem serviço',
      { agendamento, valorCentavos: toCentavos(valorTotal), quantidade: 1 },
    ]);
}

/**
 * A missing or zero quantity counts as one unit, and a fraction is rounded: 2.4 becomes 2. The
 * amount is the line's total and is not affected.
 */
function productsOf({ itens }: VendaDetalhe, agendamento: Agendamento): Sold[] {
  return itens
    .filter(({ servicoId, produtoId }) => produtoId && !servicoId)
    .map(({ produto, descricao, valorTotal, quantidade }) => [
      produto?.nome || descricao || 'Sem produto',
      { agendamento, valorCentavos: toCentavos(valorTotal), quantidade: Math.round(quantidade || 1) },
    ]);
}

/** Without what was paid later on its debt. */
function paymentsOf(
  { pagamentos }: VendaDetalhe,
  agendamento: Agendamento,
  methodName: (code: string) => string,
): Sold[] {
  const own = pagamentos.filter(isOfTheSaleItself);
  // A sale without a payment of its own still appears, with the appointment's amount, instead of
  // dropping out of the payments.
  if (own.length === 0) {
    return [['Sem pagamento', { agendamento, valorCentavos: appointmentCentavos(agendamento), quantidade: 1 }]];
  }
  return own.map(({ metodo, valor }) => [
    methodName(metodo) || 'desconhecido',
    { agendamento, valorCentavos: toCentavos(valor), quantidade: 1 },
  ]);
}

/** Largest total first. */
function grouped(sold: readonly Sold[]): SalesGroup[] {
  // 5000 and 3000 centavos under the same name make one group of 8000 with a quantidade of 2, if
  // each entry counts 1.
  const groups = new Map<string, SalesGroup>();
  for (const [nome, entry] of sold) {
    const group = groups.get(nome) ?? { nome, totalCentavos: 0, quantidade: 0, entries: [] };
    groups.set(nome, group);
    group.totalCentavos += entry.valorCentavos;
    group.quantidade += entry.quantidade;
    group.entries.push(entry);
  }
  // Groups of equal total keep the order in which their names first came up.
  return [...groups.values()].sort((one, other) => other.totalCentavos - one.totalCentavos);
}

export function totalCentavos(groups: readonly SalesGroup[]): number {
  return groups.reduce((sum, group) => sum + group.totalCentavos, 0);
}
