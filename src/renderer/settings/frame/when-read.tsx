import { LoaderCircle } from 'lucide-react';
import type { ReactNode } from 'react';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { readStateOf, type SettingsRead } from './use-settings-read.ts';

export interface ReadTexts {
  loadingText?: string;
  failureText?: string;
}

interface WhenReadProps extends ReadTexts {
  reads: readonly SettingsRead[];
  children: ReactNode;
}

/** Shows its children once all reads have succeeded; until then that it loads, or the failure with a retry. */
export function WhenRead({
  reads,
  loadingText,
  failureText = 'Não foi possível carregar as configurações.',
  children,
}: WhenReadProps) {
  const state = readStateOf(reads);
  if (state === 'ready') return children;
  if (state === 'loading') return <SettingsLoading text={loadingText} />;

  const failed = reads.filter(({ hasFailed }) => hasFailed);
  return (
    <ErrorState
      title="Erro ao carregar"
      description={failureText}
      retrying={failed.some(({ isFetching }) => isFetching)}
      onRetry={() => {
        for (const read of failed) read.retry();
      }}
    />
  );
}

export function SettingsLoading({ text = 'Carregando...' }: { text?: string }) {
  return (
    <p role="status" className="flex items-center justify-center gap-2 py-16 text-ink-muted">
      <LoaderCircle className="size-5 animate-spin" />
      {text}
    </p>
  );
}
