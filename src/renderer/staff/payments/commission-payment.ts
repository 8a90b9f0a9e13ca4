import { toCentavos } from '../../data/money.ts';
import type {
  ComissaoExtra,
  ComissaoFaturamentoTotal,
  ItemComissao,
  PagamentoComissaoItem,
  ValeColaborador,
} from '../comissao-record.ts';

export interface PaidMember {
  id: string;
  nome: string;
  /** An address that a page can show, or empty. */
  foto: string;
}

/** All that one member has open. */
export interface CommissionAccount {
  /** The moment for which all of it was worked out. */
  calculado_em: string;
  servicos: ItemComissao[];
  produtos: ItemComissao[];
  extras: ComissaoExtra[];
  /** Those that no payment has taken off yet. */
  vales: ValeColaborador[];
  /** Payment fees that the member bears. */
  taxaCentavos: number;
  /** The server's own total. */
  totalCentavos: number;
  /** Only where all that the company sold earns the member something. */
  faturamento: ComissaoFaturamentoTotal | null;
}

/** Whoever earned by other rules before has lines of their own too. */
export function isOnRevenueAlone({ servicos, produtos, faturamento }: CommissionAccount): boolean {
  return faturamento !== null && servicos.length + produtos.length === 0;
}

/** What is paid with the present ticks. All amounts are in centavos. */
export interface CommissionPayment {
  servicos: number;
  produtos: number;
  extras: number;
  bruto: number;
  /** All ticked advances; `desconto` is what can be taken off. */
  vales: number;
  desconto: number;
  taxa: number;
  liquido: number;
  canRegister: boolean;
  lines: PaidLine[];
  valeIds: string[];
}

/** One line as it is sent, before its share of the net amount is known. */
export interface PaidLine
  extends Pick<PagamentoComissaoItem, 'tipo_item' | 'venda_id' | 'itens_venda_id' | 'valor_original_venda'> {
  comissao: number;
}

/** Lines and advances are ticked unless `unticked` names them; extra commissions are always paid. */
export function commissionPayment(account: CommissionAccount, unticked: ReadonlySet<string>): CommissionPayment {
  const ticked = <Row extends { id: string }>(rows: readonly Row[]) => rows.filter(({ id }) => !unticked.has(id));
  const servicos = ticked(account.servicos).map((item) => soldLine('servico', item));
  const produtos = ticked(account.produtos).map((item) => soldLine('produto', item));
  const extras = account.extras.map(extraLine);
  const vales = ticked(account.vales);
  const { faturamento, taxaCentavos: taxa } = account;

  const lines = [...servicos, ...produtos, ...(faturamento ? [revenueLine(faturamento)] : []), ...extras];
  const bruto = sumOf(lines);
  // Without a ticked line the screen still shows what is open.
  const base = bruto || account.totalCentavos;
  const advances = vales.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  const desconto = Math.min(advances, base);
  const liquido = Math.max(0, base - desconto - taxa);
  return {
    servicos: sumOf(servicos),
    produtos: sumOf(produtos),
    extras: sumOf(extras),
    bruto,
    vales: advances,
    desconto,
    taxa,
    liquido,
    canRegister: bruto > 0 && liquido > 0,
    lines,
    valeIds: vales.map(({ id }) => id),
  };
}

/** Splits the net amount in proportion to the lines' commissions. The last line with one takes what remains. */
export function shareOut(comissoes: readonly number[], liquido: number): number[] {
  let gross = comissoes.reduce((sum, comissao) => sum + comissao, 0);
  let net = liquido;
  return comissoes.map((comissao) => {
    const share = comissao > 0 && gross > 0 ? Math.round((comissao * net) / gross) : 0;
    gross -= comissao;
    net -= share;
    return share;
  });
}

function soldLine(tipo_item: 'servico' | 'produto', item: ItemComissao): PaidLine {
  const valor_original_venda = item.total_centavos ? item.total_centavos / 100 : item.valor;
  const { id: itens_venda_id, venda_id, valor } = item;
  return { tipo_item, venda_id, itens_venda_id, valor_original_venda, comissao: toCentavos(valor) };
}

function extraLine({ venda_id, valor }: ComissaoExtra): PaidLine {
  return { tipo_item: 'comissao_extra', venda_id, valor_original_venda: valor, comissao: toCentavos(valor) };
}

function revenueLine({ faturamento_total_centavos, valor_comissao_centavos }: ComissaoFaturamentoTotal): PaidLine {
  return {
    tipo_item: 'faturamento_total',
    valor_original_venda: faturamento_total_centavos / 100,
    comissao: valor_comissao_centavos,
  };
}

function sumOf(lines: readonly PaidLine[]): number {
  return lines.reduce((sum, { comissao }) => sum + comissao, 0);
}
