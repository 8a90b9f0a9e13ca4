import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { CashRegisterCheckDialog } from '../../sale/register/cash-register-check-dialog.tsx';
import { WaitingPage } from '../../shell/start-up/waiting-page.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import { statusCaixaQuery } from '../caixa.ts';
import type { StatusCaixa } from '../caixa-record.ts';
import { CashClosingPage } from './cash-closing-page.tsx';

/** Reads the register's status and shows what belongs to it. Another shift starts the page afresh. */
export function CashClosingRoute() {
  const query = useQuery(statusCaixaQuery());
  const { temPermissao } = usePermissions();
  const isPhone = useMobileViewport();
  const [caixa, setCaixa] = useState<StatusCaixa>();
  const [isClosing, setClosing] = useState(false);

  const asks = caixa?.status === 'aberto_antigo' && !!caixa.ultimoCaixa && temPermissao('caixa:abertura') && !isPhone;
  // The question and the closing both change the status, and must not be swept away by it.
  const latest = query.isFetchedAfterMount && query.isSuccess && query.data;
  if (latest && latest !== caixa && !asks && !isClosing) setCaixa(latest);

  if (!caixa) {
    if (!query.isFetchedAfterMount) return <WaitingPage>Carregando status do caixa...</WaitingPage>;
    return (
      <main className="grid min-h-dvh place-content-center">
        <ErrorState
          title="Erro ao verificar status do caixa."
          onRetry={() => query.refetch()}
          retrying={query.isFetching}
        />
      </main>
    );
  }
  if (asks) {
    return (
      <CashRegisterCheckDialog
        isOpen
        status="aberto"
        precisaConfirmar
        ultimoCaixa={caixa.ultimoCaixa}
        onClose={() => {}}
        onContinue={async () => setCaixa((await query.refetch()).data)}
      />
    );
  }
  if (!knownStatuses.includes(caixa.status)) {
    return <main className="grid min-h-dvh place-content-center text-base text-ink-muted">Status desconhecido...</main>;
  }
  return (
    <CashClosingPage key={`${caixa.status} ${caixa.ultimoCaixa?.id}`} caixa={caixa} onClosingChange={setClosing} />
  );
}

const knownStatuses: readonly string[] = ['aberto', 'aberto_antigo', 'fechado'];
