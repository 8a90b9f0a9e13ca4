import { isAxiosError } from 'axios';
import { useState } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { refreshCaixa } from '../../sale/register/refresh-caixa.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { fecharCaixa, type NovoMovimentoCaixa, obterStatusCaixa, resumoCaixaQuery, statusCaixaKey } from '../caixa.ts';
import type { ResumoCaixa } from '../caixa-record.ts';
import { cashClosingBalance } from './shift-summary.ts';

/** The closing of the register, from its question to its success dialog. */
export function useClosing(onClosingChange: (isClosing: boolean) => void) {
  const saving = useSave();
  const [isAsking, setAsking] = useState(false);
  const [hasClosed, setHasClosed] = useState(false);
  /** The shift as it was recorded, while the success dialog shows. */
  const [justClosed, setJustClosed] = useState<ResumoCaixa>();

  /** With the balance of this moment: other stations may have sold since the question. */
  function close(observacoes: string) {
    onClosingChange(true);
    void saving.run({
      async write(once) {
        const summary = await queryClient.fetchQuery({ ...resumoCaixaQuery(), staleTime: 0 });
        await recordClosing(once({ valor: cashClosingBalance(summary), observacoes }));
        return summary;
      },
      failure(error) {
        toast.error('Erro', refusalMessage(error, 'Não foi possível fechar o caixa. Tente novamente.'));
        onClosingChange(false);
        // Somebody else may have closed it.
        void queryClient.invalidateQueries({ queryKey: statusCaixaKey });
      },
      onSaved(summary) {
        void queryClient.invalidateQueries({ queryKey: statusCaixaKey });
        setAsking(false);
        setHasClosed(true);
        setJustClosed(summary);
      },
    });
  }

  function finish() {
    setJustClosed(undefined);
    onClosingChange(false);
    void refreshCaixa();
  }

  return {
    isAsking,
    isRunning: saving.isSaving,
    hasClosed,
    justClosed,
    ask: () => setAsking(true),
    cancel: () => setAsking(false),
    close,
    finish,
  };
}

/** A closing whose answer is lost may have been recorded all the same. The register's status tells. */
async function recordClosing(closing: NovoMovimentoCaixa): Promise<void> {
  try {
    await fecharCaixa(closing);
  } catch (error) {
    if (!isAxiosError(error) || error.response) throw error;
    const caixa = await obterStatusCaixa().catch(() => null);
    if (caixa?.status !== 'fechado' || caixa.ultimoCaixa?.valor !== closing.valor) throw error;
  }
}
