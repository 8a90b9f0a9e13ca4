import { Store } from 'lucide-react';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';

export function StoreNotFound() {
  return (
    <main className="flex min-h-dvh items-center justify-center p-4">
      <EmptyState
        icon={<Store />}
        title="Não encontramos essa loja"
        description="Confira o link que você recebeu. Se ele estiver certo, a loja pode estar fora do ar por um instante."
      >
        <StorefrontPrimaryButton onClick={() => window.location.reload()}>Tentar de novo</StorefrontPrimaryButton>
      </EmptyState>
    </main>
  );
}
