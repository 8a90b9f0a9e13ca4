import { Coins, LoaderCircle, RefreshCw } from 'lucide-react';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { MethodGrid } from './method-grid.tsx';
import type { Payment } from './use-payment.ts';

export function MethodStep({ payment: { methods, method, chooseMethod } }: { payment: Payment }) {
  if (methods.list.length > 0) return <MethodGrid methods={methods.list} chosen={method} onChoose={chooseMethod} />;
  if (methods.isLoading)
    return <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando formas..." />;
  return (
    <EmptyState icon={<Coins />} title="Nenhuma forma encontrada.">
      {methods.isError && (
        <Button icon={<RefreshCw />} onClick={methods.retry}>
          Tentar Novamente
        </Button>
      )}
    </EmptyState>
  );
}
