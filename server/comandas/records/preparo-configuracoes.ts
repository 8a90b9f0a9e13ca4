/*
 * Stores how a company's stations work and print, and creates that record when it is first read.
 */
import type { PreparationSettingsPayload } from '../../../src/renderer/comandas/preparo-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';

type PreparoConfiguracoes = StoredRecord & PreparationSettingsPayload;

export const preparoConfiguracoes = recordKind<PreparoConfiguracoes>('itens_preparo_configuracoes');

/** One record for each company, made with what is usual. */
export function preparationSettings(company: Records): PreparoConfiguracoes {
  // With an empty map no station starts by itself: stationWork finds no entry for its destination
  // and chooses 'pendente'.
  const usual: PreparationSettingsPayload = { iniciar_preparo_automatico: {}, modo_impressao_pedido: 'por_produto' };
  return company.first(preparoConfiguracoes, {}) ?? company.insert(preparoConfiguracoes, usual);
}
