import type { RecebimentoDeDividas, ResumoCaixa, VendaPorFormaPagamento } from '../../sales/caixa-record.ts';
import { NO_FEE_PAYMENT_CODES } from '../company/formas-pagamento-record.ts';
import { formatDateTimeSecondsBr } from '../dates.ts';
import { groupById } from '../group-by-id.ts';
import { toCentavos } from '../money.ts';
import { finiteNumber } from '../numbers.ts';
import { isOnCredit, needsCustomer, normalizePaymentCode } from '../payment-codes.ts';
import { instantOf, isWithinPeriod } from '../time-order.ts';
import type { CaixaPeriod } from './caixa-period.ts';
import { type CaixaScope, isOwnRow, type MovimentoCaixaRow } from './caixa-scope.ts';
import type { SaleMoney } from './sale-money.ts';

type Row = Readonly<Record<string, unknown>>;

/** What a summary adds up: at least what moved in its period. */
export interface CaixaRecords {
  /** Those of the register. */
  movimentos: readonly MovimentoCaixaRow[];
  /** Of the company's sales. */
  dinheiroDeVendas: readonly SaleMoney[];
  clientes: readonly Row[];
  /** The customers' account movements, and those of their store credit. */
  movimentosCliente: readonly Row[];
  movimentosCredito: readonly Row[];
  formasPagamento: readonly Row[];
}

