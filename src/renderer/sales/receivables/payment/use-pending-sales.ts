import { useQuery } from '@tanstack/react-query';
import type { PagamentoVendaPendente, VendaPendente } from '../../conta-receber-record.ts';
import { pendingSalesQuery } from '../../contas-receber.ts';
import { useManySales } from '../../use-many-sales.ts';
import type { PagamentoVendaDetalhe, VendaDetalhe } from '../../venda-record.ts';

/** A customer's open sales for the pending-sales dialog, read anew: nobody is offered a debt from an earlier opening. */
export function usePendingSales(clienteId: string) {
  const pending = useQuery(pendingSalesQuery(clienteId));
  const isLoading = pending.isFetching && (!pending.isFetchedAfterMount || pending.isError);
  return {
    sales: isLoading ? [] : (pending.data ?? []),
    isLoading,
    onRetry: pending.isError ? () => pending.refetch() : undefined,
  };
}

/**
 * The same for sales without a customer. Whoever sat at a comanda owes what others ordered on it while it was closed without the
 * server.
 */
export function usePendingSalesWithoutCustomer(ids: readonly string[]) {
  const { sales, failed, isLoading, retry } = useManySales(ids);
  return {
    sales: isLoading ? [] : Array.from(sales.values(), pendingSale).filter(({ valorPendente }) => valorPendente > 0),
    isLoading,
    onRetry: failed.size > 0 ? retry : undefined,
  };
}

export function pendingSale(sale: VendaDetalhe): VendaPendente {
  return {
    id: sale.id,
    numero_venda: sale.numero_venda,
    clienteId: sale.clienteId ?? '',
    valorTotal: sale.valorTotal,
    valorPendente: sale.valorAtualizadoPendente,
    valorPendenteOriginal: sale.valorPrincipalPendente,
    valorJuros: sale.valorJurosPendente,
    valorMulta: sale.valorMultaPendente,
    diasAtraso: sale.diasAtraso,
    dataCriacao: sale.dataCriacao,
    dataCriacaoISO: sale.criado_em ?? '',
    quantidadeItens: sale.itens.length,
    pagamentos: sale.pagamentos.map(pendingPayment),
    statusRecebimento: 'pendente',
  };
}

function pendingPayment({ valor, valorRecebido, saldoPendente, pago_em, ...payment }: PagamentoVendaDetalhe) {
  const { id, metodo, prazoPagamento, jurosDiaPercentual, multaPercentual, diasCarencia, statusPagamento } = payment;
  return {
    id,
    metodo,
    valorOriginal: valor,
    recebido: valorRecebido,
    saldo: Math.max(0, saldoPendente),
    pagoEm: pago_em,
    prazoPagamento,
    jurosDiaPercentual,
    multaPercentual,
    diasCarencia,
    status: statusPagamento as PagamentoVendaPendente['status'],
  };
}
