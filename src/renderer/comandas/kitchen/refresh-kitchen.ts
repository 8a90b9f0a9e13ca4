import { queryClient } from '../../data/query-client.ts';
import { cozinhaBoardKey, cozinhaHistoricoKey, cozinhaPendentesKey } from '../preparo.ts';
import { refreshComandas } from '../refresh-comandas.ts';

/** After a change made elsewhere. */
export function refreshKitchenLists(): void {
  for (const queryKey of [cozinhaBoardKey, cozinhaHistoricoKey, cozinhaPendentesKey]) {
    void queryClient.invalidateQueries({ queryKey });
  }
}

/** After a change of status, which the comanda's line follows. */
export function refreshAfterPreparation(): void {
  refreshComandas();
  void queryClient.invalidateQueries({ queryKey: cozinhaHistoricoKey });
}
