import { apiClient } from '../data/api-client.ts';
import { pathSegment } from '../data/path-segment.ts';
import type { PrecoLoteItem } from './produto-record.ts';

/** Answers how many products changed, and under which id the change can be undone, if it can. */
export async function alterarPrecosEmLote(change: {
  itens: PrecoLoteItem[];
}): Promise<{ alteracao_id?: string; alterados: number }> {
  return (await apiClient.post('/produtos/precos-em-lote', change)).data;
}

/** Products that were changed again since are left as they are, and answered as `ignorados`. */
export async function desfazerAlteracaoPrecosEmLote(
  alteracaoId: string,
): Promise<{ restaurados: number; ignorados: unknown[] }> {
  return (await apiClient.post(`/produtos/precos-em-lote/${pathSegment(alteracaoId)}/desfazer`, {})).data;
}
