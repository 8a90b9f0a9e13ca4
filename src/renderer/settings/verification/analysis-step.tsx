/*
 * Turns the state of the verification into a notice, a button and, before anything is sent, a
 * question to confirm. The button stores the question that belongs to the current state, and its
 * confirmation starts the verification through the same call whether it is a first start, a retry
 * or an update of links. The answer goes into the cache of the verification query, which brings
 * new progress back to this step. An approved company sees a closing message instead.
 */
import { ShieldCheck } from 'lucide-react';
import { useState } from 'react';
import { iniciarVerificacao, verificacaoQuery } from '../../data/company/verificacao.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { gatewayFailure } from './gateway-texts.ts';
import { StatusBox, StepFrame, type StepPlace } from './step-frame.tsx';
import type { VerificationProgress } from './verification-progress.ts';

interface AnalysisStepProps {
  place: StepPlace;
  progress: VerificationProgress;
}

/** The last step, where the verification is started, tried again or found complete. */
export function AnalysisStep({ place, progress: { state, stage, errorText } }: AnalysisStepProps) {
  // Keeps the question itself, not a flag: if a poll changes the state while the confirmation is
  // open, its wording stays what the user was asked. The hook has to stand above the early return,
  // since hooks must run in the same order on each render.
  const [asked, setAsked] = useState<Question | null>(null);
  if (state === 'approved') {
    return (
      <EmptyState
        tone="success"
        icon={<ShieldCheck />}
        title="Verificacao concluida"
        description="A verificacao da empresa foi concluida com sucesso. Sua carteira esta ativa."
      />
    );
  }

  // 'rejected' has no entry in `TEXTS`. Its notice follows the stage reached, so a rejection at
  // 'links pending' shows the text about updating the links. For the remaining states, state and
  // stage are the same.
  const { notice } = TEXTS[state === 'sync failure' ? state : stage];
  // A rejected company is offered the retry wording of 'sync failure'. For 'in progress' the
  // question is null, which disables the button.
  const { caption, question } = TEXTS[state === 'rejected' ? 'sync failure' : state];
  return (
    <StepFrame
      place={place}
      title="Iniciar verificacao"
      description="Quando todos os documentos forem aprovados, a verificacao sera concluida automaticamente."
      action={
        <Button variant="primary" disabled={!question} onClick={() => setAsked(question)}>
          {caption}
        </Button>
      }
    >
      {state === 'rejected' && (
        <StatusBox tone="danger" heading="Tentativa recusada">
          {errorText || 'Revise os documentos e tente novamente.'}
        </StatusBox>
      )}
      {state === 'sync failure' && (
        <StatusBox tone="warning" heading="Falha temporaria na sincronizacao">
          {errorText}
        </StatusBox>
      )}
      <Notice>{notice}</Notice>
      {asked && <StartConfirmation question={asked} onClose={() => setAsked(null)} />}
    </StepFrame>
  );
}

function StartConfirmation({ question, onClose }: { question: Question; onClose: () => void }) {
  const { run, isSaving } = useSave();

  function start() {
    const { queryKey } = verificacaoQuery();
    void run({
      // The response replaces the cached record, so it must have the shape that `verificacaoQuery`
      // reads. Readers that derive progress from that key update at once. If the request fails,
      // the cache is not touched.
      write: async () => queryClient.setQueryData(queryKey, await iniciarVerificacao()),
      success: ['Verificacao iniciada', 'O gateway sera sincronizado em instantes.'],
      failure: gatewayFailure('Erro ao iniciar verificacao', 'Não foi possível iniciar a verificacao.'),
      refresh: [queryKey],
      onSaved: onClose,
    });
  }

  // The dialog is mounted open, so a reported change can only mean closing; it is ignored while
  // the request runs.
  return (
    <Confirmation open onOpenChange={() => !isSaving && onClose()} title={question.title} description={question.text}>
      <ConfirmationCancel disabled={isSaving} />
      <Button variant="primary" busy={isSaving} onClick={start}>
        {question.answer}
      </Button>
    </Confirmation>
  );
}

interface Question {
  title: string;
  text: string;
  answer: string;
}

/**
 * Keyed by the three stages plus 'sync failure'. A new state needs an entry here or a substitute
 * in the two lookups of `AnalysisStep`.
 */
const TEXTS = {
  'sync failure': {
    notice: 'A verificacao continua pendente. Tente novamente para reprocessar.',
    caption: 'Tentar novamente',
    question: {
      title: 'Tentar novamente a verificacao?',
      text: 'Vamos reprocessar a sincronizacao com o gateway.',
      answer: 'Confirmar nova tentativa',
    },
  },
  'links pending': {
    notice: 'A conta foi iniciada no gateway. Atualize os links para enviar os documentos pelo portal.',
    caption: 'Atualizar links',
    question: {
      title: 'Atualizar links de verificacao?',
      text: 'Vamos buscar novamente no gateway os links de envio dos documentos.',
      answer: 'Confirmar inicio',
    },
  },
  'in progress': {
    notice: 'Verificacao em andamento. Os documentos estao sendo analisados pelo gateway.',
    caption: 'Em andamento...',
    question: null,
  },
  'not started': {
    notice: 'Inicie a verificacao para criar sua conta no gateway de pagamentos.',
    caption: 'Iniciar verificacao',
    question: {
      title: 'Iniciar verificacao da empresa?',
      text: 'Vamos criar sua conta no gateway. Os links de envio de documentos serao gerados automaticamente.',
      answer: 'Confirmar inicio',
    },
  },
};
