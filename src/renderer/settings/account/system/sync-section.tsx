import { RefreshCw } from 'lucide-react';
import { toastApiError } from '../../../data/api-error.ts';
import { useBackendStatus } from '../../../data/backend-status.ts';
import { queryClient } from '../../../data/query-client.ts';
import { useSyncProgress } from '../../../data/sync/use-sync-progress.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { syncNow } from './sync-now.ts';
import { momentText, SystemFacts, SystemProgress } from './system-facts.tsx';

export function SyncSection() {
  const { isBackendOnline } = useBackendStatus();
  const { isRunning, message, progress, finishedAt } = useSyncProgress();
  const syncing = useSave();
  const isBusy = syncing.isSaving || isRunning;

  const sync = () =>
    syncing.run({
      write: syncNow,
      success: [
        'Sincronização concluída',
        'A fila local foi enviada e os dados online foram atualizados no banco local.',
      ],
      failure: (error) =>
        toastApiError(toast.error, error, 'Erro na sincronização', 'Verifique a conexão e tente novamente.'),
      refresh: () => void queryClient.invalidateQueries(),
    });

  return (
    <SectionCard
      icon={RefreshCw}
      title="Sincronizar agora"
      description="Envia o que estiver na fila offline para o servidor e puxa do online tudo o que o desktop precisar atualizar no banco local."
    >
      <SystemFacts
        facts={{
          Status: isBackendOnline ? 'Servidor online' : 'Servidor offline',
          'Última sincronização': momentText(finishedAt),
        }}
      />
      <Button
        variant="primary"
        icon={<RefreshCw />}
        className="sm:self-start"
        busy={isBusy && 'Sincronizando...'}
        disabled={!isBackendOnline}
        onClick={sync}
      >
        Sincronizar agora
      </Button>
      {/* While the queue is being sent, the progress is still the 100 of the run before. */}
      {isBusy && (
        <SystemProgress label={message || 'Sincronizando dados do desktop'} percent={isRunning ? progress : 0} />
      )}
      {!isBackendOnline && (
        <Notice tone="warning">
          O servidor precisa estar online para enviar pendências e atualizar o cache local.
        </Notice>
      )}
    </SectionCard>
  );
}
