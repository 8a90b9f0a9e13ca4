import { useQuery } from '@tanstack/react-query';
import { useEffect, useLayoutEffect, useSyncExternalStore } from 'react';
import { empresaAtualQuery, empresasQuery } from '../data/company/empresa.ts';
import { queryClient } from '../data/query-client.ts';
import { AppSidebar } from '../shell/app-sidebar.tsx';
import { isDialogOpen } from '../shell/keys/open-dialogs.ts';
import { useStore } from '../shell/store.ts';
import { isTouchScreen } from '../shell/ui/touch-screen.ts';
import { useCompanyId } from '../shell/use-company-id.ts';
import { ActionDialogs } from './action-dialogs.tsx';
import { PdvCart } from './cart/pdv-cart.tsx';
import { Checkout } from './checkout/checkout.tsx';
import { currentSale, isSavingSale } from './current-sale.ts';
import { FinishedSaleDialogs } from './finished/finished-sale-dialogs.tsx';
import { endUndo, giveUpSale } from './give-up-sale.ts';
import { IdleOverlay } from './idle/idle-overlay.tsx';
import { PdvActionBar } from './pdv-action-bar.tsx';
import { RegisterCheck } from './register-check.tsx';
import { useRingUp } from './ringing/use-ring-up.tsx';
import { PdvProductSearch } from './search/pdv-product-search.tsx';
import { focusSearchBox } from './search/search-box.ts';
import { useStrayTyping } from './stray-typing.ts';
import { keepUnfinishedSale } from './unfinished-sale.ts';
import { useCounterActions } from './use-counter-actions.ts';
import { useDoubtNotice } from './use-doubt-notice.ts';
import { useIdleScreen } from './use-idle-screen.ts';

interface PdvScreenProps {
  /** For whoever would take the counter off the screen in the middle of a payment. */
  onPayingChange?: (isPaying: boolean) => void;
}

/** The counter. */
export function PdvScreen({ onPayingChange }: PdvScreenProps) {
  const companyId = useCompanyId();
  const { data: company } = useQuery(empresaAtualQuery());
  useLayoutEffect(() => keepUnfinishedSale(companyId), [companyId]);
  useEffect(() => endUndo, []);

  // Only whether there are any: a scan redraws the cart, not every dialog of the counter.
  const hasLines = useSyncExternalStore(currentSale.subscribe, () => currentSale.get().items.length > 0);
  const isSaving = useStore(isSavingSale);
  const { isIdle, wake, restAfterSale } = useIdleScreen(hasLines);
  const { ringUp, dialogs: ringingDialogs } = useRingUp({ company, onStart: wake });
  const actions = useCounterActions();
  const isPaying = actions.openDialog === 'payment';
  useEffect(() => {
    // Each sale begins with the company's rules as they are by then.
    void queryClient.invalidateQueries(empresasQuery());
  }, [hasLines]);
  useStrayTyping();
  useDoubtNotice(() => actions.run('secondCopy'));

  useEffect(() => {
    // On a touch screen the focus would bring up a keyboard over the cart.
    if (!isIdle && !isDialogOpen() && !isTouchScreen()) focusSearchBox();
  }, [isIdle, isSaving, actions.openDialog]);

  return (
    <div className="flex h-dvh">
      <AppSidebar />
      <main
        aria-busy={isSaving}
        inert={isSaving}
        data-entered={hasLines || undefined}
        className="relative flex min-w-0 flex-1 flex-col"
      >
        <PdvCart
          company={company}
          search={<PdvProductSearch onProductSelect={ringUp} captureEnabled={!isPaying} />}
          actionButtons={<PdvActionBar actions={actions} />}
          onFinalize={() => actions.run('payment')}
          onCancel={giveUpSale}
        />
        {isIdle && <IdleOverlay company={company} onWake={wake} />}
      </main>
      <Checkout
        isOpen={isPaying}
        onClose={() => actions.close('payment')}
        onSold={restAfterSale}
        onPayingChange={onPayingChange}
      />
      <ActionDialogs actions={actions} onProductSelect={ringUp} onLoaded={wake} />
      {ringingDialogs}
      <FinishedSaleDialogs company={company} />
      <RegisterCheck company={company} />
    </div>
  );
}
