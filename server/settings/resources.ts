/*
 * Gathers the settings resources into one list. A resource such as empresaCarteiraResource is a
 * function that registers its routes when it is called, so importing it adds no route by itself.
 */
import type { Resource } from '../frame/resource.ts';
import { empresaResource } from './resources/empresa.ts';
import { empresaCarteiraResource } from './resources/empresa-carteira.ts';
import { empresaImpressaoResource } from './resources/empresa-impressao.ts';
import { empresaVerificacaoResource } from './resources/empresa-verificacao.ts';
import { fiscalConfiguracaoResource } from './resources/fiscal-configuracao.ts';
import { integracaoWhatsappResource } from './resources/integracao-whatsapp.ts';
import { integracoesIfoodResource } from './resources/integracoes-ifood.ts';
import { integracoesIfoodMerchantResource } from './resources/integracoes-ifood-merchant.ts';
import { notificacoesConfigResource } from './resources/notificacoes-config.ts';
import { pagamentosResource } from './resources/pagamentos.ts';

/**
 * A new resource has to be entered here as well as imported, or it is missing from what this list
 * hands on.
 */
export const settingsResources: Resource[] = [
  empresaCarteiraResource,
  empresaImpressaoResource,
  empresaVerificacaoResource,
  empresaResource,
  fiscalConfiguracaoResource,
  integracaoWhatsappResource,
  integracoesIfoodResource,
  integracoesIfoodMerchantResource,
  notificacoesConfigResource,
  pagamentosResource,
];
