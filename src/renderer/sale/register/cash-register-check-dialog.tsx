import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { formatDateBR } from '../../data/dates.ts';
import { continuarCaixa } from '../../sales/caixa.ts';
import { isCaixaAberto, type StatusCaixa, type UltimoCaixa } from '../../sales/caixa-record.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { refusesArticles } from '../../shell/keys/marks.ts';
import { openWithTypeAhead } from '../../shell/keys/type-ahead.ts';
import { Button } from '../../shell/ui/button.tsx';
import { CashRegister } from '../../shell/ui/cash-register.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { closeEarlierShift } from './close-earlier-shift.ts';
import { OpenCaixaDialog } from './open-caixa-dialog.tsx';
import { refreshCaixa } from './refresh-caixa.ts';

interface CashRegisterCheckDialogProps extends StatusCaixa {
  isOpen: boolean;
  /** It was dismissed, or its work is done. */
  onClose: () => void;
  /** The user goes on with a register, kept or new. */
  onContinue: () => void;
  /** The company closes its register every day. */
  fechamentoDiarioObrigatorio?: boolean;
}

/** Keep it mounted while `isOpen` is false: the opening that it has begun goes on. */
export function CashRegisterCheckDialog({
  isOpen,
  onClose,
  onContinue,
  status,
  ultimoCaixa,
  precisaConfirmar,
  fechamentoDiarioObrigatorio = false,
}: CashRegisterCheckDialogProps) {
  const [isOpening, setIsOpening] = useState(false);
  /** The session closed from here, which the status may still tell as open. */
  const [closedId, setClosedId] = useState<string | null>(null);
  const { isSaving, run } = useSave();

  const session = isCaixaAberto({ status }) && ultimoCaixa?.id !== closedId ? ultimoCaixa : null;
  const isFromEarlierDay = precisaConfirmar || status === 'aberto_antigo';
  const mayKeep = session !== null && !(isFromEarlierDay && fechamentoDiarioObrigatorio);
  const mayOpen = session === null || isFromEarlierDay;

  function keep({ id }: UltimoCaixa) {
    void run({
      row: id,
      write: () => continuarCaixa(id),
      success: ['Caixa mantido', 'Você continuará utilizando o caixa aberto.'],
      failure: (error) => toast.error('Erro ao continuar caixa', apiErrorMessage(error)),
      refresh: () => void refreshCaixa(),
      onSaved: goOn,
    });
  }

  function prepareOpening() {
    if (session?.tipo !== 'abertura') return setIsOpening(true);
    const closing = run({
      row: session.id,
      write: (once) =>
        closeEarlierShift(once({ valor: 0, observacoes: 'Fechado automaticamente para abrir novo caixa' })),
      failure: (error) => toast.error('Erro ao preparar novo caixa', apiErrorMessage(error)),
      refresh: () => void refreshCaixa(),
      onSaved: () => setClosedId(session.id),
    });
    // The amount for the new register is typed meanwhile.
    void openWithTypeAhead(closing, (isClosed) => {
      setIsOpening(isClosed);
      return isClosed;
    });
  }

  function goOnWithNew(isOpenedHere: boolean) {
    if (isOpenedHere) toast.success('Novo caixa aberto', 'Um novo caixa foi iniciado com sucesso.');
    goOn();
  }

  function goOn() {
    onContinue();
    onClose();
  }

  return (
    <>
      <Dialog open={isOpen || isOpening} onOpenChange={() => !isSaving && onClose()} size="sm">
        <DialogHeader icon={<CashRegister />} title="Verificação de Caixa" />
        <DialogBody {...refusesArticles} className="space-y-2">
          <p className="text-base font-medium">{findingOf(session, isFromEarlierDay)}</p>
          <p className="text-ink-muted [&>b]:font-semibold [&>b]:text-ink">
            {session ? (
              <Choices mayKeep={mayKeep} mayOpen={mayOpen} />
            ) : (
              'Deseja abrir um novo caixa para iniciar as vendas?'
            )}
          </p>
        </DialogBody>
        <DialogFooter aria-busy={isSaving}>
          {mayKeep && (
            <Button variant="primary" data-focus onClick={() => keep(session)}>
              Continuar
            </Button>
          )}
          {mayOpen && (
            <Button variant={mayKeep ? 'secondary' : 'primary'} data-focus onClick={prepareOpening}>
              Abrir Novo Caixa
            </Button>
          )}
        </DialogFooter>
      </Dialog>
      <OpenCaixaDialog
        isOpen={isOpening}
        onOpenChange={setIsOpening}
        onSuccess={goOnWithNew}
        overlayClassName="bg-ink/80"
      />
    </>
  );
}

function findingOf(session: UltimoCaixa | null, isFromEarlierDay: boolean): string {
  if (!session) return 'Nenhum caixa aberto foi encontrado.';
  const opening = session.criadoEm.replace(/,? (\d\d:\d\d):\d\d$/, ' às $1');
  if (!isFromEarlierDay) return `Já existe um caixa aberto desde ${opening}.`;
  const until = session.continuarUsoDate ? ` até ${formatDateBR(session.continuarUsoDate)}` : '';
  return `Encontramos um caixa aberto em ${opening}${until}.`;
}

function Choices({ mayKeep, mayOpen }: { mayKeep: boolean; mayOpen: boolean }) {
  if (!mayOpen) return 'Você pode continuar normalmente com este caixa.';
  return mayKeep ? (
    <>
      Deseja <b>continuar com esse caixa</b> ou <b>abrir um novo caixa</b>?
    </>
  ) : (
    <>
      Esta empresa exige o <b>fechamento diário do caixa</b>. É necessário fechar o caixa atual e abrir um novo para
      continuar.
    </>
  );
}
