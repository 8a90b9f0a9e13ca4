import { useQuery } from '@tanstack/react-query';
import { Clock } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { horariosFuncionamentoQuery } from '../../../data/company/horarios-funcionamento.ts';
import { queryClient } from '../../../data/query-client.ts';
import { businessWeekOf, isOpenNow } from '../../../settings/hours/business-hours-rules.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../../shell/ui/dialogs/confirmation.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { alternarStatusDelivery, buscarConfiguracoesDelivery, deliverySettingsQuery } from './delivery-settings.ts';

const HOURS_REFRESH_MS = 30_000;

/** Tells whether the store takes orders at this time, and opens or closes it. */
export function StoreStateButton({ now, takesIfoodOrders }: { now: Date; takesIfoodOrders: boolean }) {
  const { data: settings } = useQuery(deliverySettingsQuery());
  const { data: hours } = useQuery({ ...horariosFuncionamentoQuery(), refetchInterval: HOURS_REFRESH_MS });
  const saving = useSave();
  const [asksTo, setAsksTo] = useState<'open' | 'close' | null>(null);

  const isOpen = settings?.aberto ?? true;
  const isOutsideBusinessHours = hours !== undefined && !isOpenNow(businessWeekOf(hours), now);
  const state = isOutsideBusinessHours ? states.outside : states[isOpen ? 'open' : 'closed'];

  function press() {
    if (!isOutsideBusinessHours) return setAsksTo(isOpen ? 'close' : 'open');
    toast.warning(
      'Fora do horário de funcionamento',
      'Ajuste os horários de funcionamento nas configurações para alterar o status da loja.',
    );
  }

  function change(wanted: 'open' | 'close') {
    void saving.run({
      write: () => switchStore(wanted === 'open'),
      success: ({ aberto }) => (aberto ? news.opened : news.closed),
      failure: (error) => toast.error('Erro', apiErrorMessage(error, 'Erro ao alterar status')),
      refresh: () => queryClient.invalidateQueries(deliverySettingsQuery()),
    });
  }

  const question = questions[asksTo ?? 'close'];
  const goesOn = takesIfoodOrders && question === questions.close;
  return (
    <>
      <Button
        icon={state.mark}
        busy={saving.isSaving && state.text}
        disabled={!settings}
        onClick={press}
        className={classes('rounded-full border-transparent px-3', state.look)}
      >
        {state.text}
      </Button>
      <Confirmation
        open={asksTo !== null}
        onOpenChange={(open) => !open && setAsksTo(null)}
        title={question.title}
        description={goesOn ? `${question.description} ${IFOOD_GOES_ON}` : question.description}
      >
        <ConfirmationCancel />
        <ConfirmationAction variant={question.variant} onClick={() => asksTo && change(asksTo)}>
          {question.action}
        </ConfirmationAction>
      </Confirmation>
    </>
  );
}

/** The route only turns the state over: somebody else may have done so, or an earlier try whose answer was lost. */
async function switchStore(open: boolean) {
  const current = await buscarConfiguracoesDelivery();
  return (current.aberto ?? true) === open ? current : alternarStatusDelivery();
}

const states = {
  open: {
    text: 'Loja aberta',
    mark: <span className="size-2 animate-pulse rounded-full bg-white" />,
    look: 'bg-success text-white hover:bg-success-strong',
  },
  outside: {
    text: 'Fechado (fora do horário)',
    mark: <Clock />,
    look: 'cursor-default bg-sunken text-ink-muted',
  },
  closed: {
    text: 'Loja fechada',
    mark: <span className="size-2 rounded-full bg-white/60" />,
    look: 'bg-danger text-white hover:bg-danger-strong',
  },
};

const questions = {
  close: {
    title: 'Fechar loja?',
    description: 'Sua loja ficará fechada e os clientes não poderão fazer novos pedidos pelo delivery.',
    action: 'Fechar loja',
    variant: 'danger',
  },
  open: {
    title: 'Abrir loja?',
    description: 'Sua loja ficará aberta e os clientes poderão fazer pedidos pelo delivery.',
    action: 'Abrir loja',
    variant: 'confirm',
  },
} as const;

const IFOOD_GOES_ON =
  'O iFood continua recebendo pedidos: para parar lá também, crie uma pausa em Configurações, Integrações, Gerenciar loja.';

const news = {
  opened: ['Delivery aberto', 'Sua loja está aceitando pedidos de delivery.'],
  closed: ['Delivery fechado', 'Sua loja não está aceitando pedidos de delivery no momento.'],
} as const;
