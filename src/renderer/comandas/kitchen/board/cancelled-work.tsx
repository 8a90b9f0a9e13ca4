import { CircleX } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { formatNumberBR } from '../../../data/numbers.ts';
import { getCompanyId } from '../../../data/session/session.ts';
import { keptList } from '../../../shell/kept-list.ts';
import { playNotificationSound } from '../../../shell/live/notification-sound.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { listarItensPreparo } from '../../preparo.ts';
import { isPreparationActive, type PreparationItem } from '../../preparo-record.ts';
import { originLabel } from '../cards/card-texts.ts';
import { groupKitchenHistory } from '../preparation-groups.ts';
import type { BoardReading } from './use-kitchen-list.ts';
import { KITCHEN_URGENT_SOUND } from './use-urgent-sound.ts';

/** A card that just vanishes tells the cook nothing: what was to be made and is cancelled stays here until somebody has read it. */
export function CancelledWork({ reading }: { reading: BoardReading | undefined }) {
  const [units, forget] = useCancelledUnits(reading);
  if (units.length === 0) return null;
  return (
    <Notice tone="danger" icon={<CircleX />} className="text-base md:text-lg">
      <div className="flex items-center justify-between gap-3">
        <div className="min-w-0">
          <p className="font-semibold">Cancelado, não prepare:</p>
          <ul className="max-h-[30dvh] overflow-y-auto">
            {groupKitchenHistory(units, 'por_produto').map((group) => (
              <li key={group.chave_grupo} className="wrap-anywhere">
                <strong>
                  {formatNumberBR(group.quantidade)}x {group.descricao}
                </strong>
                {` · ${originLabel(group)}`}
                {group.mesa_numero_snapshot && ` · Mesa ${group.mesa_numero_snapshot}`}
              </li>
            ))}
          </ul>
        </div>
        <Button size="lg" onClick={forget}>
          Ciente
        </Button>
      </div>
    </Notice>
  );
}

/** What nobody has read yet stays past a reload. */
const unread = keptList<PreparationItem>(() => `preparosCancelados:${getCompanyId()}`, 'sessionStorage');

/** Units that left the board before they were ready, and were not delivered. */
function useCancelledUnits(reading: BoardReading | undefined) {
  const cancelled = unread.useItems();
  const latest = useRef<BoardReading>(undefined);

  useEffect(() => {
    // The history has none: what was cancelled meanwhile is told after it.
    if (!reading) return;
    const before = latest.current;
    latest.current = reading;
    if (!before || before.destino !== reading.destino) return;
    const shown = new Set(reading.items.map(({ id }) => id));
    const gone = before.items.filter(({ id, status_preparo }) => isPreparationActive(status_preparo) && !shown.has(id));
    if (gone.length > 0) void explain(gone, reading.destino);
  }, [reading]);

  async function explain(gone: readonly PreparationItem[], destino?: string) {
    try {
      const ended = await listarItensPreparo({ historico: true, dias: 1, destino });
      const found = ended.filter(
        ({ id, status_preparo }) => status_preparo === 'cancelado' && gone.some((unit) => unit.id === id),
      );
      if (found.length === 0) return;
      unread.change((all) => [...all, ...found]);
      playNotificationSound(KITCHEN_URGENT_SOUND);
    } catch {
      // The next list asks again.
      const { current } = latest;
      if (current && current.destino === destino) latest.current = { ...current, items: [...current.items, ...gone] };
    }
  }

  return [cancelled, () => unread.change(() => [])] as const;
}
