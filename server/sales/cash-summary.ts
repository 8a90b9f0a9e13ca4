import {
  isOfTheSaleItself,
  type ResumoCaixaQuestion,
  resumoCaixa,
} from '../../src/renderer/data/caixa/resumo-caixa.ts';
import { toCentavos } from '../../src/renderer/data/money.ts';
import type { DinheiroGavetaDetalhe, ProdutoVendido, ResumoCaixa } from '../../src/renderer/sales/caixa-record.ts';
import { clientes } from '../customers/records/clientes.ts';
import { movimentosCliente } from '../customers/records/movimentos-cliente.ts';
import { movimentosCredito } from '../customers/records/movimentos-credito.ts';
import type { Records } from '../frame/records.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { produtos } from '../products/records/produtos.ts';
import { formasPagamento } from '../settings/records/formas-pagamento.ts';
import { roundAmount } from '../stock/stock-moves.ts';
import type { CashRegister } from './cash-register.ts';
import { statusOf, type Venda, vendas } from './records/vendas.ts';
import { saleRows } from './sale-rows.ts';

/** What a shift took in, with the details that only the server tells. */
export function summarizeShift(
  { caller, company }: LoggedInCall,
  { movimentos, ...question }: Omit<ResumoCaixaQuestion, 'responsavelVendaId'> & CashRegister,
): ResumoCaixa {
  const { period, scope } = question;
  const span = { from: period.start.toISOString(), to: period.end.toISOString() };
  const responsavelVendaId = scope.modo === 'colaborador' ? caller.account.id : null;
  const sales = company.list(vendas, {
    where: { criado_em: span, responsavel_venda_id: responsavelVendaId ?? undefined },
  });
  const rows = sales.map(saleRows);
  const resumo = resumoCaixa(
    {
      movimentos,
      vendas: rows.map(({ venda }) => ({ ...venda })),
      pagamentos: rows.flatMap(({ pagamentos }) => pagamentos),
      statuses: rows.flatMap(({ statuses }) => statuses),
      clientes: company.list(clientes).map(({ id }) => ({ id })),
      movimentosCliente: company.list(movimentosCliente, { where: { registrado_em: span } }).map((row) => ({ ...row })),
      movimentosCredito: company.list(movimentosCredito, { where: { criado_em: span } }).map((row) => ({ ...row })),
      formasPagamento: formasPagamento.map((form) => ({ ...form })),
    },
    { ...question, responsavelVendaId },
  );
  const valid = sales.filter(({ status }) => status === 'concluida');
  return {
    ...resumo,
    quantidadeDeRecebimentos: resumo.recebimentosDeDividas.reduce(
      (sum, { quantidadeDeRecebimentos }) => sum + quantidadeDeRecebimentos,
      0,
    ),
    dinheiroGavetaDetalhes: valid.flatMap((venda) => cashInDrawer(company, venda)),
    produtosVendidos: productsSold(company, valid),
    observacao:
      movimentos.find(({ tipo, criado_em }) => tipo === 'fechamento' && criado_em >= span.to)?.observacoes ?? null,
  };
}

function cashInDrawer(company: Records, venda: Venda): DinheiroGavetaDetalhe[] {
  const cliente = venda.cliente_id ? company.find(clientes, venda.cliente_id)?.nome : venda.nome_consumidor;
  return venda.pagamentos
    .filter(isOfTheSaleItself)
    .filter((pagamento) => pagamento.metodo === 'dinheiro' && statusOf(pagamento) === 'aprovado')
    .map(({ id, valor_centavos, recebido_centavos, troco_centavos }) => ({
      pagamentoId: id,
      numeroVenda: String(venda.numero_venda),
      cliente: cliente || 'Consumidor Final',
      criadoEm: venda.criado_em,
      totalVenda: venda.total_centavos / 100,
      valorDinheiro: valor_centavos / 100,
      recebido: recebido_centavos / 100,
      troco: troco_centavos / 100,
      liquidoGaveta: (recebido_centavos - troco_centavos) / 100,
    }));
}

function productsSold(company: Records, sales: readonly Venda[]): ProdutoVendido[] {
  const sold = new Map<string, ProdutoVendido>();
  for (const { produto_id, combo_item, descricao, quantidade, total_centavos } of sales.flatMap(({ itens }) => itens)) {
    if (combo_item) continue;
    const key = produto_id ?? descricao;
    const known = sold.get(key);
    const produto = known || !produto_id ? undefined : company.find(produtos, produto_id);
    sold.set(key, {
      codigoBarras: known?.codigoBarras ?? produto?.codigo_barras ?? '',
      nome: known?.nome ?? produto?.nome ?? descricao,
      quantidade: roundAmount((known?.quantidade ?? 0) + quantidade),
      total: (toCentavos(known?.total) + total_centavos) / 100,
    });
  }
  return [...sold.values()];
}
