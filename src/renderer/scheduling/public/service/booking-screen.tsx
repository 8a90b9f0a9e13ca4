import { useState } from 'react';
import { useForm } from '../../../shell/form/use-form.ts';
import { useWayBack } from '../../../shell/ui/back-gesture.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { BackButton, BookingFrame, CompanyCard } from '../booking-frame.tsx';
import { readCustomerCache } from '../customer-cache.ts';
import type { AgendaPublica, ServicoPublico } from '../public-booking-record.ts';
import { AddedDialog } from './added-dialog.tsx';
import { ConfirmDialog } from './confirm-dialog.tsx';
import { checkCustomer } from './customer-form.ts';
import { DoneView } from './done-view.tsx';
import { Selection } from './selection.tsx';
import { Summary } from './summary.tsx';
import { useBooking } from './use-booking.ts';

interface BookingScreenProps {
  slug: string;
  empresa: AgendaPublica['empresa'];
  servico: ServicoPublico;
  onBack: () => void;
}

export function BookingScreen({ slug, empresa, servico, onBack }: BookingScreenProps) {
  const booking = useBooking(slug, servico);
  const [initial] = useState(() => ({ ...readCustomerCache(slug), observacoes: '' }));
  const form = useForm({ initial, check: checkCustomer });
  const [dialog, setDialog] = useState<'added' | 'confirm' | null>(null);
  const { cart, selection } = booking;
  const count = cart.length + (selection ? 1 : 0);

  /** The cart as the summary last showed it: the back gesture shows a newer one there before it leaves the page. */
  const [seenCart, setSeenCart] = useState(cart);
  useWayBack(
    {
      selection: cart === seenCart ? null : () => booking.show('summary'),
      summary: leaveSummary,
      done: null,
    }[booking.view],
  );

  function leaveSummary() {
    if (booking.isBooking) return;
    setSeenCart(cart);
    booking.show('selection');
  }

  function addAnother() {
    if (!booking.addSelection()) return;
    toast.success('Serviço adicionado', 'Serviço adicionado com sucesso. Você pode adicionar mais ou continuar.');
  }

  function goOn() {
    if (selection && !booking.addSelection()) return;
    if (selection && cart.length === 0) setDialog('added');
    else booking.show('summary');
  }

  function confirm() {
    if (!form.validate((message) => toast.error('Atenção', message))) return;
    setDialog(null);
    if (cart.length === 0) toast.error('Atenção', 'Adicione pelo menos um serviço');
    else booking.book(form.body);
  }

  if (booking.view === 'done') return <DoneView booked={booking.booked} onBack={onBack} />;
  const isSummary = booking.view === 'summary';
  return (
    <BookingFrame
      action={<BackButton onClick={onBack} disabled={booking.isBooking} />}
      dialog={
        dialog === 'added' ? (
          <AddedDialog
            onClose={() => setDialog(null)}
            onContinue={() => setDialog('confirm')}
            onAddMore={() => {
              setDialog(null);
              booking.clearSelection();
            }}
          />
        ) : (
          dialog === 'confirm' && (
            <ConfirmDialog
              form={form}
              confirmText={confirmText(cart.length)}
              onClose={() => setDialog(null)}
              onConfirm={confirm}
            />
          )
        )
      }
      footer={
        isSummary ? (
          <>
            <Button
              variant="confirm"
              size="lg"
              busy={booking.isBooking && 'Confirmando...'}
              onClick={() => setDialog('confirm')}
            >
              {confirmText(cart.length)}
            </Button>
            <Button size="lg" disabled={booking.isBooking} onClick={leaveSummary}>
              Voltar
            </Button>
          </>
        ) : (
          <Button variant="primary" size="lg" disabled={count === 0} onClick={goOn}>
            {count === 0 ? 'Continuar' : `Continuar com ${count} serviço(s)`}
          </Button>
        )
      }
    >
      <CompanyCard {...empresa} />
      {isSummary ? (
        <Summary booking={booking} />
      ) : (
        <Selection servico={servico} booking={booking}>
          <Button size="lg" className="w-full" disabled={!selection} onClick={addAnother}>
            Adicionar mais serviço
          </Button>
        </Selection>
      )}
    </BookingFrame>
  );
}

const confirmText = (count: number) => `Confirmar ${count} Agendamento(s)`;
