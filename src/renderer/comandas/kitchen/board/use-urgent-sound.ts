import { useEffect, useRef } from 'react';
import { playNotificationSound } from '../../../shell/live/notification-sound.ts';
import { isPreparationItemUrgent } from '../preparation-times.ts';
import type { BoardReading } from './use-kitchen-list.ts';

const KITCHEN_URGENT_SOUND = 'urgente_cozinha_pedido.m4a';

/** Sounds once for the units that have become late since the list before. The first list is silent. */
export function useUrgentSound(reading: BoardReading | undefined): void {
  const known = useRef<ReadonlySet<string>>(null);

  useEffect(() => {
    if (!reading) return;
    const urgent = reading.items.filter((item) => isPreparationItemUrgent(item, reading.readAt)).map(({ id }) => id);
    const before = known.current;
    if (before && urgent.some((id) => !before.has(id))) playNotificationSound(KITCHEN_URGENT_SOUND);
    known.current = new Set(urgent);
  }, [reading]);
}
