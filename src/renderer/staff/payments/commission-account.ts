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
 * no one's hands, so nothing but a refused payment reads it again.
 */
export const commissionAccountQuery = (id: string) =>
  queryOptions({
    queryKey: ['conta-comissao', getCompanyId(), id],
    queryFn: () => readCommissionAccount(id),
    gcTime: 0,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });

async function readCommissionAccount(id: string): Promise<CommissionAccount> {
  const total = await calcularTotalComissoesAPagar(id);
  const { calculado_em } = total;
  const [servicos, produtos, vales, extras, faturamento] = await Promise.all([
    listarServicosVenda(id, calculado_em),
    listarProdutosVenda(id, calculado_em),
    listarValesColaborador({ colaborador_id: id }),
    listarComissoesExtras(id, calculado_em),
    obterComissaoFaturamentoTotal(id, calculado_em),
  ]);
  return {
    calculado_em,
    servicos,
    produtos,
    extras,
    vales: vales.filter(({ status }) => status === 'ativo'),
    faturamento: faturamento.valor_comissao_centavos > 0 ? faturamento : null,
    taxaCentavos: total.total_taxa_repasse_centavos,
    totalCentavos: toCentavos(total.total_comissoes),
  };
}
