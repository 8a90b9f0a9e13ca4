/*
 * Shows closed stays and cancelled reservations as two lists under one search box and one date
 * range. The range goes into both queries, whereas the typed text only narrows the rows that are
 * already loaded. Each list passes its own query, texts and card renderer to a shared section,
 * which does the searching and picks the text for an empty result. Cards of stays can be opened;
 * those of reservations can't.
 */
import { useQuery } from '@tanstack/react-query';
import { CalendarX, ReceiptText } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { formatCentavos } from '../../data/money.ts';
import { CardGrid, CardGridSkeleton } from '../../shell/page/card-grid.tsx';
import { type ListQuery, ListStates } from '../../shell/page/list-states.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { closedStayText } from '../closed-stay-text.ts';
import { historicoEstadiasQuery, reservasCanceladasQuery } from '../hospedagem.ts';
import { LodgingCard } from './lodging-card.tsx';
import { searchPlaceholder } from './open-stays-tab.tsx';
import { searchRooms } from './room-search.ts';

/** The closed stays, and the reservations that were cancelled. */
export function HistoryTab({ onOpen }: { onOpen: (estadiaId: string) => void }) {
  const [typed, setTyped] = useState('');
  // An empty string means that this end of the range isn't set. Clearing puts both back to empty.
  const [periodo, setPeriodo] = useState({ inicio: '', fim: '' });
  // The two reads share the range but are otherwise independent: each section gets its own query
  // state, so one can load or fail while the other shows its rows.
  const closed = useQuery(historicoEstadiasQuery(periodo));
  const cancelled = useQuery(reservasCanceladasQuery(periodo));

  // Each date field is bounded by the other's value, and each setter copies the old range first,
  // so that changing one end keeps the other. The badge for an amount to charge depends on the
  // field being present, not on its size: 0 would show it too.
  return (
    <>
      <div className="flex flex-wrap items-end gap-3">
        <div className="min-w-60 flex-1">
          <SearchFilterBar searchPlaceholder={searchPlaceholder} searchValue={typed} onSearchChange={setTyped} />
        </div>
        <Field label="De" className="w-40">
          <DateField
            max={periodo.fim || undefined}
            value={periodo.inicio}
            onValueChange={(inicio) => setPeriodo({ ...periodo, inicio })}
          />
        </Field>
        <Field label="Até" className="w-40">
          <DateField
            min={periodo.inicio}
            value={periodo.fim}
            onValueChange={(fim) => setPeriodo({ ...periodo, fim })}
          />
        </Field>
        {(periodo.inicio || periodo.fim) && (
          <Button variant="quiet" onClick={() => setPeriodo({ inicio: '', fim: '' })}>
            Limpar período
          </Button>
        )}
      </div>

      <HistorySection
        title="Estadias fechadas"
        icon={<ReceiptText />}
        query={closed}
        rows={closed.data}
        typed={typed}
        emptyText="Nenhuma estadia fechada ainda."
        noMatchText="Nenhuma estadia encontrada pra essa busca."
        card={(estadia) => (
          <LodgingCard
            key={estadia.id}
            room={estadia}
            badges={
              <>
                {estadia.a_cobrar_centavos !== undefined && <Badge tone="warning">A cobrar</Badge>}
                <Badge tone="success">Fechada</Badge>
              </>
            }
            guest={estadia.cliente_nome || 'Hóspede'}
            onOpen={() => onOpen(estadia.id)}
          >
            <span className="text-ink-muted">Fechada em {formatDateBR(estadia.data_fechamento)}</span>
            <span className="mt-auto flex w-full items-baseline justify-between gap-3 pt-1">
              <span className="text-ink-muted">{closedStayText(estadia, 'Sem venda vinculada')}</span>
              <span className="money font-semibold">{formatCentavos(estadia.total_centavos)}</span>
            </span>
          </LodgingCard>
        )}
      />
      <HistorySection
        title="Reservas canceladas"
        icon={<CalendarX />}
        query={cancelled}
        rows={cancelled.data}
        typed={typed}
        emptyText="Nenhuma reserva cancelada."
        noMatchText="Nenhuma reserva encontrada pra essa busca."
        card={(reserva) => (
          <LodgingCard
            key={reserva.id}
            room={reserva}
            badges={<Badge tone="danger">Cancelada</Badge>}
            guest={reserva.cliente_nome || 'Cliente'}
          >
            <span>
              {formatDateBR(reserva.data_entrada)} → {formatDateBR(reserva.data_saida)}
            </span>
            <span className="text-ink-muted">Cancelada em {formatDateBR(reserva.cancelada_em)}</span>
          </LodgingCard>
        )}
      />
    </>
  );
}

interface HistorySectionProps<Row> {
  title: string;
  icon: ReactNode;
  query: ListQuery;
  /**
   * Undefined until the query has data, which differs from an empty list.
   */
  rows: readonly Row[] | undefined;
  typed: string;
  emptyText: string;
  noMatchText: string;
  /**
   * Must set a `key` on what it returns, since the result goes straight into the list without a
   * wrapper.
   */
  card: (row: Row) => ReactNode;
}

/**
 * The bound on `Row` is taken from the parameter of searchRooms, so a row type that lacks what the
 * search needs fails to compile here.
 */
function HistorySection<Row extends Parameters<typeof searchRooms>[0][number]>({
  title,
  icon,
  query,
  rows,
  typed,
  emptyText,
  noMatchText,
  card,
}: HistorySectionProps<Row>) {
  // The rows before the search decide the empty text: five loaded rows of which none match give
  // `noMatchText`, no loaded rows give `emptyText`. Missing rows are passed on as undefined, not
  // as an empty list.
  return (
    <section className="space-y-3">
      <h2 className="text-base font-semibold">{title}</h2>
      <ListStates
        rows={rows && searchRooms(rows, typed)}
        query={query}
        skeleton={<CardGridSkeleton />}
        empty={<EmptyState icon={icon} title={rows?.length ? noMatchText : emptyText} />}
      >
        {(found) => <CardGrid>{found.map(card)}</CardGrid>}
      </ListStates>
    </section>
  );
}
