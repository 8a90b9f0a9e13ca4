import type { RecebimentoDeDividas, ResumoCaixa, VendaPorFormaPagamento } from '../../sales/caixa-record.ts';
import type { MetadadosPagamento } from '../../sales/venda-record.ts';
import { NO_FEE_PAYMENT_CODES } from '../company/formas-pagamento-record.ts';
import { formatDateTimeSecondsBr } from '../dates.ts';
import { groupById } from '../group-by-id.ts';
import { toCentavos } from '../money.ts';
import { finiteNumber } from '../numbers.ts';
import { isDeleted, parseMetadados } from '../offline/local-rows.ts';
import { latestStatusByPagamento } from '../payment-status.ts';
import { isWithinPeriod } from '../time-order.ts';
import type { CaixaPeriod } from './caixa-period.ts';
import { type CaixaScope, isOwnRow, type MovimentoCaixaRow } from './caixa-scope.ts';

type Row = Readonly<Record<string, unknown>>;

/** What a summary adds up: at least the rows of its period, of the company where the tables know companies. */
export interface CaixaRecords {
  /** Those of the register. */
  movimentos: readonly MovimentoCaixaRow[];
  vendas: readonly Row[];
  pagamentos: readonly Row[];
  statuses: readonly Row[];
  clientes: readonly Row[];
  /** The customers' account movements, and those of their store credit. */
  movimentosCliente: readonly Row[];
  movimentosCredito: readonly Row[];
  formasPagamento: readonly Row[];
}

interface Sale {
  totalCentavos: number;
  /** Without the refunded ones. */
  payments: { metodo: string; valorCentavos: number; taxaCentavos: number }[];
}

/** Adds up what a register's shift took in. Only the sales of `responsavelVendaId` count when there is one. */
export function resumoCaixa(
  records: CaixaRecords,
  { data, period, scope, responsavelVendaId }: ResumoCaixaQuestion,
): ResumoCaixa {
  const inPeriod = (time: unknown) => isWithinPeriod(time, period);
  const vendas = records.vendas.filter(
    (venda) =>
      !isDeleted(venda) &&
      venda.empresa_id === scope.companyId &&
      (!responsavelVendaId || String(venda.responsavel_venda_id) === responsavelVendaId) &&
      inPeriod(venda.criado_em),
  );
  const sales = validSales(vendas, records);
  const regular = sales.filter(({ payments }) => !payments.some(({ metodo }) => isMethod(metodo, 'pre_pago', 'prazo')));
  const onCredit = sales.filter(({ payments }) => payments.some(({ metodo }) => isMethod(metodo, 'prazo')));

  const movimentos = records.movimentos.filter(({ criado_em }) => inPeriod(criado_em));
  const totalOf = (wanted: string) =>
    reais(sum(movimentos, ({ tipo, valor }) => (tipo === wanted ? toCentavos(finiteNumber(valor)) : 0)));
  const customers = new Set(records.clientes.map(({ id }) => String(id)));
  const isOurs = (row: Row) =>
    customers.has(String(row.cliente_id)) && (scope.modo === 'empresa' || isOwnRow(row, scope));

  return {
    data,
    periodo: {
      inicio: period.start.toISOString(),
      fim: period.end.toISOString(),
      inicioFormatado: formatDateTimeSecondsBr(period.start),
      fimFormatado: formatDateTimeSecondsBr(period.end),
    },
    valorAbertura: finiteNumber(period.opening.valor),
    totalSaidas: totalOf('saida'),
    totalEntradas: totalOf('entrada'),
    quantidadeVendas: regular.length,
    totalVendas: reais(sum(regular, ({ totalCentavos }) => totalCentavos)),
    quantidadeVendasPrazo: onCredit.length,
    totalVendasPrazo: reais(sum(onCredit, ({ totalCentavos }) => totalCentavos)),
    vendasPorFormaPagamento: byPaymentMethod(sales, records.formasPagamento),
    recebimentosDeDividas: debtReceipts(
      records.movimentosCliente.filter(
        (row) => row.tipo === 'abatimento' && inPeriod(row.registrado_em) && isOurs(row),
      ),
    ),
    cargasCredito: reais(
      sum(
        records.movimentosCredito.filter((row) => isPaidLoad(row) && inPeriod(row.criado_em) && isOurs(row)),
        ({ valor_centavos }) => finiteNumber(valor_centavos),
      ),
    ),
    totalTaxas: reais(
      sum(
        sales.flatMap(({ payments }) => payments),
        ({ metodo, taxaCentavos }) => (NO_FEE_PAYMENT_CODES.includes(metodo) ? 0 : taxaCentavos),
      ),
    ),
  };
}

