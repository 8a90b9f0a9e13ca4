import { isAxiosError } from 'axios';
import { useEffect, useState } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { obterIntegracaoIfood, sincronizarPedidosIfood } from '../../../settings/ifood/integracao-ifood.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { deliveryPedidosKey } from '../../pedido-delivery-record.ts';

const IFOOD_SYNC_INTERVAL_MS = 30_000;

export type IfoodSync = ReturnType<typeof useIfoodSync>;

/** Fetches the marketplace's orders without a word every half minute, and when the user wants it. */
export function useIfoodSync() {
  const [isActive, setActive] = useState(false);
  const [isRefused, setRefused] = useState(false);
  const saving = useSave();

  useEffect(() => {
    let isOpen = true;
    async function pass() {
      try {
        const { configurado, ativo } = await obterIntegracaoIfood();
        if (!isOpen) return;
        setActive(configurado && ativo);
        if (!configurado || !ativo) return setRefused(false);
        const answer = await importOrders(setRefused);
        if (isOpen && answer.ativo && hasNews(answer.stats)) void refreshOrders();
      } catch {
        // The next pass asks again.
      }
    }
    const timer = setInterval(pass, IFOOD_SYNC_INTERVAL_MS);
    void pass();
    return () => {
      isOpen = false;
      clearInterval(timer);
    };
  }, []);

  function synchronise() {
    void saving.run({
      async write() {
        const answer = await importOrders(setRefused);
        if (!answer.ativo) return;
        await refreshOrders();
        const { importados, atualizados } = answer.stats;
        toast.success('iFood sincronizado', `${importados} importado(s), ${atualizados} atualizado(s).`);
      },
      failure: (error) => toast.error('Erro ao sincronizar iFood', apiErrorMessage(error)),
    });
  }

  return {
    isActive,
    /** No orders come until the shop's store is authorised again. */
    isRefused,
    isSyncing: saving.isSaving,
    synchronise,
  };
}

/** Only this call tells: a shop that never had iFood may be refused its status, too. */
async function importOrders(tellRefused: (isRefused: boolean) => void) {
  try {
    const answer = await sincronizarPedidosIfood();
    tellRefused(false);
    return answer;
  } catch (error) {
    if (isUnauthorised(error)) tellRefused(true);
    throw error;
  }
}

/** Of whichever day is on the screen by now. */
function refreshOrders(): Promise<void> {
  return queryClient.invalidateQueries({ queryKey: deliveryPedidosKey });
}

function hasNews({ importados, atualizados }: { importados: number; atualizados: number }): boolean {
  return importados > 0 || atualizados > 0;
}

function isUnauthorised(error: unknown): boolean {
  return isAxiosError<{ erro?: string }>(error) && error.response?.data?.erro === 'IFOOD_NAO_AUTORIZADO';
}
