import type { Resource } from '../frame/resource.ts';
import { comandasResource } from './resources/comandas.ts';
import { comandasFechamentoResource } from './resources/comandas-fechamento.ts';
import { comandasItensResource } from './resources/comandas-itens.ts';
import { comandasMesasResource } from './resources/comandas-mesas.ts';
import { comandasPublicoResource } from './resources/comandas-publico.ts';
import { estacoesPreparoResource } from './resources/estacoes-preparo.ts';
import { itensPreparoResource } from './resources/itens-preparo.ts';
import { itensPreparoImpressaoResource } from './resources/itens-preparo-impressao.ts';

export const comandasResources: Resource[] = [
  comandasFechamentoResource,
  comandasItensResource,
  comandasMesasResource,
  comandasPublicoResource,
  comandasResource,
  estacoesPreparoResource,
  itensPreparoImpressaoResource,
  itensPreparoResource,
];