export interface ResumoCaixaQuestion {
  /** The day as it is shown. */
  data: string;
  period: CaixaPeriod;
  scope: CaixaScope;
  responsavelVendaId: string | null;
}

/** For a day without a shift. */
export function emptyResumoCaixa(data: string): ResumoCaixa {
  return {
    data,
    periodo: { inicio: null, fim: null },
    valorAbertura: 0,
    totalSaidas: 0,
    totalEntradas: 0,
    quantidadeVendas: 0,
    totalVendas: 0,
    quantidadeVendasPrazo: 0,
    totalVendasPrazo: 0,
    vendasPorFormaPagamento: [],
    recebimentosDeDividas: [],
    cargasCredito: 0,
    totalTaxas: 0,
  };
}

/** A sale whose payments were all refunded or cancelled has brought nothing. */
function validSales(vendas: readonly Row[], { pagamentos, statuses }: CaixaRecords): Sale[] {
  const paymentsBySale = groupById(pagamentos.filter(isOfTheSaleItself), ({ venda_id }) => venda_id);
  const latest = latestStatusByPagamento(statuses);
  const statusOf = ({ id }: Row) => String(latest.get(String(id))?.status ?? '').toLowerCase();

  return vendas.flatMap((venda) => {
    const all = paymentsBySale.get(String(venda.id)) ?? [];
    const active = all.filter((payment) => statusOf(payment) !== 'estornado');
    if (all.length > 0 && active.every((payment) => statusOf(payment) === 'cancelado')) return [];
    const payments = active.map(({ metodo, valor_centavos, taxa_centavos }) => ({
      metodo: String(metodo ?? ''),
      valorCentavos: finiteNumber(valor_centavos),
      taxaCentavos: finiteNumber(taxa_centavos),
    }));
    return [{ totalCentavos: finiteNumber(venda.total_centavos), payments }];
  });
}

/** What is paid on a debt later counts as a debt receipt, in the shift in which it comes in. */
export function isOfTheSaleItself({ metadados }: { metadados?: unknown }): boolean {
  const marks = parseMetadados(metadados) as MetadadosPagamento | null;
  return !marks?.abatimento && !marks?.abatimento_parcial;
}

/** Credit from a refund or an exchange names its sale: no money came in for it. */
function isPaidLoad({ tipo, venda_id }: Row): boolean {
  return tipo === 'recarga' && !venda_id;
}

function byPaymentMethod(sales: readonly Sale[], forms: readonly Row[]): VendaPorFormaPagamento[] {
  const entries = new Map<string, { centavos: number; sales: Set<Sale> }>();
  for (const sale of sales) {
    const paidInOtherWays = sale.payments.some(({ metodo }) => metodo !== 'prazo');
    for (const { metodo, valorCentavos } of sale.payments) {
      if (metodo === 'prazo' && paidInOtherWays) continue;
      const entry = entries.get(metodo) ?? { centavos: 0, sales: new Set() };
      entry.centavos += valorCentavos;
      entry.sales.add(sale);
      entries.set(metodo, entry);
    }
  }
  return Array.from(entries, ([codigo, entry]) => {
    const form = forms.find((row) => row.codigo === codigo);
    return {
      codigo,
      nome: String(form?.nome || codigo),
      icone: String(form?.icon_classe ?? ''),
      total: reais(entry.centavos),
      quantidade: entry.sales.size,
    };
  }).toSorted((a, b) => b.total - a.total);
}

function debtReceipts(receipts: readonly Row[]): RecebimentoDeDividas[] {
  const paid = receipts.filter((receipt) => moneyTakenIn(receipt) > 0);
  if (paid.length === 0) return [];
  return [{ tipo: 'abatimento', total: reais(sum(paid, moneyTakenIn)), quantidadeDeRecebimentos: paid.length }];
}

/** Of a debt payment, in centavos. Store credit brings nothing: its money came in when it was loaded. */
export function moneyTakenIn(receipt: { valor?: unknown; metodo?: unknown; pre_pago_centavos?: unknown }): number {
  if (isMethod(String(receipt.metodo), 'pre_pago')) return 0;
  return finiteNumber(receipt.valor) - finiteNumber(receipt.pre_pago_centavos);
}

function isMethod(metodo: string, ...methods: string[]): boolean {
  return methods.includes(metodo.toLowerCase());
}

function sum<Item>(items: readonly Item[], centavosOf: (item: Item) => number): number {
  return items.reduce((total, item) => total + centavosOf(item), 0);
}

function reais(centavos: number): number {
  return centavos / 100;
}
