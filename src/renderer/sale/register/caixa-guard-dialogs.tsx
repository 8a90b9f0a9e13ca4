import { CalendarClock } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { refusesArticles } from '../../shell/keys/marks.ts';
import { openWithTypeAhead } from '../../shell/keys/type-ahead.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { closeEarlierShift } from './close-earlier-shift.ts';
import { OpenCaixaDialog } from './open-caixa-dialog.tsx';
import { refreshCaixa } from './refresh-caixa.ts';

export interface CaixaGuardProps {
  /** No register is open, or that of an earlier day has to be closed first. */
  obstacle: 'closed' | 'earlier-day';
  /** The first call counts. */
  onEnd: (end: GuardEnd) => void;
}

/** "joined" is a register that somebody else has opened meanwhile. */
export type GuardEnd = 'opened' | 'joined' | 'given-up';

/** The way from what hinders a payment to an open register. */
export function CaixaGuardDialogs({ obstacle, onEnd }: CaixaGuardProps) {
  const [isOpening, setIsOpening] = useState(false);
  const giveUp = () => onEnd('given-up');

  function leaveOpening() {
    giveUp();
    // Not sooner: a screen that learns of the closing would ask its own question over the opening.
    if (obstacle === 'earlier-day') void refreshCaixa();
  }

  if (isOpening) {
    return (
      <OpenCaixaDialog
        isOpen
        onSuccess={(isOpenedHere) => onEnd(isOpenedHere ? 'opened' : 'joined')}
        onOpenChange={leaveOpening}
        overlayClassName="bg-ink/80"
      />
    );
  }
  if (obstacle === 'earlier-day') return <EarlierDayDialog onClosed={() => setIsOpening(true)} onCancel={giveUp} />;
  return (
    <Confirmation
      open
      onOpenChange={giveUp}
      title="Abra o caixa para continuar"
      description="Este faturamento precisa de um caixa aberto para atualizar corretamente a gaveta e o fechamento."
    >
      <ConfirmationCancel {...refusesArticles} />
      <Button variant="primary" data-focus onClick={() => setIsOpening(true)}>
        Abrir caixa
      </Button>
    </Confirmation>
  );
}

function EarlierDayDialog({ onClosed, onCancel }: { onClosed: () => void; onCancel: () => void }) {
  const { isSaving, run } = useSave();

  function closeRegister() {
    const closing = run({
      write: (once) =>
        closeEarlierShift(once({ valor: 0, observacoes: 'Fechamento automático — caixa do dia anterior' })),
      failure: (error) => toast.error('Não foi possível fechar o caixa', apiErrorMessage(error, 'Tente novamente.')),
    });
    void openWithTypeAhead(closing, (isClosed) => {
      if (isClosed) onClosed();
      return isClosed;
    });
  }

  return (
    <Dialog open onOpenChange={() => !isSaving && onCancel()} size="sm" overlayClassName="bg-ink/80">
      <DialogHeader
        tone="warning"
        icon={<CalendarClock />}
        title="Caixa do dia anterior ainda aberto"
        className="[&_h2]:whitespace-normal"
      />
      <DialogBody {...refusesArticles} className="space-y-2">
        <p className="text-ink-muted">
          O caixa aberto pertence a um dia anterior. Para continuar, é necessário fechá-lo e abrir o caixa de hoje.
        </p>
        <p className="font-medium">Deseja fechar o caixa atual e abrir um novo?</p>
      </DialogBody>
      <DialogFooter>
        <Button disabled={isSaving} onClick={onCancel}>
          Cancelar
        </Button>
        <Button variant="primary" data-focus busy={isSaving && 'Fechando...'} onClick={closeRegister}>
          Sim, fechar e abrir novo
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
