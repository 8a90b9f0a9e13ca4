import { useQuery } from '@tanstack/react-query';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { offeredExtras } from '../closing/bill.ts';
import { guestCount, noteGuests, useCountedGuests } from '../closing/counted-guests.ts';
import { HeadCountField } from '../closing/extras-box.tsx';
import type { Comanda } from '../comanda-record.ts';
import { comandasConfiguracoesQuery } from '../comandas-configuracoes.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { printAccount } from './print-account.ts';

/** Where guests pay a cover, they are counted beside it, for the paper tells them what to pay. */
export function PrintAccountButton({ comanda }: { comanda: Comanda }) {
  const wording = useMesaWording();
  const printing = useActionFeedback();
  const persons = useCountedGuests(comanda);
  // Also keeps cover and service fee fresh for the account.
  const { coverCentavos } = offeredExtras(useQuery(comandasConfiguracoesQuery()).data);
  const isCoverOpen = comanda.status === 'aberta' && !comanda.soma_paga_parcial_centavos && coverCentavos > 0;

  function print() {
    if (printing.state !== 'idle') return;
    void printing.runWithFeedback(() => printAccount(comanda, wording, guestCount(persons)));
  }

  return (
    <>
      {isCoverOpen && (
        <span className="ml-2 flex items-center gap-2 text-ink-muted">
          <span aria-hidden="true">Couvert para</span>
          <HeadCountField
            label="Couvert para quantas pessoas"
            value={persons}
            onChange={(typed) => noteGuests(comanda, typed)}
          />
        </span>
      )}
      <IconButton label="Imprimir comanda" aria-busy={printing.isLoading} onClick={print}>
        <ActionFeedbackIcon state={printing.state} />
      </IconButton>
    </>
  );
}
