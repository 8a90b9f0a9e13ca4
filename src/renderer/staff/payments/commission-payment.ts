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
  servicos: ItemComissao[];
  produtos: ItemComissao[];
  extras: ComissaoExtra[];
  /** Those that no payment has taken off yet. */
  vales: ValeColaborador[];
  /** Payment fees that the member bears. */
  taxaCentavos: number;
  /** The server's own total. */
  totalCentavos: number;
  /** Only of a member who earns on all that the company sells. */
  faturamento: ComissaoFaturamentoTotal | null;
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

/**
 * Lines and advances are ticked unless `unticked` names them; extra commissions are always paid. A share of the revenue bears no
 * fee.
 */
export function commissionPayment(account: CommissionAccount, unticked: ReadonlySet<string>): CommissionPayment {
  const ticked = <Row extends { id: string }>(rows: readonly Row[]) => rows.filter(({ id }) => !unticked.has(id));
  const servicos = ticked(account.servicos).map((item) => soldLine('servico', item));
  const produtos = ticked(account.produtos).map((item) => soldLine('produto', item));
  const extras = account.extras.map(extraLine);
  const vales = ticked(account.vales);
  const { faturamento } = account;

  const lines = faturamento ? [revenueLine(faturamento), ...extras] : [...servicos, ...produtos, ...extras];
  const bruto = sumOf(lines);
  // Without a ticked line the screen still shows what is open.
  const base = bruto > 0 || faturamento ? bruto : openTotal(account);
  const taxa = faturamento ? 0 : account.taxaCentavos;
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

function openTotal(account: CommissionAccount): number {
  if (account.totalCentavos > 0) return account.totalCentavos;
  const lines = [...account.servicos, ...account.produtos, ...account.extras];
  return lines.reduce((sum, { valor }) => sum + toCentavos(valor), 0);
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
