import { queryClient } from '../../data/query-client.ts';
import { historicoCaixaKey, movimentosCaixaKey, resumoCaixaKey, statusCaixaKey } from '../../sales/caixa.ts';

/** After a movement: done once the screens that show the register have read it again. */
export async function refreshCaixa(): Promise<void> {
  const keys = [movimentosCaixaKey, resumoCaixaKey, historicoCaixaKey, statusCaixaKey];
  await Promise.all(keys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
}
