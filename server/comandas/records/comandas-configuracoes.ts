/*
 * Declares how a company's comanda settings are stored and hands them out, so that callers get a
 * complete record even on the first read.
 */
import type { ComandasConfiguracoesPayload } from '../../../src/renderer/comandas/comandas-configuracoes-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';

export type ComandasConfiguracoes = StoredRecord & ComandasConfiguracoesPayload;

export const comandasConfiguracoes = recordKind<ComandasConfiguracoes>('comandas_configuracoes');

/** One record for each company, made with what is usual. */
export function comandaSettings(company: Records): ComandasConfiguracoes {
  // The first read also writes: it inserts `usual`. Later reads find that record, so a changed
  // default doesn't reach companies that already have one.
  return company.first(comandasConfiguracoes, {}) ?? company.insert(comandasConfiguracoes, usual);
}

const usual: ComandasConfiguracoesPayload = {
  habilitar_couvert: false,
  couvert_valor_centavos: 0,
  habilitar_taxa_servico: false,
  taxa_servico_percentual: 10,
  enviar_para_cozinha: true,
  pedidos_digital_habilitado: false,
  habilitar_brinde: true,
  mostrar_status_pedido_cliente: false,
  travar_mesa_ao_imprimir: false,
};
