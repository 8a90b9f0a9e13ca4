/*
 * Turns the books of a period into two reports: one analysis of the whole period, and one row for
 * each day. Both take their main figures from the same summary, so costs and profit are defined in
 * a single place. Amounts are added up in centavos and divided by 100 only on the way out, which
 * keeps rounding errors out of the sums.
 */
import { NO_FEE_PAYMENT_CODES } from '../../src/renderer/data/company/formas-pagamento-record.ts';
import { addDays } from '../../src/renderer/data/days.ts';
import { groupById } from '../../src/renderer/data/group-by-id.ts';
import type { AnaliseOperacional, ResumoDia } from '../../src/renderer/reports/dashboard-record.ts';
import { dayInBrazil } from '../frame/sao-paulo-time.ts';
import { soldLines } from '../sales/sold-lines.ts';
import { billCentavos, type FeeEntry, type Period, type PeriodBooks, type StaffEntry } from './period-books.ts';

/** A member of staff as the lists show them. */
export type StaffFace = (id: string) => { nome: string; url_imagem_perfil: string | null };

/**
 * Takes the overall figures from summarize and adds the details of each group. faceOf is asked
 * once per salary payment, but once per member for commissions and advances, because byMember has
 * merged those entries.
 */
export function operatingAnalysis(books: PeriodBooks, faceOf: StaffFace): Required<AnaliseOperacional> {
  const { vendas, contas, salarios, comissoes, vales } = books;
  const sums = summarize(books);
  const { bruto, cogs, despesas, liquido } = sums;
  // A percentage of the gross revenue. 5000 of 20000 centavos gives 25; a loss gives a negative
  // share, and a period without revenue gives 0 instead of a division by zero.
  const share = (centavos: number) => (bruto > 0 ? (centavos / bruto) * 100 : 0);
  // contasPagas covers bills alone, whereas `contas` in the summary also contains the salaries.
  // Its `total` is the face value and `totalDespesas` what was really paid: 10000 with 200
  // interest, 100 fine and 500 discount makes 9800.
  return {
    contasPagas: {
      count: contas.length,
      total: reais(contas, ({ valor_centavos }) => valor_centavos),
      totalJuros: reais(contas, ({ juros_centavos }) => juros_centavos),
      totalMulta: reais(contas, ({ multa_centavos }) => multa_centavos),
      totalDesconto: reais(contas, ({ desconto_centavos }) => desconto_centavos),
      totalOutrosEncargos: reais(contas, ({ outros_encargos_centavos }) => outros_encargos_centavos),
      totalDespesas: reais(contas, billCentavos),
      detalhes: contas.map((conta) => ({
        id: conta.id,
        descricao: conta.descricao,
        categoria_nome: conta.categoria_nome,
        data_pagamento: conta.dia,
        valor: conta.valor_centavos / 100,
        juros: conta.juros_centavos / 100,
        multa: conta.multa_centavos / 100,
        desconto: conta.desconto_centavos / 100,
        outros_encargos: conta.outros_encargos_centavos / 100,
      })),
    },
    salarios: {
      count: salarios.length,
      total: reais(salarios, amount),
      detalhes: salarios.map((paid) => ({
        ...faceOf(paid.colaborador_id),
        id: paid.id,
        salario: paid.valor_centavos / 100,
      })),
    },
    taxasCartao: paymentFees(books.taxas),
    comissoes: {
      total: reais(comissoes, amount),
      detalhes: byMember(comissoes).map(([id, payments]) => ({
        ...faceOf(id),
        id,
        quantidade_itens: sum(payments, ({ itens }) => itens),
        ultimo_pagamento:
          payments
            .map(({ criado_em }) => criado_em)
            .sort()
            .at(-1) ?? '',
        total_pago: reais(payments, amount),
      })),
    },
    vales: {
      total: reais(vales, amount),
      count: vales.length,
      detalhes: byMember(vales).map(([id, advances]) => ({
        ...faceOf(id),
        id,
        quantidade: advances.length,
        total_vales: reais(advances, amount),
      })),
    },
    vendas: {
      count: vendas.length,
      total: bruto / 100,
      custoProdutos: cogs / 100,
      receitaLiquida: (bruto - cogs) / 100,
    },
    resumo: {
      receitaTotal: bruto / 100,
      receitaLiquida: (bruto - cogs) / 100,
      despesasTotal: despesas / 100,
      lucroLiquido: liquido / 100,
      margemLucro: share(liquido),
      margemBruta: share(bruto - cogs),
    },
  };
}

