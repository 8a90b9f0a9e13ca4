import type { UseQueryResult } from '@tanstack/react-query';
import { Check } from 'lucide-react';
import { type ComponentProps, useEffect } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { SideSheet } from '../../shell/ui/dialogs/side-sheet.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { Loading } from '../../shell/ui/loading.tsx';
import { toast } from '../../shell/ui/toast.ts';

interface SettingsSheetProps extends Omit<ComponentProps<typeof SideSheet>, 'open' | 'footer'> {
  /** What the form is filled from. */
  reads: readonly UseQueryResult[];
  readFailure: string;
  /** The form is filled. */
  isReady: boolean;
  isSaving: boolean;
  onSave: () => void;
}

/** The frame of settings that are saved whole: neither fields nor button show before they have been read. */
export function SettingsSheet({
  reads,
  readFailure,
  isReady,
  isSaving,
  onSave,
  children,
  ...sheet
}: SettingsSheetProps) {
  const hasFailed = !isReady && reads.some((read) => read.isFetchedAfterMount && read.isError);

  useEffect(() => {
    if (hasFailed) toast.error('Erro ao carregar', readFailure);
  }, [hasFailed, readFailure]);

  const saveButton = (
    <Button variant="confirm" icon={<Check />} className="max-sm:h-12 max-sm:w-full" busy={isSaving} onClick={onSave}>
      Salvar configurações
    </Button>
  );

  return (
    <SideSheet {...sheet} open isLocked={isSaving} footer={isReady && saveButton}>
      {isReady && children}
      {hasFailed && (
        <ErrorState
          title="Erro ao carregar"
          description={readFailure}
          retrying={reads.some((read) => read.isFetching)}
          onRetry={() => Promise.all(reads.map((read) => read.refetch()))}
        />
      )}
      {!isReady && !hasFailed && <Loading>Carregando...</Loading>}
    </SideSheet>
  );
}

/** Only this opening's own read may fill a form that is saved whole. */
export function isFreshlyRead({ isFetchedAfterMount, isSuccess }: UseQueryResult): boolean {
  return isFetchedAfterMount && isSuccess;
}
