import { queryOptions } from '@tanstack/react-query';
import { toCentavos } from '../../data/money.ts';
import { getCompanyId } from '../../data/session/session.ts';
import {
  calcularTotalComissoesAPagar,
  listarComissoesAPagar,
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
export const commissionAccountQuery = (id: string) =>
  queryOptions({
    queryKey: ['conta-comissao', getCompanyId(), id],
    queryFn: () => readCommissionAccount(id),
    gcTime: 0,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });

async function readCommissionAccount(id: string): Promise<CommissionAccount> {
  const listed = listarComissoesAPagar().then((rows) => rows.find(({ colaborador_id }) => colaborador_id === id));
  const [row, { total_comissoes }, servicos, produtos, vales, extras, faturamento] = await Promise.all([
    listed,
    calcularTotalComissoesAPagar(id),
    listarServicosVenda(id),
    listarProdutosVenda(id),
    listarValesColaborador({ colaborador_id: id }),
    listarComissoesExtras(id),
    listed.then((row) => (row?.modo_comissao === 'faturamento_total' ? obterComissaoFaturamentoTotal(id) : null)),
  ]);
  return {
    servicos,
    produtos,
    extras,
    vales: vales.filter(({ status }) => status === 'ativo'),
    faturamento,
    taxaCentavos: row?.total_taxa_repasse_centavos ?? 0,
    totalCentavos: toCentavos(total_comissoes),
  };
}
