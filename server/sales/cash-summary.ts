import { moneyOfShift, type ResumoCaixaQuestion, resumoCaixa } from '../../src/renderer/data/caixa/resumo-caixa.ts';
import { moneyOf, type SaleMoney, saleMoney } from '../../src/renderer/data/caixa/sale-money.ts';
import { toCentavos } from '../../src/renderer/data/money.ts';
import { isCash } from '../../src/renderer/data/payment-codes.ts';
import { instantOf, isWithinPeriod } from '../../src/renderer/data/time-order.ts';
import type { DinheiroGavetaDetalhe, ProdutoVendido, ResumoCaixa } from '../../src/renderer/sales/caixa-record.ts';
import { type Comanda, comandas } from '../comandas/records/comandas.ts';
import { clientes } from '../customers/records/clientes.ts';
import { movimentosCliente } from '../customers/records/movimentos-cliente.ts';
import { movimentosCredito } from '../customers/records/movimentos-credito.ts';
import type { Records } from '../frame/records.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { produtos } from '../products/records/produtos.ts';
import { formasPagamento } from '../settings/records/formas-pagamento.ts';
import { roundAmount } from '../stock/stock-moves.ts';
import { cashOfShift } from './cash-of-shift.ts';
import type { CashRegister } from './cash-register.ts';
import { type Venda, vendas } from './records/vendas.ts';
import { saleRows } from './sale-rows.ts';
import { soldLines } from './sold-lines.ts';

/** What moved in a shift, with the details that only the server tells. */
export function summarizeShift(
  { caller, company }: LoggedInCall,
  { movimentos, ...question }: Omit<ResumoCaixaQuestion, 'responsavelVendaId'> & CashRegister,
): ResumoCaixa {
  const { period, scope } = question;
  // A day's view may begin later, but what came in before lies in the drawer all the same.
  const shift = { ...period, start: new Date(instantOf(period.opening.criado_em)) };
  const span = { from: shift.start.toISOString(), to: shift.end.toISOString() };
  const responsavelVendaId = scope.modo === 'colaborador' ? caller.account.id : null;
  const { sales, paidInPart, dinheiroDeVendas } = moneyOfSales(company, span);
  const debts = company.list(movimentosCliente, { where: { registrado_em: span } });
  const credits = company.list(movimentosCredito, { where: { criado_em: span } });
  const resumo = resumoCaixa(
    {
      movimentos,
      dinheiroDeVendas,
      clientes: company.list(clientes).map(({ id }) => ({ id })),
      movimentosCliente: debts.map((row) => ({ ...row })),
      movimentosCredito: credits.map((row) => ({ ...row })),
      formasPagamento: formasPagamento.map((form) => ({ ...form })),
    },
    { ...question, responsavelVendaId },
  );
  const sold = sales.filter(
    ({ criado_em, responsavel_venda_id }) =>
      isWithinPeriod(criado_em, period) && [null, responsavel_venda_id].includes(responsavelVendaId),
  );
  const cash = moneyOfShift(dinheiroDeVendas, { period, responsavelVendaId }).filter(({ metodo }) => isCash(metodo));
  return {
    ...resumo,
    ...cashOfShift(
      { movimentos, dinheiroDeVendas, movimentosCliente: debts, movimentosCredito: credits },
      { period: shift, scope, responsavelVendaId },
    ),
    quantidadeDeRecebimentos: resumo.recebimentosDeDividas.reduce(
      (sum, { quantidadeDeRecebimentos }) => sum + quantidadeDeRecebimentos,
      0,
    ),
    dinheiroGavetaDetalhes: cash.map((money) => cashInDrawer(company, money, { sales, paidInPart, until: span.to })),
    produtosVendidos: productsSold(
      company,
      sold.flatMap((venda) => soldUntil(venda, span.to)),
    ),
    observacao:
      movimentos.find(({ tipo, criado_em }) => tipo === 'fechamento' && criado_em >= span.to)?.observacoes ?? null,
  };
}

export interface Span {
  /** ISO. */
  from: string;
  to: string;
}

/** All that was ever paid, or given back, for the sales and comandas of which some money moved then. */
export function moneyOfSales(company: Records, span: Span) {
  const paidInPart = comandasPaidInPart(company, span);
  const sales = salesPaidIn(company, span, paidInPart);
  const rows = sales.map(saleRows);
  const dinheiroDeVendas = [
    ...saleMoney(
      rows.map(({ venda }) => ({ ...venda })),
      rows.flatMap(({ pagamentos }) => pagamentos),
      rows.flatMap(({ statuses }) => statuses),
    ),
    ...paidInPart.flatMap(moneyOfParts),
  ];
  return { sales, paidInPart, dinheiroDeVendas };
}

