import { queryClient } from '../../data/query-client.ts';
import { historicoCaixaKey, movimentosCaixaKey, resumoCaixaKey } from '../../sales/caixa.ts';
import { comissoesKey } from '../comissoes.ts';

/** An advance may have come out of the cash drawer. */
export async function refreshAfterAdvance(): Promise<void> {
  for (const queryKey of [resumoCaixaKey, historicoCaixaKey, movimentosCaixaKey]) {
    void queryClient.invalidateQueries({ queryKey });
  }
  await queryClient.invalidateQueries({ queryKey: comissoesKey });
}
