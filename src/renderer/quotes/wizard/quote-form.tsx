import { usePrefetchQuery } from '@tanstack/react-query';
import { ArrowLeft, ArrowRight } from 'lucide-react';
import { type ReactNode, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useLocation } from 'wouter';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { isAutomotiveSegment, isTechnicalAssistanceSegment } from '../../data/company/segment-wording.ts';
import { SaveButton } from '../../shell/form/save-button.tsx';
import { StepTabs } from '../../shell/form/step-tabs.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useLatestRecord } from '../../shell/form/use-latest-record.ts';
import { usePageKeys } from '../../shell/keys/page-keys.ts';
import { PageFooter } from '../../shell/page/page-footer.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { useWayBackTo } from '../../shell/routing/use-may-open.ts';
import { useTypedWork } from '../../shell/typed-work.ts';
import { useWayBack } from '../../shell/ui/back-gesture.ts';
import { Button } from '../../shell/ui/button.tsx';
import { usePermissions } from '../../shell/use-permissions.ts';
import { OrcamentoItemsEditor } from '../lines/orcamento-items-editor.tsx';
import { useManualLine } from '../lines/use-manual-line.ts';
import { isJobChanged, useQuoteLines } from '../pricing/use-quote-lines.ts';
import { CostChangedDialog } from './cost-changed-dialog.tsx';
import { editedFields } from './quote-draft.ts';
import { type AskedQuote, type QuoteStart, readStart } from './quote-start.ts';
import { type QuoteStep, quoteSteps, stepStates } from './quote-steps.ts';
import { OrcamentoEvidenceStep } from './steps/evidence-step.tsx';
import { OrcamentoGeneralStep } from './steps/general-step.tsx';
import { OrcamentoPaymentStep } from './steps/payment-step.tsx';
import { OrcamentoReviewStep } from './steps/review-step.tsx';
import { useEvidencePhotos } from './steps/use-evidence-photos.ts';
import { useQuoteSave } from './use-quote-save.ts';

interface QuoteFormProps {
  header: ReactNode;
  asked: AskedQuote;
  start: QuoteStart;
  company: Empresa;
}

/** Holds the whole quote while it is written, and shows one step of it. */
export function QuoteForm({ header, asked, start: opened, company }: QuoteFormProps) {
  const [, navigate] = useLocation();
  const list = useWayBackTo('/orcamentos', '/pedidos');
  const { segmento } = company;
  const steps = quoteSteps(isAutomotiveSegment(segmento));
  const [step, setStep] = useState<QuoteStep>('geral');
  const panel = useRef<HTMLDivElement>(null);
  usePrefetchQuery(formasPagamentoQuery());

  const latest = useLatestRecord(opened, () => readStart(asked));
  const start = latest.record;
  const form = useForm({
    initial: start.draft,
    followsRecord: true,
    check: (draft) => ({ body: editedFields(draft, segmento), errors: {} }),
  });
  const { cliente, validade, forma_pagamento_id } = form.values;
  const lines = useQuoteLines(start.lines);
  const manual = useManualLine(lines, company.tipo_cupom === 'nfse');
  useTypedWork(isJobChanged(start, form.values, lines) || manual.isEntered);
  const photos = useEvidencePhotos(form);
  const saving = useQuoteSave({ asked, fields: form.body, lines, saveOver: latest.saveOver });
  const { temPermissao } = usePermissions();

  const states = stepStates(steps, {
    geral: cliente !== null && validade !== '',
    itens: lines.isComplete,
    evidencias: !photos.isSending,
    pagamento: forma_pagamento_id !== '',
    revisao: true,
  });
  const place = steps.findIndex(({ id }) => id === step);
  const previous = steps[place - 1]?.id;
  const next = steps[place + 1]?.id;
  const canGoOn = next !== undefined && (!states.passosBloqueados.has(next) || (step === 'itens' && manual.isEnough));

  function go(to: QuoteStep) {
    const leavesLines = steps.findIndex(({ id }) => id === to) > steps.findIndex(({ id }) => id === 'itens');
    const isHeld = leavesLines && manual.isEntered && !manual.isComplete;
    flushSync(() => setStep(isHeld ? 'itens' : to));
    if (leavesLines && !manual.settle()) return;
    // The keys go on from the new step, not from a button that is gone.
    panel.current?.focus();
  }

  function goOn() {
    if (!next) saving.finish();
    else if (canGoOn) go(next);
  }

  function goBack() {
    if (saving.isSaving) return;
    if (previous) go(previous);
    else navigate(list);
  }

  useWayBack(previous ? goBack : null);

  usePageKeys((event) => {
    if (event.key !== 'F2' || step === 'evidencias') return;
    event.preventDefault();
    goOn();
  });

  return (
    <PageFrame
      header={header}
      filters={<StepTabs passos={steps} passoAtivoId={step} onSelecionar={go} {...states} />}
      footer={
        <PageFooter>
          <Button icon={<ArrowLeft />} disabled={saving.isSaving} className="max-md:h-12" onClick={goBack}>
            {previous ? 'Voltar' : 'Voltar para lista'}
          </Button>
          {next ? (
            <Button
              variant="primary"
              disabled={!canGoOn}
              className="ml-auto max-md:h-12 max-md:flex-1 md:w-48"
              onClick={goOn}
            >
              Continuar
              <ArrowRight />
            </Button>
          ) : (
            <SaveButton
              loading={saving.isSaving}
              className="ml-auto max-md:h-12 max-md:flex-1 md:min-w-48"
              onSave={saving.finish}
            >
              {asked.source === 'editar' ? 'Atualizar Orçamento' : 'Finalizar'}
            </SaveButton>
          )}
        </PageFooter>
      }
    >
      {/* What is typed during a save would be lost with the page. */}
      <div ref={panel} tabIndex={-1} inert={saving.isSaving} className="flex flex-col gap-4 outline-none">
        {step === 'geral' && <OrcamentoGeneralStep form={form} segmento={segmento} />}
        {step === 'itens' && (
          <OrcamentoItemsEditor
            lines={lines}
            manual={manual}
            clienteId={cliente?.id}
            travarValor={!temPermissao('orcamentos:editar_valor')}
            permitirVendaEstoqueZerado={company.permitir_venda_estoque_zerado !== false}
          />
        )}
        {step === 'evidencias' && <OrcamentoEvidenceStep photos={photos} />}
        {step === 'pagamento' && <OrcamentoPaymentStep form={form} />}
        {step === 'revisao' && (
          <OrcamentoReviewStep form={form} lines={lines} showsDevice={isTechnicalAssistanceSegment(segmento)} />
        )}
      </div>
      <CostChangedDialog itens={saving.changedCosts} onCancelar={saving.review} onConfirmar={saving.save} />
    </PageFrame>
  );
}
