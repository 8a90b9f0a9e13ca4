import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { configImpressaoQuery } from '../../data/company/impressao.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { fecharComanda } from '../comanda-fechamento.ts';
import type { ComandaFechamentoResultado } from '../comanda-fechamento-record.ts';
import { refreshAfterClosing } from '../refresh-comandas.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import type { FecharComanda } from './bill.ts';
import { type ClosingFollowUp, startClosingFollowUp } from './follow-up/closing-follow-up.ts';
import { FollowUpDialogs } from './follow-up/follow-up-dialogs.tsx';
import { useComandaPix } from './pix/use-comanda-pix.tsx';

/** Closes comandas into sales, and leads on to their fiscal notes and receipts. The screen draws `dialogs`. */
export function useComandaClosing({ onClosed }: { onClosed: () => void }) {
  const wording = useMesaWording();
  const empresa = useQuery(empresaAtualQuery());
  const printers = useQuery(configImpressaoQuery());
  const tipoCupom = empresa.data?.tipo_cupom;
  const automaticMode = printers.data?.balcao?.modo_auto_impressao_venda;
  const [followUps, setFollowUps] = useState<readonly ClosingFollowUp[]>([]);
  const saving = useSave();

  const fechar: FecharComanda = (comandaId, pagamentos, adicionais) =>
    saving.run({
      row: comandaId,
      write: (once) => fecharComanda(comandaId, once({ pagamentos, adicionais })),
      success: ['Comanda fechada', 'Comanda foi fechada e convertida em venda com sucesso!'],
      failure: (error) => toast.error('Erro', apiErrorMessage(error, 'Erro ao fechar comanda')),
      refresh: refreshAfterClosing,
      onSaved: followUp,
    });

  const { startPix, pixDialogs } = useComandaPix({
    onClosed: followUp,
    isReady: !empresa.isPending && !printers.isPending,
  });

  function followUp({ venda, comanda }: Pick<ComandaFechamentoResultado, 'venda' | 'comanda'>) {
    onClosed();
    const forget = () => setFollowUps((all) => all.filter(({ vendaId }) => vendaId !== venda.id));
    const started = startClosingFollowUp({ venda, comanda, wording }, { tipoCupom, automaticMode }, forget);
    setFollowUps((all) => [...all, started]);
  }

  return {
    fechar,
    isClosing: saving.isSaving,
    startPix,
    dialogs: (
      <>
        {pixDialogs}
        {followUps.map((due) => (
          <FollowUpDialogs key={due.vendaId} followUp={due} />
        ))}
      </>
    ),
  };
}
