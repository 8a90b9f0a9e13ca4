import { isAxiosError } from 'axios';
import { useState } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { refreshCaixa } from '../../sale/register/refresh-caixa.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { fecharCaixa, type NovoMovimentoCaixa, obterStatusCaixa, statusCaixaKey } from '../caixa.ts';
import type { ResumoCaixa } from '../caixa-record.ts';
import { cashClosingBalance } from './shift-summary.ts';

/** The closing of the register, from its question to its success dialog. */
export function useClosing(onClosingChange: (isClosing: boolean) => void) {
  const saving = useSave();
  const [isAsking, setAsking] = useState(false);
  const [hasClosed, setHasClosed] = useState(false);
  /** The shift as it was recorded, while the success dialog shows. */
  const [justClosed, setJustClosed] = useState<ResumoCaixa>();

  function close(summary: ResumoCaixa, observacoes: string) {
    onClosingChange(true);
    void saving.run({
      write: (once) => recordClosing(once({ valor: cashClosingBalance(summary), observacoes })),
      failure(error) {
        toast.error('Erro', refusalMessage(error, 'Não foi possível fechar o caixa. Tente novamente.'));
        onClosingChange(false);
      },
      refresh: [statusCaixaKey],
      onSaved() {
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
