/*
 * Lets the owner switch payment methods on and off in the company just created. The list comes
 * from a query, and each row writes its own change to the server and then into that query's cached
 * list, from which the rows are drawn again. Nothing is gathered for the continue button, which
 * only moves on.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { LoaderCircle } from 'lucide-react';
import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import {
  ativarFormaPagamento,
  desativarFormaPagamento,
  todasFormasPagamentoQuery,
} from '../../data/company/formas-pagamento.ts';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { useSave } from '../form/use-save.ts';
import { PaymentMethodIcon } from '../payment-method-icon.tsx';
import { ErrorState } from '../ui/error-state.tsx';
import { Switch } from '../ui/fields/switch.tsx';
import { toast } from '../ui/toast.ts';
import { OnboardingLayout } from './onboarding-layout.tsx';
import { ONBOARDING_STEPS } from './onboarding-steps.ts';

/** Each switch is saved at once, in the new company. */
export function PaymentsStep({ onContinue }: { onContinue: () => void }) {
  return (
    <OnboardingLayout step={ONBOARDING_STEPS[3]} onContinue={onContinue}>
      <PaymentMethods />
    </OnboardingLayout>
  );
}

function PaymentMethods() {
  const { data: methods, isError, isFetching, refetch } = useQuery(todasFormasPagamentoQuery());
  // A list that is already there stays on screen even if fetching it again fails; the error takes
  // its place only when there is none.
  if (!methods) {
    if (isError) return <ErrorState onRetry={refetch} retrying={isFetching} />;
    return (
      <p role="status" className="flex items-center gap-2 py-8 text-ink-muted">
        <LoaderCircle className="size-5 animate-spin text-accent" />
        Carregando formas de pagamento...
      </p>
    );
  }
  return (
    <>
      <ul className="grid gap-3 md:grid-cols-2">
        {offeredMethods(methods).map((method) => (
          <PaymentMethodRow key={method.id} method={method} />
        ))}
      </ul>
      <p className="mt-4 text-ink-muted">Pagamentos online podem ser configurados depois nas configurações.</p>
    </>
  );
}

/** What goes through the payment gateway needs an account there first. */
function offeredMethods(methods: FormaPagamento[]): FormaPagamento[] {
  // A method is left out only if both flags are set. The filter also makes a new array, which
  // matters because sort works in place and would otherwise reorder the cached list. A missing
  // ordens counts as 0, so values of 2, none and 1 come out as none, 1, 2.
  return methods
    .filter(({ usa_gateway, online_disponivel }) => !(usa_gateway && online_disponivel))
    .sort((a, b) => (a.ordens ?? 0) - (b.ordens ?? 0));
}

function PaymentMethodRow({ method: { id, nome, descricao, icon_classe, ativo } }: { method: FormaPagamento }) {
  const queryClient = useQueryClient();
  const { isSaving, run } = useSave();
  // The position asked for, read only while saving. Its starting value is therefore not shown.
  const [wanted, setWanted] = useState(false);

  function change(active: boolean) {
    void run({
      async write() {
        // Set before the request, so the switch shows the new position without waiting for the
        // server.
        setWanted(active);
        await (active ? ativarFormaPagamento(id) : desativarFormaPagamento(id));
        // Reached only once the server has accepted the change. After a failure the cached list is
        // untouched, and the switch falls back to the old position when saving ends. A list that
        // is not cached stays undefined.
        queryClient.setQueryData(todasFormasPagamentoQuery().queryKey, (methods) =>
          methods?.map((method) => (method.id === id ? { ...method, ativo: active } : method)),
        );
      },
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível alterar a forma de pagamento.'),
    });
  }

  return (
    <li>
      <Switch
        checked={isSaving ? wanted : Boolean(ativo)}
        // A disabled button would lose the focus.
        aria-disabled={isSaving}
        onCheckedChange={change}
        className="w-full flex-row-reverse rounded-card bg-surface p-4 shadow-card"
      >
        <span className="min-w-0 flex-1">
          <strong className="block text-base font-semibold">{nome}</strong>
          <span className="block text-ink-muted">{descricao}</span>
        </span>
        <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-sunken text-ink-muted">
          <PaymentMethodIcon iconClass={icon_classe} />
        </span>
      </Switch>
    </li>
  );
}
