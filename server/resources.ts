import type { Resource } from './frame/resource.ts';
import { authResource } from './resources/auth.ts';
import { avisosResource } from './resources/avisos.ts';
import { cadastrosResource } from './resources/cadastros.ts';
import { caixaResource } from './resources/caixa.ts';
import { clientesResource } from './resources/clientes.ts';
import { clientesCreditoResource } from './resources/clientes-credito.ts';
import { clientesListasResource } from './resources/clientes-listas.ts';
import { colaboradoresResource } from './resources/colaboradores.ts';
import { colaboradoresComissoesResource } from './resources/colaboradores-comissoes.ts';
import { colaboradoresCondicoesResource } from './resources/colaboradores-condicoes.ts';
import { colaboradoresPermissoesResource } from './resources/colaboradores-permissoes.ts';
import { colaboradoresValesResource } from './resources/colaboradores-vales.ts';
import { comandasResource } from './resources/comandas.ts';
import { comandasFechamentoResource } from './resources/comandas-fechamento.ts';
import { comandasItensResource } from './resources/comandas-itens.ts';
import { comandasMesasResource } from './resources/comandas-mesas.ts';
import { dashboardResource } from './resources/dashboard.ts';
import { deliveryPedidosResource } from './resources/delivery-pedidos.ts';
import { dimensoesResource } from './resources/dimensoes.ts';
import { empresaResource } from './resources/empresa.ts';
import { empresaCarteiraResource } from './resources/empresa-carteira.ts';
import { empresaCatalogoResource } from './resources/empresa-catalogo.ts';
import { empresaImpressaoResource } from './resources/empresa-impressao.ts';
import { empresaImpressaoDocumentosResource } from './resources/empresa-impressao-documentos.ts';
import { empresaVerificacaoResource } from './resources/empresa-verificacao.ts';
import { estacoesPreparoResource } from './resources/estacoes-preparo.ts';
import { estoqueResource } from './resources/estoque.ts';
import { fiscalResource } from './resources/fiscal.ts';
import { healthResource } from './resources/health.ts';
import { itensPreparoResource } from './resources/itens-preparo.ts';
import { itensPreparoImpressaoResource } from './resources/itens-preparo-impressao.ts';
import { lembretesResource } from './resources/lembretes.ts';
import { onboardingResource } from './resources/onboarding.ts';
import { orcamentosResource } from './resources/orcamentos.ts';
import { ordensServicoResource } from './resources/ordens-servico.ts';
import { pagamentosResource } from './resources/pagamentos.ts';
import { pagamentosPixResource } from './resources/pagamentos-pix.ts';
import { produtosResource } from './resources/produtos.ts';
import { produtosCombosResource } from './resources/produtos-combos.ts';
import { produtosComponentesResource } from './resources/produtos-componentes.ts';
import { produtosPromocaoResource } from './resources/produtos-promocao.ts';
import { servicosResource } from './resources/servicos.ts';
import { servicosPublicosResource } from './resources/servicos-publicos.ts';
import { syncResource } from './resources/sync.ts';
import { uploadsResource } from './resources/uploads.ts';
import { vendasResource } from './resources/vendas.ts';
import { vendasDividasResource } from './resources/vendas-dividas.ts';
import { vendasEstornosResource } from './resources/vendas-estornos.ts';

/** One line per REST resource, in alphabetical order. */
export const resources: Resource[] = [
  authResource,
  avisosResource,
  cadastrosResource,
  caixaResource,
  clientesResource,
  clientesCreditoResource,
  clientesListasResource,
  colaboradoresResource,
  colaboradoresComissoesResource,
  colaboradoresCondicoesResource,
  colaboradoresPermissoesResource,
  colaboradoresValesResource,
  comandasResource,
  comandasFechamentoResource,
  comandasItensResource,
  comandasMesasResource,
  dashboardResource,
  deliveryPedidosResource,
  dimensoesResource,
  empresaResource,
  empresaCarteiraResource,
  empresaCatalogoResource,
  empresaImpressaoResource,
  empresaImpressaoDocumentosResource,
  empresaVerificacaoResource,
  estacoesPreparoResource,
  estoqueResource,
  fiscalResource,
  healthResource,
  itensPreparoResource,
  itensPreparoImpressaoResource,
  lembretesResource,
  onboardingResource,
  orcamentosResource,
  ordensServicoResource,
  pagamentosResource,
  pagamentosPixResource,
  produtosResource,
  produtosCombosResource,
  produtosComponentesResource,
  produtosPromocaoResource,
  servicosResource,
  servicosPublicosResource,
  syncResource,
  uploadsResource,
  vendasResource,
  vendasDividasResource,
  vendasEstornosResource,
];