/** A row for every day of the period, also for those on which nothing happened. */
export function dailySummary(books: PeriodBooks, { first, last }: Period): ResumoDia[] {
  // Grouping once up front leaves a map lookup per day instead of a search through all entries.
  // Sales carry no `dia`, so theirs is worked out from the time of creation.
  const ofDay = {
    vendas: groupById(books.vendas, ({ criado_em }) => dayInBrazil(criado_em)),
    taxas: groupById(books.taxas, dayOf),
    contas: groupById(books.contas, dayOf),
    salarios: groupById(books.salarios, dayOf),
    comissoes: groupById(books.comissoes, dayOf),
    vales: groupById(books.vales, dayOf),
  };
  const days: ResumoDia[] = [];
  // Dates as yyyy-mm-dd sort as text in calendar order, so `<=` is enough. A period whose end lies
  // before its start gives no rows.
  for (let day = first; day <= last; day = addDays(day, 1)) {
    const sums = summarize({
      vendas: ofDay.vendas.get(day) ?? [],
      taxas: ofDay.taxas.get(day) ?? [],
      contas: ofDay.contas.get(day) ?? [],
      salarios: ofDay.salarios.get(day) ?? [],
      comissoes: ofDay.comissoes.get(day) ?? [],
      vales: ofDay.vales.get(day) ?? [],
    });
    // The year is dropped: 2024-03-07 becomes 07/03.
    const [, month, date] = day.split('-');
    days.push({
      data: `${date}/${month}`,
      bruto: sums.bruto / 100,
      cogs: sums.cogs / 100,
      contas: sums.contas / 100,
      taxas: sums.taxas / 100,
      comissoes: sums.comissoes / 100,
      vales: sums.vales / 100,
      despesas: sums.despesas / 100,
      liquido: sums.liquido / 100,
    });
  }
  return days;
}

/** In centavos; `contas` are bills and salaries. */
function summarize({
  vendas,
  taxas: fees,
  contas: bills,
  salarios,
  comissoes: commissions,
  vales: advances,
}: PeriodBooks) {
  // With 10000 sold, 4000 cost of goods, 1000 bills and salaries, 300 fees, 500 commissions and
  // 200 advances, expenses are 6000 and 4000 remains.
  const bruto = sum(vendas, ({ total_centavos }) => total_centavos);
  // The cost is added as it stands, without a quantity, so custo_centavos must be that of the
  // whole line.
  const cogs = sum(vendas.flatMap(soldLines), ({ custo_centavos }) => custo_centavos);
  const contas = sum(bills, billCentavos) + sum(salarios, amount);
  const taxas = sum(fees, ({ taxa_centavos }) => taxa_centavos);
  const comissoes = sum(commissions, amount);
  const vales = sum(advances, amount);
  const despesas = cogs + contas + taxas + comissoes + vales;
  return { bruto, cogs, contas, taxas, comissoes, vales, despesas, liquido: bruto - despesas };
}

/** Every fee stands in one of the three groups: what is neither Pix nor debit counts as credit. */
function paymentFees(taxas: readonly FeeEntry[]) {
  // A payment without a fee is left out only if its method is on the no-fee list. With any other
  // method it still counts towards totalValor, and a listed method counts as soon as it did cost
  // something.
  const charged = taxas.filter(
    ({ metodo, taxa_centavos }) => taxa_centavos > 0 || !NO_FEE_PAYMENT_CODES.includes(metodo),
  );
  // The Pix test comes first, so a code that starts with `pix` stays there even if it contains
  // `debito`.
  const groups = groupById(charged, ({ metodo }) => {
    if (metodo.startsWith('pix')) return 'pix';
    return metodo.includes('debito') ? 'debito' : 'credito';
  });
  // A group without payments gives zeros, so all three are present in the answer.
  const totals = (group: string) => {
    const fees = groups.get(group) ?? [];
    return { totalTaxa: reais(fees, ({ taxa_centavos }) => taxa_centavos), totalValor: reais(fees, amount) };
  };
  // Each charged payment is in exactly one group, so totalTaxas covers the same fees as the three
  // together.
  return {
    credito: totals('credito'),
    debito: totals('debito'),
    pix: totals('pix'),
    totalTaxas: reais(charged, ({ taxa_centavos }) => taxa_centavos),
  };
}

/** Who received most comes first. */
function byMember(entries: readonly StaffEntry[]): [string, StaffEntry[]][] {
  // The spread makes a new array, so sorting leaves the map alone. Members with equal sums stay in
  // the order in which they first appeared.
  const groups = [...groupById(entries, ({ colaborador_id }) => colaborador_id)];
  return groups.sort(([, one], [, other]) => sum(other, amount) - sum(one, amount));
}

const amount = ({ valor_centavos }: { valor_centavos: number }) => valor_centavos;
const dayOf = ({ dia }: { dia: string }) => dia;

function sum<Row>(rows: readonly Row[], centavosOf: (row: Row) => number): number {
  return rows.reduce((total, row) => total + centavosOf(row), 0);
}

/**
 * Divides once, after adding: 10 and 20 centavos give 0.3, while 0.1 + 0.2 in floating point would
 * not be exact.
 */
function reais<Row>(rows: readonly Row[], centavosOf: (row: Row) => number): number {
  return sum(rows, centavosOf) / 100;
}
