import { contratosKey } from '../contracts/contratos.ts';
import { abatimentosClienteKey, clientesKey, movimentosCreditoClienteKey } from '../customers/clientes.ts';
import { queryClient } from '../data/query-client.ts';
import { produtosKey } from '../products/produtos.ts';
import { orcamentosKey } from '../quotes/orcamentos.ts';
import { ordensServicoKey } from '../quotes/ordens-servico.ts';
import { dashboardOverviewKey } from '../reports/dashboard.ts';
import { produtosPosKey } from '../sale/search/search-rows.ts';
import { abatimentosCaixaKey, historicoCaixaKey, movimentosCaixaKey, resumoCaixaKey } from './caixa.ts';
import { contasReceberKey, pendingSalesKey } from './contas-receber.ts';
import { notasDaVendaKeys } from './notas-fiscais.ts';
import { relatorioFiscalKey } from './relatorio-fiscal.ts';
import { saleDetailKey, salesSearchKey } from './vendas.ts';

/**
 * After whatever makes, changes or undoes a sale, its notes or its debt: what is on the screen is read again in the
 * background, the rest when it is next used.
 */
export function refreshAfterSale(): void {
  for (const queryKey of changedBySale) void queryClient.invalidateQueries({ queryKey });
}

const changedBySale = [
  salesSearchKey,
  saleDetailKey,
  ...notasDaVendaKeys,
  relatorioFiscalKey,
  produtosKey,
  produtosPosKey,
  clientesKey,
  movimentosCreditoClienteKey,
  abatimentosClienteKey,
  pendingSalesKey,
  contasReceberKey,
  resumoCaixaKey,
  historicoCaixaKey,
  movimentosCaixaKey,
  abatimentosCaixaKey,
  dashboardOverviewKey,
  orcamentosKey,
  ordensServicoKey,
  contratosKey,
];
