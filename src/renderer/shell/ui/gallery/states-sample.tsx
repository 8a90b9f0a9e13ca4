/*
 * Shows what a list can display in place of rows: empty, loading or failed.
 */
import { Package, Plus } from 'lucide-react';
import { Button } from '../button.tsx';
import { EmptyState } from '../empty-state.tsx';
import { ErrorState } from '../error-state.tsx';
import { LoadingRows } from '../tables/loading-rows.tsx';
import { toast } from '../toast.ts';
import { Sample } from './sample.tsx';

/**
 * Answers three cards in a fragment, so the parent's grid places each by its own column span.
 * Retrying only raises a toast, and the error stays on view.
 */
export function StatesSample() {
  return (
    <>
      <Sample title="Vazio" className="lg:col-span-4">
        <EmptyState
          icon={<Package />}
          title="Nenhum produto encontrado"
          description="Comece adicionando seu primeiro produto"
        >
          <Button icon={<Plus />}>Adicionar Produto</Button>
        </EmptyState>
      </Sample>
      <Sample title="Carregando" className="lg:col-span-4">
        <LoadingRows />
      </Sample>
      <Sample title="Erro" className="lg:col-span-4">
        <ErrorState onRetry={() => toast.info('Tentando novamente')} />
      </Sample>
    </>
  );
}
