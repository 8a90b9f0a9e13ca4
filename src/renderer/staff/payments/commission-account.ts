import { queryOptions } from '@tanstack/react-query';
import { toCentavos } from '../../data/money.ts';
import { getCompanyId } from '../../data/session/session.ts';
import {
  calcularTotalComissoesAPagar,
  listarComissoesExtras,
  listarProdutosVenda,
  listarServicosVenda,
  listarValesColaborador,
  obterComissaoFaturamentoTotal,
} from '../comissoes.ts';
import type { CommissionAccount } from './commission-payment.ts';

/**
 * Read afresh for each payment, and only whole: a payment without the advances would pay them out again. It changes under
 * no one's hands, so nothing but a failed payment reads it again.
 */
export const commissionAccountQuery = (id: string, earnsOnRevenue: boolean) =>
  queryOptions({
    queryKey: ['conta-comissao', getCompanyId(), id, earnsOnRevenue],
    queryFn: () => readCommissionAccount(id, earnsOnRevenue),
    gcTime: 0,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });

async function readCommissionAccount(id: string, earnsOnRevenue: boolean): Promise<CommissionAccount> {
  const [{ total_comissoes }, servicos, produtos, vales, extras, faturamento] = await Promise.all([
    calcularTotalComissoesAPagar(id),
    listarServicosVenda(id),
    listarProdutosVenda(id),
    listarValesColaborador({ colaborador_id: id }),
    listarComissoesExtras(id),
    earnsOnRevenue ? obterComissaoFaturamentoTotal(id) : null,
  ]);
  return {
    servicos,
    produtos,
    extras,
    vales: vales.filter(({ status }) => status === 'ativo'),
    faturamento,
    totalCentavos: toCentavos(total_comissoes),
  };
}
