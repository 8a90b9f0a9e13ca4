import { Lock, LockOpen, Printer } from 'lucide-react';
import { useState } from 'react';
import { goToAppEntry } from '../../data/session/app-entry.ts';
import { OpenCaixaDialog } from '../../sale/register/open-caixa-dialog.tsx';
import { refreshCaixa } from '../../sale/register/refresh-caixa.ts';
import { leavePage } from '../../shell/leaving.ts';
import { CaixaCardsSkeleton, CaixaClosingSkeleton } from '../../shell/page/caixa-closing-skeleton.tsx';
import { PageBanner } from '../../shell/page/page-banner.tsx';
import { useTypedWork } from '../../shell/typed-work.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { CashRegister } from '../../shell/ui/cash-register.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { isCaixaAberto, type StatusCaixa } from '../caixa-record.ts';
import { BalanceCard } from './balance-card.tsx';
import { CaixaClosedDialog, ConfirmClosingDialog } from './closing-dialogs.tsx';
import { CashSummaryModelChooser } from './print/cash-summary-model-chooser.tsx';
import { useCashSummaryPrint } from './print/use-cash-summary-print.ts';
import { ShiftStatusLine } from './shift-status-line.tsx';
import { shiftDescription } from './shift-summary.ts';
import { SummaryCards } from './summary-cards.tsx';
import { useClosing } from './use-closing.ts';
import { useShiftSummary } from './use-shift-summary.ts';

interface CashClosingPageProps {
  caixa: StatusCaixa;
  /** True from the confirmed closing until it has failed or its success dialog is left. */
  onClosingChange: (isClosing: boolean) => void;
}

/** The current shift or a past day's: to read, to print, and to close or open the register. */
export function CashClosingPage({ caixa, onClosingChange }: CashClosingPageProps) {
  const shift = useShiftSummary();
  const closing = useClosing(onClosingChange);
  const [note, setNote] = useState('');
  const [isOpening, setOpening] = useState(false);
  const isPhone = useMobileViewport();
  const { summary, day } = shift;
  const isOpen = isCaixaAberto(caixa) && !closing.hasClosed;
  useTypedWork(isOpen && note.trim() !== '');
  const printing = useCashSummaryPrint(closing.justClosed ?? summary, {
    isOpen,
    day,
    openedOn: caixa.ultimoCaixa?.dataAbertura,
    note,
  });

  function askToClose() {
    // Other stations may have sold, or closed the register, since it was read.
    void refreshCaixa();
    closing.ask();
  }

  function chooseDay(next: string) {
    closing.cancel();
    shift.chooseDay(next);
  }

  const openButton = !day && !isOpen && (
    <Button size="lg" variant="confirm" icon={<LockOpen />} className="max-md:w-full" onClick={() => setOpening(true)}>
      Abrir Caixa
    </Button>
  );

  if (shift.isFirstRead) return <CaixaClosingSkeleton />;
  return (
    <main className="mx-auto flex min-h-dvh max-w-400 flex-col">
      <PageBanner
        icon={CashRegister}
        title={isOpen ? 'Fechamento de Caixa' : 'Caixa Fechado'}
        description={summary && shiftDescription(summary)}
        buttonText="Voltar para o Sistema"
        onButtonClick={() => leavePage(goToAppEntry)}
      />
      <div className="space-y-4 p-4 md:px-6">
        {isPhone && openButton}
        <ShiftStatusLine isOpen={isOpen} periodo={summary?.periodo} day={day} onDayChange={chooseDay} />
        {summary ? (
          <>
            <SummaryCards summary={summary} isOpen={isOpen} />
            <BalanceCard summary={summary} isOpen={isOpen} note={note} onNoteChange={setNote}>
              <Button
                size="lg"
                icon={<Printer />}
                title="Imprimir fechamento de caixa"
                busy={printing.isPrinting && 'Imprimindo...'}
                onClick={printing.chooseModel}
              >
                Imprimir
              </Button>
              {!day && isOpen && (
                <Button
                  size="lg"
                  variant="danger"
                  icon={<Lock />}
                  busy={closing.isRunning && 'Fechar Caixa'}
                  onClick={askToClose}
                >
                  Fechar Caixa
                </Button>
              )}
              {!isPhone && openButton}
            </BalanceCard>
          </>
        ) : shift.hasFailed ? (
          <Card>
            <ErrorState title="Erro ao carregar resumo do caixa" onRetry={shift.readAgain} retrying={shift.isReading} />
          </Card>
        ) : (
          <div role="status" aria-label="Carregando" className="animate-pulse space-y-4">
            <CaixaCardsSkeleton />
          </div>
        )}
      </div>

      {closing.isAsking && summary && (
        <ConfirmClosingDialog
          summary={summary}
          isUpToDate={!shift.isReading}
          isRunning={closing.isRunning}
          onConfirm={() => closing.close(note)}
          onCancel={closing.cancel}
        />
      )}
      {closing.justClosed && (
        <CaixaClosedDialog
          summary={closing.justClosed}
          isPrinting={printing.isPrinting}
          onPrint={printing.chooseModel}
          onClose={closing.finish}
        />
      )}
      <CashSummaryModelChooser {...printing.chooser} />
      <OpenCaixaDialog isOpen={isOpening} onOpenChange={setOpening} />
    </main>
  );
}
