import { formatDateTimeSecondsBr } from '../../../src/renderer/data/dates.ts';
import { debtReceipt, receivedCentavos } from '../../../src/renderer/data/debt-receipt.ts';
import type { ContaReceber, VendaPendente } from '../../../src/renderer/sales/conta-receber-record.ts';
import { clientes } from '../../customers/records/clientes.ts';
import { movimentosCliente } from '../../customers/records/movimentos-cliente.ts';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { countInShift } from '../cash-register.ts';
import { payDebt, takesCash } from '../debt-settling.ts';
import { debtOf, openSalesOf } from '../debts.ts';
import { statusOf, type Venda, vendas } from '../records/vendas.ts';
import { paymentDetails } from '../sale-details.ts';
import { saleRows } from '../sale-rows.ts';
import type { AbatimentoBody } from '../venda-bodies.ts';

/** Sales on credit, and the money that comes in for them. */
export const vendasDividasResource: Resource = ({ routes }) => {
  routes.withBody<AbatimentoBody>().post('/vendas/:id/abatimento', (call) => {
    if (takesCash(call.body)) countInShift(call);
    return payDebt(call, call.company.get(vendas, call.params.id), call.body);
  });

  routes.get('/vendas/:id/abatimento-recibo', ({ company, params, query: { momento } }) => {
    const venda = company.get(vendas, params.id);
    const { pagamentos, statuses } = saleRows(venda);
    const receipt = debtReceipt(pagamentos, statuses, momento);
    if (!receipt) return null;
    const { id: venda_id, numero_venda, total_centavos: total_venda, cliente_id } = venda;
    const cliente_nome = cliente_id ? (company.find(clientes, cliente_id)?.nome ?? null) : null;
    return { venda_id, numero_venda, total_venda, cliente_nome, ...receipt };
  });

  routes.get('/vendas/pending/:clienteId', ({ company, params }) =>
    openSalesOf(company, params.clienteId).reverse().map(pendingSale),
  );

  routes.get('/vendas/contas-receber', ({ company, query: { clienteId, startDate, endDate, status } }) => {
    const where = { cliente_id: clienteId || undefined };
    const open = company.list(vendas, { where: { ...where, recebimento: 'pendente' } });
    const paid = company.list(movimentosCliente, {
      where: { ...where, registrado_em: daysInBrazil(startDate, endDate) },
    });
    const ids = [...new Set(paid.map(({ venda_id }) => venda_id))];
    const settled = ids.flatMap((id) => company.list(vendas, { where: { id, recebimento: 'quitado' } }));
    return [...open, ...settled]
      .sort((a, b) => b.numero_venda - a.numero_venda)
      .map((venda) => receivable(venda, debtorName(company, venda)))
      .filter(({ statusRecebimento }) => !status || statusRecebimento === status);
  });
};

function pendingSale(venda: Venda): VendaPendente {
  const { principal, juros, multa, total, diasAtraso } = debtOf(venda);
  return {
    id: venda.id,
    numero_venda: venda.numero_venda,
    clienteId: String(venda.cliente_id),
    contratoId: venda.contrato_id ?? null,
    valorTotal: venda.total_centavos / 100,
    valorPendente: total / 100,
    valorPendenteOriginal: principal / 100,
    valorJuros: juros / 100,
    valorMulta: multa / 100,
    diasAtraso,
    dataCriacao: formatDateTimeSecondsBr(venda.criado_em),
    dataCriacaoISO: venda.criado_em,
    quantidadeItens: venda.itens.filter(({ combo_item }) => !combo_item).length,
    pagamentos: venda.pagamentos.flatMap((pagamento) => {
      const status = statusOf(pagamento);
      if (status !== 'pendente' && status !== 'aprovado') return [];
      const { valor, valorRecebido, saldoPendente, pago_em, ...details } = paymentDetails(pagamento);
      return {
        id: details.id,
        metodo: details.metodo,
        valorOriginal: valor,
        recebido: valorRecebido,
        saldo: Math.max(0, saldoPendente),
        pagoEm: pago_em,
        prazoPagamento: details.prazoPagamento,
        jurosDiaPercentual: details.jurosDiaPercentual,
        multaPercentual: details.multaPercentual,
        diasCarencia: details.diasCarencia,
        status,
      };
    }),
    statusRecebimento: 'pendente',
  };
}

/** Of a comanda that others ordered on while it was closed without the server, only the name on it may be known. */
function debtorName(company: Records, { cliente_id, nome_consumidor }: Venda): string {
  return (cliente_id ? company.find(clientes, cliente_id)?.nome : nome_consumidor) ?? '';
}

function receivable(venda: Venda, clienteNome: string): ContaReceber {
  const { total, prazo } = debtOf(venda);
  return {
    id: venda.id,
    numero_venda: venda.numero_venda,
    clienteId: venda.cliente_id ?? '',
    clienteNome,
    valorTotal: venda.total_centavos / 100,
    valorRecebido: venda.pagamentos.reduce((sum, pagamento) => sum + receivedCentavos(pagamento), 0) / 100,
    valorPendente: total / 100,
    statusRecebimento: venda.recebimento ?? 'quitado',
    prazoVencimento: prazo ?? '',
    dataVenda: venda.criado_em,
    dataCriacao: venda.criado_em,
    pagamentos: venda.pagamentos.map(({ metodo, pago_em }) => ({ metodo, pagoEm: pago_em })),
  };
}
