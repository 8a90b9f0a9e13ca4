import { queryClient } from '../data/query-client.ts';
import { refreshAfterSale } from '../sales/refresh-after-sale.ts';
import { pagamentosParciaisKey } from './comanda-fechamento.ts';
import { comandaKey, comandasKey, comandasTodasKey } from './comandas.ts';
import { mesasKey } from './mesas.ts';
import { cozinhaBoardKey, cozinhaPendentesKey } from './preparo.ts';

/** After any write on a comanda, its lines, its payments or a table: what is on the screen is read again in the background. */
export function refreshComandas(): void {
  for (const queryKey of changedByComanda) void queryClient.invalidateQueries({ queryKey });
}

/** After a write that may have made a sale: a close, a batch close, a partial payment. */
export function refreshAfterClosing(): void {
  refreshComandas();
  refreshAfterSale();
}

const changedByComanda = [
  comandaKey,
  comandasKey,
  comandasTodasKey,
  pagamentosParciaisKey,
  mesasKey,
  cozinhaBoardKey,
  cozinhaPendentesKey,
];