/** Adds up what moved while a register's shift was open. */
export function resumoCaixa(
  { dinheiroDeVendas, ...records }: CaixaRecords,
  { data, period, scope, responsavelVendaId }: ResumoCaixaQuestion,
): ResumoCaixa {
  const inPeriod = (time: unknown) => isWithinPeriod(time, period);
  const money = moneyOfShift(dinheiroDeVendas, { period, responsavelVendaId });
  const atOnce = money.filter(({ metodo }) => !needsCustomer(metodo));
  const sold = salesMadeIn(period, money);
  // Who cancels a colleague's sale only gives money back for it.
  const regular = sold.filter((sale) =>
    sale.some(({ metodo, valorCentavos }) => !needsCustomer(metodo) && valorCentavos >= 0),
  );
  const onCredit = sold.filter((sale) => sale.some(({ metodo }) => isOnCredit(metodo)));

  const movimentos = records.movimentos.filter(({ criado_em }) => inPeriod(criado_em));
  const totalOf = (wanted: string) =>
    reais(sum(movimentos, ({ tipo, valor }) => (tipo === wanted ? toCentavos(finiteNumber(valor)) : 0)));
  const customers = new Set(records.clientes.map(({ id }) => String(id)));
  // Some sales on credit name no customer.
  const isOfCompany = ({ cliente_id, empresa_id }: Row) =>
    cliente_id ? customers.has(String(cliente_id)) : String(empresa_id) === scope.companyId;
  const isOurs = (row: Row) => isOfCompany(row) && (scope.modo === 'empresa' || isOwnRow(row, scope));

  return {
    data,
    periodo: {
      inicio: period.start.toISOString(),
      fim: period.end.toISOString(),
      inicioFormatado: formatDateTimeSecondsBr(period.start),
      fimFormatado: formatDateTimeSecondsBr(period.end),
    },
    ...(responsavelVendaId && { responsavelVendaId }),
    valorAbertura: finiteNumber(period.opening.valor),
    totalSaidas: totalOf('saida'),
    totalEntradas: totalOf('entrada'),
    quantidadeVendas: regular.length,
    totalVendas: reais(sum(atOnce, ({ valorCentavos }) => valorCentavos)),
    quantidadeVendasPrazo: onCredit.length,
    totalVendasPrazo: reais(sum(onCredit.flat(), ({ valorCentavos }) => valorCentavos)),
    vendasPorFormaPagamento: byPaymentMethod(money, { period, forms: records.formasPagamento }),
    recebimentosDeDividas: debtReceipts(
      records.movimentosCliente.filter(
        (row) => row.tipo === 'abatimento' && inPeriod(row.registrado_em) && isOurs(row),
      ),
    ),
    cargasCredito: reais(
      sum(
        records.movimentosCredito.filter((row) => inPeriod(row.criado_em) && isOurs(row)),
        creditTakenIn,
      ),
    ),
    totalTaxas: reais(
      sum(money, ({ metodo, taxaCentavos }) => (NO_FEE_PAYMENT_CODES.includes(metodo) ? 0 : taxaCentavos)),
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

/** What each payment left in the shift. One that was taken and given back in it left nothing. */
export function moneyOfShift(
  money: readonly SaleMoney[],
  { period, responsavelVendaId }: Pick<ResumoCaixaQuestion, 'period' | 'responsavelVendaId'>,
): SaleMoney[] {
  const moved = money.filter(
    ({ time, responsavelId }) =>
      isWithinPeriod(time, period) && (!responsavelVendaId || responsavelId === responsavelVendaId),
  );
  return [...groupById(moved, ({ pagamentoId }) => pagamentoId).values()].flatMap((moves) => {
    const [first] = moves;
    if (!first) return [];
    const valorCentavos = sum(moves, (move) => move.valorCentavos);
    const taxaCentavos = sum(moves, (move) => move.taxaCentavos);
    const isGone = moves.length > 1 && valorCentavos === 0 && taxaCentavos === 0;
    return isGone ? [] : [{ ...first, valorCentavos, taxaCentavos }];
  });
}

/** Money of an earlier sale, or of a comanda that is still open, is no sale of the shift. */
function salesMadeIn(period: CaixaPeriod, money: readonly SaleMoney[]): SaleMoney[][] {
  const own = money.filter(({ venda }) => venda && isWithinPeriod(venda.criado_em, period));
  return [...groupById(own, ({ venda }) => venda?.id).values()];
}

function byPaymentMethod(
  money: readonly SaleMoney[],
  { period, forms }: { period: CaixaPeriod; forms: readonly Row[] },
): VendaPorFormaPagamento[] {
  // The parts that a comanda was paid in count one by one, also once it has become a sale of a later shift.
  const paidFor = ({ venda, pagamentoId }: SaleMoney) =>
    venda && instantOf(venda.criado_em) < +period.end ? venda.id : pagamentoId;
  const paidInOtherWays = new Set(money.flatMap(({ metodo, venda }) => (isOnCredit(metodo) ? [] : venda?.id)));
  const shown = money.filter(({ metodo, venda }) => metodo && !(isOnCredit(metodo) && paidInOtherWays.has(venda?.id)));
  return Array.from(
    groupById(shown, ({ metodo }) => metodo),
    ([codigo, payments]) => {
      const form = forms.find((row) => row.codigo === codigo);
      return {
        codigo,
        nome: String(form?.nome || codigo),
        icone: String(form?.icon_classe ?? ''),
        total: reais(sum(payments, ({ valorCentavos }) => valorCentavos)),
        // What only goes back, for an earlier sale, is none.
        quantidade: new Set(payments.flatMap((payment) => (payment.valorCentavos < 0 ? [] : paidFor(payment)))).size,
      };
    },
  ).toSorted((a, b) => b.total - a.total);
}

function debtReceipts(receipts: readonly Row[]): RecebimentoDeDividas[] {
  const paid = receipts.filter((receipt) => moneyTakenIn(receipt) > 0);
  if (paid.length === 0) return [];
  return [{ tipo: 'abatimento', total: reais(sum(paid, moneyTakenIn)), quantidadeDeRecebimentos: paid.length }];
}

/** Credit that was loaded is money, and so is credit that is paid out. What a sale left as credit was in the shop already. */
export function creditTakenIn({ tipo, valor_centavos, venda_id, do_caixa_centavos }: Row): number {
  if (tipo === 'retirada') return -finiteNumber(valor_centavos);
  if (tipo !== 'recarga') return 0;
  return finiteNumber(venda_id ? do_caixa_centavos : valor_centavos);
}

/** Of a debt payment, in centavos. Store credit brings nothing: its money came in when it was loaded. */
export function moneyTakenIn(receipt: { valor?: unknown; metodo?: unknown; pre_pago_centavos?: unknown }): number {
  if (normalizePaymentCode(String(receipt.metodo)) === 'pre_pago') return 0;
  return finiteNumber(receipt.valor) - finiteNumber(receipt.pre_pago_centavos);
}

function sum<Item>(items: readonly Item[], centavosOf: (item: Item) => number): number {
  return items.reduce((total, item) => total + centavosOf(item), 0);
}

function reais(centavos: number): number {
  return centavos / 100;
}
