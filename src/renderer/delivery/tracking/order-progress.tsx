import { Bike, Check, CookingPot, House, ReceiptText, ShoppingBag, Store } from 'lucide-react';
import { Link } from 'wouter';
import { classes } from '../../shell/ui/classes.ts';
import type { PublicDeliveryOrder } from '../storefront/api/public-order-record.ts';
import {
  clockTime,
  scheduledTime,
  trackingStatusBanner,
  trackingStepIndex,
  trackingSteps,
  trackingStepTimes,
} from './tracking-rules.ts';

interface OrderProgressProps {
  order: PublicDeliveryOrder;
  storeLink: string;
  /** While its Pix can still be paid, at the store's page. */
  onPay: (() => void) | undefined;
  readAt: Date;
}

type StepState = 'done' | 'now' | 'later';

const deliveryIcons = [ReceiptText, CookingPot, Bike, House];
const pickupIcons = [ReceiptText, CookingPot, ShoppingBag, Store];

/** How far an order is, in words, as a bar and step by step. */
export function OrderProgress({ order, storeLink, onPay, readAt }: OrderProgressProps) {
  const { title, text } = trackingStatusBanner(order);
  const schedule = scheduledTime(order);
  const isPickup = order.tipo_entrega === 'retirar';
  const isDelivered = order.status === 'entregue';
  const current = trackingStepIndex(order.status);
  const times = trackingStepTimes(order);
  const icons = isPickup ? pickupIcons : deliveryIcons;
  const steps = trackingSteps(isPickup).map((name, index) => ({
    name,
    time: times[index] ?? '',
    Icon: icons[index] ?? ReceiptText,
    state: stepState(index, current, isDelivered),
  }));

  return (
    <section className="mb-2 bg-surface px-4 py-5">
      <div aria-live="polite">
        <h2 className="text-xl font-semibold">{title}</h2>
        <p className="mt-1 text-ink-muted">{text}</p>
        {schedule && <p className="mt-2 font-semibold text-accent-ink">Agendado pra {schedule}</p>}
      </div>
      {onPay && (
        <Link href={storeLink} onClick={onPay} className={`mt-4 ${mainLink}`}>
          Pagar com Pix
        </Link>
      )}
      <div aria-hidden="true" className="mt-4 flex gap-1.5">
        {steps.map(({ name, state }) => (
          <span key={name} className={classes('h-1.5 flex-1 rounded-full', segmentLook[state])} />
        ))}
      </div>
      <ol aria-label="Etapas do pedido" className="mt-5">
        {steps.map(({ name, time, Icon, state }) => (
          <li
            key={name}
            aria-current={state === 'now' ? 'step' : undefined}
            className="group relative flex items-center gap-3 pb-4 last:pb-0"
          >
            <span
              aria-hidden="true"
              className={classes(
                'absolute top-9 bottom-0 left-4.5 w-0.5 -translate-x-1/2 group-last:hidden',
                state === 'done' ? 'bg-(--delivery-primary)' : 'bg-line',
              )}
            />
            <span className={classes('flex size-9 shrink-0 items-center justify-center rounded-full', iconLook[state])}>
              {state === 'done' ? <Check className="size-5" /> : <Icon className="size-5" />}
            </span>
            <span className={classes('flex-1', state === 'later' ? 'text-ink-faint' : 'font-semibold')}>
              {name}
              {state === 'now' && <span className="ml-2 text-xs text-(--delivery-primary)">agora</span>}
            </span>
            {time && state !== 'later' && <time className="text-ink-muted">{time}</time>}
          </li>
        ))}
      </ol>
      {isDelivered ? (
        <Link href={storeLink} className={`mt-5 ${mainLink}`}>
          Pedir de novo
        </Link>
      ) : (
        <p className="mt-5 text-xs text-ink-muted">
          Esta página se atualiza sozinha · última atualização {clockTime(readAt)}.
        </p>
      )}
    </section>
  );
}

const mainLink =
  'flex h-13 items-center justify-center rounded-card bg-(--delivery-primary) text-base font-semibold text-white hover:bg-(--delivery-primary-hover)';

function stepState(index: number, current: number, isDelivered: boolean): StepState {
  if (index < current || isDelivered) return 'done';
  return index === current ? 'now' : 'later';
}

const segmentLook: Record<StepState, string> = {
  done: 'bg-(--delivery-primary)',
  now: 'animate-pulse bg-(--delivery-primary)',
  later: 'bg-sunken',
};

const iconLook: Record<StepState, string> = {
  done: 'bg-(--delivery-primary) text-white',
  now: 'bg-(--delivery-primary-soft) text-(--delivery-primary)',
  later: 'bg-sunken text-ink-faint',
};
