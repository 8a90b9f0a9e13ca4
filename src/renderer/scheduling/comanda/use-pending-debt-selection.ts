import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { askAgain } from '../../data/ask-again.ts';
import { queryClient } from '../../data/query-client.ts';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import { pendingSalesQuery, registrarAbatimentoVenda } from '../../sales/contas-receber.ts';
import { saleDebt } from '../../sales/receivables/sale-debt-rules.ts';
import type { Once } from '../../shell/form/retry-ids.ts';
import type { DebtToSettle, debtsMethod } from './billing-rules.ts';

const FRESH_FOR_MS = 15_000;

/** A customer's open sales, and which of them are paid along with a comanda. Another customer begins with none chosen. */
export function usePendingDebtSelection(clienteId: string | null) {
  const query = { ...pendingSalesQuery(clienteId), staleTime: FRESH_FOR_MS };
  const { data: vendasPendentes = [] } = useQuery(query);
  const [choice, setChoice] = useState({ clienteId, ids: noSales });
  const selecionadas = choice.clienteId === clienteId ? choice.ids : noSales;
  const choose = (ids: ReadonlySet<string>) => setChoice({ clienteId, ids });
  const vendasSelecionadas = vendasPendentes.filter(({ id }) => selecionadas.has(id));

  return {
    vendasPendentes,
    selecionadas,
    vendasSelecionadas,
    dividaSelecionadaCentavos: owedCentavos(vendasSelecionadas),
    /** Waits for the sales. Those that can't be read keep nobody from paying: they count as none. */
    async temDivida(): Promise<boolean> {
      if (!clienteId) return false;
      return owedCentavos(await queryClient.fetchQuery(query).catch(() => [])) > 0;
    },
    toggleSelecionar: (id: string) =>
      choose(new Set(selecionadas.has(id) ? [...selecionadas].filter((one) => one !== id) : [...selecionadas, id])),
    selecionarTodas: () => choose(new Set(vendasPendentes.map(({ id }) => id))),
    limparSelecao: () => choose(noSales),
  };
}

const noSales: ReadonlySet<string> = new Set();

function owedCentavos(sales: readonly VendaPendente[]): number {
  return sales.reduce((sum, sale) => sum + saleDebt(sale).totalAtualizadoCentavos, 0);
}

/** Tries every debt, one payment after the other, and answers those of which something stays open. */
export async function quitarDividasSelecionadas(
  debts: readonly DebtToSettle[],
  method: ReturnType<typeof debtsMethod>,
  once: Once,
): Promise<DebtToSettle[]> {
  const unsettled: DebtToSettle[] = [];
  for (const debt of debts) {
    for (const payment of debt.payments) {
      // The sale is part of what `once` names: equal amounts on two sales are two payments.
      const { vendaId, ...body } = once({ vendaId: debt.vendaId, ...payment, ...method });
      const isPaid = await askAgain(() => registrarAbatimentoVenda(vendaId, body)).then(
        () => true,
        () => false,
      );
      if (!isPaid && !unsettled.includes(debt)) unsettled.push(debt);
    }
  }
  return unsettled;
}
