import type { Resource } from '../frame/resource.ts';
import { empresaResource } from './resources/empresa.ts';
import { empresaCarteiraResource } from './resources/empresa-carteira.ts';
import { empresaCatalogoResource } from './resources/empresa-catalogo.ts';
import { empresaImpressaoResource } from './resources/empresa-impressao.ts';
import { empresaImpressaoDocumentosResource } from './resources/empresa-impressao-documentos.ts';
import { empresaVerificacaoResource } from './resources/empresa-verificacao.ts';
import { pagamentosResource } from './resources/pagamentos.ts';

export const settingsResources: Resource[] = [
  empresaCarteiraResource,
  empresaCatalogoResource,
  empresaImpressaoDocumentosResource,
  empresaImpressaoResource,
  empresaVerificacaoResource,
  empresaResource,
  pagamentosResource,
];