function comandasPaidInPart(company: Records, { from, to }: Span): Comanda[] {
  return company
    .list(comandas, { where: { data_abertura: { to }, atualizado_em: { from } } })
    .filter(({ pagamentos_parciais, pagamentos_devolvidos = [] }) =>
      [...pagamentos_parciais, ...pagamentos_devolvidos].some(({ movimentos }) => movimentos),
    );
}

/** Those made then, earlier ones that were changed since, and later ones of comandas that were paid in part by then. */
function salesPaidIn(company: Records, span: Span, paidInPart: readonly Comanda[]): Venda[] {
  const made = company.list(vendas, { where: { criado_em: span } });
  const changed = company.list(vendas, { where: { criado_em: { to: span.from }, atualizado_em: { from: span.from } } });
  const billed = company.list(vendas, { where: { id: paidInPart.flatMap(({ venda_id }) => venda_id ?? []) } });
  return [...new Map([...made, ...changed, ...billed].map((venda) => [venda.id, venda])).values()];
}

/** What its sale doesn't tell. */
function moneyOfParts({ venda_id, pagamentos_parciais, pagamentos_devolvidos = [], usuario_id }: Comanda): SaleMoney[] {
  return [...(venda_id ? [] : pagamentos_parciais), ...pagamentos_devolvidos].flatMap((part) =>
    moneyOf({ ...part }, part.movimentos ?? [], null, usuario_id),
  );
}

/** The sale with its lines as they were at a time; none when it had been undone by then. */
function soldUntil(venda: Venda, time: string): Venda[] {
  const { status, desfeita_em = '', vendido_antes = [] } = venda;
  if (status !== 'concluida' && desfeita_em <= time) return [];
  return [{ ...venda, ...vendido_antes.find(({ ate }) => ate > time) }];
}

/** What was handed over counts only as far as the payment was not changed since. */
function cashInDrawer(
  company: Records,
  { venda: sale, pagamentoId, time, valorCentavos }: SaleMoney,
  { sales, paidInPart, until }: { sales: readonly Venda[]; paidInPart: readonly Comanda[]; until: string },
): DinheiroGavetaDetalhe {
  const venda = sales.find(({ id }) => id === sale?.id);
  const isThisPayment = ({ id }: { id: string }) => id === pagamentoId;
  const partOf = ({ pagamentos_parciais, pagamentos_devolvidos = [] }: Comanda) =>
    [...pagamentos_parciais, ...pagamentos_devolvidos].find(isThisPayment);
  const comanda = paidInPart.find(partOf);
  const cliente_id = venda?.cliente_id ?? comanda?.cliente_id;
  const cliente = cliente_id
    ? company.find(clientes, cliente_id)?.nome
    : (venda?.nome_consumidor ?? comanda?.cliente_nome);
  const payment = venda?.pagamentos.find(isThisPayment) ?? (comanda && partOf(comanda));
  const handedOver = payment?.recebido_centavos ?? 0;
  const recebido = Math.max(handedOver, valorCentavos, 0);
  return {
    pagamentoId,
    numeroVenda: venda ? String(venda.numero_venda) : '',
    cliente: cliente || 'Consumidor Final',
    criadoEm: String(time),
    totalVenda: (venda ? (soldUntil(venda, until)[0] ?? venda).total_centavos : valorCentavos) / 100,
    valorDinheiro: valorCentavos / 100,
    recebido: recebido / 100,
    troco: (recebido - valorCentavos) / 100,
    liquidoGaveta: valorCentavos / 100,
  };
}

function productsSold(company: Records, sales: readonly Venda[]): ProdutoVendido[] {
  const sold = new Map<string, ProdutoVendido>();
  for (const { item, receita_centavos } of sales.flatMap(soldLines)) {
    const { produto_id, descricao, quantidade } = item;
    const key = produto_id ?? descricao;
    const known = sold.get(key);
    const produto = known || !produto_id ? undefined : company.find(produtos, produto_id);
    sold.set(key, {
      codigoBarras: known?.codigoBarras ?? produto?.codigo_barras ?? '',
      nome: known?.nome ?? produto?.nome ?? descricao,
      quantidade: roundAmount((known?.quantidade ?? 0) + quantidade),
      total: (toCentavos(known?.total) + receita_centavos) / 100,
    });
  }
  return [...sold.values()];
}
