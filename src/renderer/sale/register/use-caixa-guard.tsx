import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { obterStatusCaixa } from '../../sales/caixa.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { CaixaGuardDialogs, type CaixaGuardProps, type GuardEnd } from './caixa-guard-dialogs.tsx';

/** Money is taken only into an open register. The screen draws `caixaGuardModal`, which opens one where it is needed. */
export function useCaixaGuard() {
  const { data: company } = useQuery({ ...empresaAtualQuery(), staleTime: 5 * 60 * 1000 });
  const [waiting, setWaiting] = useState<CaixaGuardProps | null>(null);
  const { isSaving, run } = useSave();
  // A screen that goes away under the question has given up.
  useEffect(() => () => waiting?.onEnd('given-up'), [waiting]);

  /**
   * Answers what the action answers, once it has run; false when it never will: the check failed, the user gave up, or an
   * earlier call is still under way. What the action throws is the caller's to tell.
   */
  async function ensureCaixaAberto<Outcome>(action: () => Outcome | Promise<Outcome>): Promise<Outcome | false> {
    let outcome: Outcome | false = false;
    await run({
      async write() {
        if (await isReady()) outcome = await action();
      },
      failure(error) {
        throw error;
      },
    });
    return outcome;
  }

  async function isReady(): Promise<boolean> {
    try {
      const { status, precisaConfirmar } = await obterStatusCaixa();
      if (status !== 'aberto') return leadToOpening('closed');
      return precisaConfirmar && company?.caixa_fechamento_diario ? leadToOpening('earlier-day') : true;
    } catch (error) {
      toast.error('Não foi possível verificar o caixa', apiErrorMessage(error, 'Tente novamente.'));
      return false;
    }
  }

  async function leadToOpening(obstacle: CaixaGuardProps['obstacle']): Promise<boolean> {
    const end = await new Promise<GuardEnd>((onEnd) => setWaiting({ obstacle, onEnd }));
    setWaiting(null);
    if (end === 'opened') toast.success('Caixa pronto', 'Agora voce pode concluir o faturamento sem sair desta tela.');
    return end !== 'given-up';
  }

  return {
    ensureCaixaAberto,
    checkingStatus: isSaving && !waiting,
    caixaGuardModal: waiting && <CaixaGuardDialogs {...waiting} />,
  };
}
