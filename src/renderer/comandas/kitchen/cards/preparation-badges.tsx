import { Flame, Martini, Motorbike, Utensils } from 'lucide-react';
import { type ComponentProps, createContext, type ReactNode, use } from 'react';
import type { PreparationStation } from '../../../products/cadastros-record.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import type { PreparationItem } from '../../preparo-record.ts';
import { capitalized } from './card-texts.ts';
import { StationIcon } from './station-icon.tsx';

/** The active stations by their `codigo`. */
export const PreparationStationsContext = createContext<ReadonlyMap<string, PreparationStation>>(new Map());

interface PreparationBadgesProps {
  item: PreparationItem;
  category?: string | null;
  /** Stands at the right; on a narrow card the badges go on under it. */
  children: ReactNode;
}

/** A card's top row: where an order comes from, and where it is made. */
export function PreparationBadges({ item, category, children }: PreparationBadgesProps) {
  return (
    <div className="mb-0.5 flow-root *:float-left *:mr-1.5 *:mb-1.5">
      <div className="float-right! mr-0! flex">{children}</div>
      <PreparationChannelBadge channel={item.canal_snapshot || item.origem} />
      <PreparationStationBadge codigo={item.destino} />
      <CategoryChip name={category} />
    </div>
  );
}

function PreparationChannelBadge({ channel }: { channel: string | null }) {
  if (!channel) return null;
  const isDelivery = channel === 'delivery';
  return (
    <CardBadge>
      {isDelivery ? <Motorbike /> : <Utensils />}
      {isDelivery ? 'Delivery' : 'Comanda'}
    </CardBadge>
  );
}

function PreparationStationBadge({ codigo }: { codigo: string }) {
  const station = use(PreparationStationsContext).get(codigo);
  const isBar = codigo === 'bar';
  return (
    <CardBadge tone={isBar ? 'violet' : 'neutral'}>
      <StationIcon iconClass={station?.icone} otherwise={isBar ? Martini : Flame} />
      <span className="truncate">{station?.nome || capitalized(codigo ?? '') || '—'}</span>
    </CardBadge>
  );
}

export function CategoryChip({ name }: { name?: string | null }) {
  if (!name) return null;
  return (
    <CardBadge title={name}>
      <span className="truncate">{name}</span>
    </CardBadge>
  );
}

export function CardBadge(props: ComponentProps<typeof Badge>) {
  return <Badge {...props} className="h-7 max-w-full gap-1.5 text-sm [&>svg]:size-4 [&>svg]:shrink-0" />;
}
