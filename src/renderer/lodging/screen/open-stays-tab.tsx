/*
 * Lists the stays in progress as cards, narrowed by the typed search. The stays and their query
 * come from the parent, and only the typed text is kept here. Opening a card passes the stay's id
 * back up, and the parent shows the dialog.
 */
import { Bed } from 'lucide-react';
import { useState } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { CardGrid, CardGridSkeleton } from '../../shell/page/card-grid.tsx';
import { type ListQuery, ListStates } from '../../shell/page/list-states.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { EstadiaAtiva } from '../hospedagem-record.ts';
import { stayDueState } from '../stay-due-state.ts';
import { LodgingCard } from './lodging-card.tsx';
import { searchRooms } from './room-search.ts';

interface OpenStaysTabProps {
  query: ListQuery;
  stays: readonly EstadiaAtiva[] | undefined;
  onOpen: (estadiaId: string) => void;
}

export function OpenStaysTab({ query, stays, onOpen }: OpenStaysTabProps) {
  const [typed, setTyped] = useState('');
  // The search bar appears only when there is at least one stay to search. The empty text depends
  // on the stays before the search, so a search without matches isn't reported as an inn without
  // stays.
  return (
    <>
      {stays && stays.length > 0 && (
        <SearchFilterBar searchPlaceholder={searchPlaceholder} searchValue={typed} onSearchChange={setTyped} />
      )}
      <ListStates
        rows={stays && searchRooms(stays, typed)}
        query={query}
        skeleton={<CardGridSkeleton />}
        empty={
          <EmptyState
            icon={<Bed />}
            title={
              stays?.length ? 'Nenhuma estadia encontrada pra essa busca.' : 'Nenhuma estadia em aberto no momento.'
            }
          />
        }
      >
        {(found) => (
          <CardGrid>
            {found.map((estadia) => (
              <LodgingCard
                key={estadia.estadia_id}
                room={estadia}
                badges={
                  <>
                    {estadia.tipo === 'mensal' && <MonthlyBadge checkin={estadia.checkin_previsto} />}
                    <Badge className="bg-occupied text-white">Em estadia</Badge>
                  </>
                }
                guest={estadia.cliente_nome || 'Hóspede'}
                onOpen={() => onOpen(estadia.estadia_id)}
              >
                {estadia.checkout_previsto && (
                  <span className="text-ink-muted">Saída prevista: {formatDateBR(estadia.checkout_previsto)}</span>
                )}
              </LodgingCard>
            ))}
          </CardGrid>
        )}
      </ListStates>
    </>
  );
}

/**
 * Also used by the history tab, so a change of wording shows in both.
 */
export const searchPlaceholder = 'Buscar por quarto ou hóspede...';

/**
 * Used only for monthly stays. Any due state that isn't falsy replaces the "Mensal" badge with the
 * warning, so the two never show together.
 */
function MonthlyBadge({ checkin }: { checkin: string | null }) {
  return stayDueState(checkin) ? <Badge tone="warning">Vencendo</Badge> : <Badge tone="violet">Mensal</Badge>;
}
