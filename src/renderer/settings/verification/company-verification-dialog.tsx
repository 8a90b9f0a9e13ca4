/*
 * Polls the verification record, reduces it to progress and shows one step of it at a time. The
 * documents come first and the analysis takes the position after the last of them, so a single
 * index picks what is drawn. That index is the user's choice until the first open step moves, at
 * which point the view follows the progress.
 */
import { ShieldCheck } from 'lucide-react';
import { useState } from 'react';
import { verificacaoQuery } from '../../data/company/verificacao.ts';
import { StepTabs } from '../../shell/form/step-tabs.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { useSettingsRead } from '../frame/use-settings-read.ts';
import { WhenRead } from '../frame/when-read.tsx';
import { AnalysisStep } from './analysis-step.tsx';
import { DocumentStep } from './document-step.tsx';
import { GatewayBrandBadge } from './gateway-brand-badge.tsx';
import { type VerificationProgress, verificationProgress } from './verification-progress.ts';

interface CompanyVerificationDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

/** Follows the company's verification with the payment gateway, and watches it for as long as it is open. */
export function CompanyVerificationDialog({ open, onOpenChange }: CompanyVerificationDialogProps) {
  return (
    <Dialog open={open} onOpenChange={onOpenChange}>
      <DialogHeader
        icon={<ShieldCheck />}
        title="Verificacao da empresa"
        subtitle="Envie os documentos pelo portal do gateway para liberar sua carteira."
      />
      <DialogBody>
        <WatchedVerification />
      </DialogBody>
      <DialogFooter>
        <GatewayBrandBadge />
      </DialogFooter>
    </Dialog>
  );
}

function WatchedVerification() {
  // Asks again every 15 seconds while mounted. `select` derives the progress for this reader, and
  // the cache keeps the raw record, which the start of a verification overwrites under the same
  // key.
  const status = useSettingsRead({ ...verificacaoQuery(), select: verificationProgress, refetchInterval: 15_000 });
  return (
    <WhenRead reads={[status]} failureText="Não foi possível consultar a verificação da empresa.">
      {status.data && <Steps progress={status.data} />}
    </WhenRead>
  );
}

function Steps({ progress }: { progress: VerificationProgress }) {
  const { state, documents, errorText, firstOpenStep } = progress;
  // The choice is stored with the first open step it was made under, so the next line can tell
  // when it is out of date.
  const [chosen, setChosen] = useState({ step: firstOpenStep, firstOpenStep });
  // Setting state during render restarts it at once, without painting the old step; the comparison
  // keeps it from looping. If the user looks at step 2 while step 0 is open and a poll finds
  // document 0 approved, the view moves to step 1. Polls that leave the first open step alone keep
  // the choice.
  if (chosen.firstOpenStep !== firstOpenStep) setChosen({ step: firstOpenStep, firstOpenStep });
  const goTo = (step: number) => setChosen({ step, firstOpenStep });

  const last = documents.length;
  // With 3 documents `last` is 3, the analysis. The minimum keeps an earlier choice in range if
  // the list gets shorter.
  const current = state === 'approved' ? last : Math.min(chosen.step, last);
  // Undefined at `last`, also when there are no documents at all; that is what selects
  // `AnalysisStep` below.
  const document = documents[current];
  const place = { number: current + 1, count: last + 1, onBack: () => goTo(current - 1) };
  // Positions as strings, to match the tab ids. Pending documents fall in neither set.
  const stepsWith = (wanted: string) =>
    new Set(documents.flatMap(({ status }, step) => (status === wanted ? [String(step)] : [])));

  return (
    <div className="flex flex-col gap-4">
      {state !== 'approved' && last > 0 && (
        <StepTabs
          passos={[...documents, { label: 'Analise' }].map(({ label }, step) => ({ id: String(step), label }))}
          passoAtivoId={String(current)}
          passosConcluidos={stepsWith('approved')}
          passosComErro={stepsWith('rejected')}
          onSelecionar={(step) => goTo(Number(step))}
        />
      )}
      {document ? (
        <DocumentStep place={place} document={document} errorText={errorText} onNext={() => goTo(current + 1)} />
      ) : (
        <AnalysisStep place={place} progress={progress} />
      )}
    </div>
  );
}
