import { usePrefetchQuery } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { changeText } from '../../sale/payment/change-text.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { ComandaPagamento } from '../comanda-fechamento-record.ts';
import { refreshAfterClosing } from '../refresh-comandas.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import type { FecharComanda } from './bill.ts';
import { type ClosingFollowUp, startClosingFollowUp } from './follow-up/closing-follow-up.ts';
import { FollowUpDialogs } from './follow-up/follow-up-dialogs.tsx';
import { closeComanda, useLostClosings } from './follow-up/lost-closings.ts';
import { useUnfollowedClosings } from './follow-up/unfollowed-closings.ts';
import { useFollowUpHabits } from './follow-up/use-follow-up-habits.ts';
import { useComandaPix } from './pix/use-comanda-pix.tsx';

/** Closes comandas into sales, and leads on to their fiscal notes and receipts. The screen draws `dialogs`. */
export function useComandaClosing({ onClosed }: { onClosed: () => void }) {
  const wording = useMesaWording();
  const { isReady, ...habits } = useFollowUpHabits();
  const [followUps, setFollowUps] = useState<readonly ClosingFollowUp[]>([]);
  const started = useRef(new Set<string>());
  const unfollowed = useUnfollowedClosings();
  const saving = useSave();
  // Until the payment methods are there, the closing's first field is the discount, and would take the cash that quick hands type.
  usePrefetchQuery(formasPagamentoQuery());

  const fechar: FecharComanda = (comandaId, pagamentos, adicionais) =>
    saving.run({
      row: comandaId,
      write: (once) => closeComanda(comandaId, once({ pagamentos, adicionais })),
      success: closedNews(pagamentos),
      failure: (error) => toast.error('Erro', apiErrorMessage(error, 'Erro ao fechar comanda')),
      refresh: refreshAfterClosing,
      onSaved: onClosed,
    });

  useLostClosings(({ comandaId, body }) =>
    saving.run({
      row: comandaId,
      write(once) {
        // Tells it from a try with other values, which may have been taken as well.
        once({ pagamentos: body.pagamentos, adicionais: body.adicionais });
        return closeComanda(comandaId, body);
      },
      success: closedNews(body.pagamentos),
      // Reading the list after a failure would have this tried again at once, and so on. It is read every few seconds anyway.
      failure: () => undefined,
      onSaved: refreshAfterClosing,
    }),
  );

  const { startPix, pixDialogs } = useComandaPix({ onClosed, isReady });

  useEffect(() => {
    const due = isReady ? unfollowed.filter(({ venda }) => !started.current.has(venda.id)) : [];
    for (const closed of due) {
      const { id } = closed.venda;
      started.current.add(id);
      const forget = () => setFollowUps((all) => all.filter(({ vendaId }) => vendaId !== id));
      const begun = startClosingFollowUp({ ...closed, wording }, habits, forget);
      setFollowUps((all) => [...all, begun]);
    }
  }, [unfollowed, isReady]);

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

function closedNews(pagamentos: readonly ComandaPagamento[]) {
  const text = `${changeText(pagamentos)}Comanda foi fechada e convertida em venda com sucesso!`;
  return ['Comanda fechada', text] as const;
}
