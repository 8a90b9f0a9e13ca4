import { CloudOff, RefreshCw } from 'lucide-react';
import { Button } from './button.tsx';
import { EmptyState } from './empty-state.tsx';

interface ErrorStateProps {
  title?: string;
  description?: string;
  onRetry: () => void;
  retrying?: boolean;
}

/** In the place of what could not be read. Rows that are already on the screen stay there instead. */
export function ErrorState({
  title = 'Erro no servidor',
  description = 'Não conseguimos conectar ao servidor. Verifique sua conexão e tente novamente.',
  onRetry,
  retrying = false,
}: ErrorStateProps) {
  return (
    <div role="alert">
      <EmptyState tone="danger" icon={<CloudOff />} title={title} description={description}>
        <Button icon={<RefreshCw />} busy={retrying} onClick={onRetry}>
          Tentar Novamente
        </Button>
      </EmptyState>
    </div>
  );
}
