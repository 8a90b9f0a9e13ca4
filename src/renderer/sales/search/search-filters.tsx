/*
 * Draws the fields of the sales search and reports each change as a partial filter, leaving the
 * filter itself to the parent. Payment methods and staff are read here to fill two of the lists.
 * The date fields keep a draft of their own, because a date being typed isn't yet a limit; the
 * other fields show the filter directly. Clearing therefore has to reset those drafts as well as
 * the filter.
 */
import { useQuery } from '@tanstack/react-query';
import { SlidersHorizontal, X } from 'lucide-react';
import { type ReactNode, type SyntheticEvent, useState } from 'react';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { isServerRefusal } from '../../data/network-failure.ts';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { getSessionIdentity } from '../../data/session/session.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select, type SelectProps } from '../../shell/ui/fields/select.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { colaboradoresQuery } from '../../staff/colaboradores.ts';
import { isNarrowed, type SearchFilter, sellersOf } from './search-filter.ts';

interface SearchFiltersProps {
  filter: SearchFilter;
  /**
   * Gets just the fields that changed; the parent must merge them into its filter, not replace it.
   */
  onChange: (changes: Partial<SearchFilter>) => void;
  onClear: () => void;
}

/** A phone shows the text alone, and the rest on demand. */
export function SearchFilters({ filter, onChange, onClear }: SearchFiltersProps) {
  const [isUnfolded, setUnfolded] = useState(false);
  // Serves as the key of the grid with days and amounts. A new number makes React mount those
  // fields again.
  const [clearings, setClearings] = useState(0);
  const formas = useQuery(formasPagamentoQuery());
  const isOffline = useOfflineMode();
  // Offline the staff isn't requested. The list then holds what the cache has, plus the session's
  // user if sellersOf adds them.
  const staff = useQuery({ ...colaboradoresQuery(), enabled: !isOffline });
  const methods = (formas.data ?? []).map(({ codigo, nome }) => ({ value: codigo, label: nome }));
  const sellers = sellersOf(staff.data ?? [], getSessionIdentity()).map(({ id, nome }) => ({ value: id, label: nome }));
  // Hides by CSS below the md width instead of unmounting, so folding the fields away keeps a
  // half-typed date.
  const folding = !isUnfolded && 'max-md:hidden';

  function clear() {
    // Emptying the filter alone isn't enough: a half-typed date never reached it, so the field's
    // day may stay the same and its draft would survive. Mounting the fields again discards the
    // draft.
    setClearings(clearings + 1);
    onClear();
  }

  // A failed read of the methods is reported in any case. One of the staff stays silent offline or
  // when the server refused it; the list of sellers still works with the session's user.
  return (
    <>
      <SearchFilterBar
        searchPlaceholder="Buscar por cliente, número do recibo..."
        searchValue={filter.text}
        onSearchChange={(text) => onChange({ text })}
        actions={
          <>
            {isNarrowed(filter) && (
              <Button variant="quiet" icon={<X />} className="px-3" onClick={clear}>
                Limpar
              </Button>
            )}
            <IconButton
              label="Filtros"
              variant="secondary"
              aria-expanded={isUnfolded}
              className="md:hidden"
              onClick={() => setUnfolded(!isUnfolded)}
            >
              <SlidersHorizontal />
            </IconButton>
          </>
        }
      />
      <div key={clearings} className={classes('grid grid-cols-2 gap-2 lg:grid-cols-4', folding)}>
        <DayFilter label="De" day={filter.startDate} onDayChange={(startDate) => onChange({ startDate })} />
        <DayFilter label="Até" day={filter.endDate} onDayChange={(endDate) => onChange({ endDate })} />
        <AmountFilter label="Mín R$" value={filter.minCentavos} onChange={(minCentavos) => onChange({ minCentavos })} />
        <AmountFilter label="Máx R$" value={filter.maxCentavos} onChange={(maxCentavos) => onChange({ maxCentavos })} />
      </div>
      <div className={classes('grid gap-2 sm:grid-cols-3', folding)}>
        <ListFilter
          aria-label="Status"
          options={statuses}
          value={filter.status}
          onValueChange={(status) => onChange({ status })}
        />
        <ListFilter
          aria-label="Forma de pagamento"
          options={[{ value: '', label: 'Todas as formas' }, ...methods]}
          value={filter.method}
          onValueChange={(method) => onChange({ method })}
        />
        <ListFilter
          aria-label="Responsável"
          options={[{ value: '', label: 'Todos os responsáveis' }, ...sellers]}
          value={filter.responsibleId}
          onValueChange={(responsibleId) => onChange({ responsibleId })}
        />
      </div>
      <FailedReadNotice query={formas}>Não foi possível carregar as formas de pagamento.</FailedReadNotice>
      {!isOffline && !isServerRefusal(staff.error) && (
        <FailedReadNotice query={staff}>Não foi possível carregar os responsáveis.</FailedReadNotice>
      )}
    </>
  );
}

/**
 * The empty value stands for no limit, the same '' that filterOfDays sets and isNarrowed ignores.
 * The other values are sent as statusFilter.
 */
const statuses = [
  { value: '', label: 'Todos os status' },
  { value: 'cancelado', label: 'Canceladas' },
  { value: 'estornado', label: 'Estornadas' },
  { value: 'aprovado', label: 'Aprovadas' },
  { value: 'pendente', label: 'Pendentes' },
];

const filterOutline = 'border-line-strong hover:border-edge';

/** A date that is half typed leaves the search as it is; only a field that was emptied lifts the limit. */
function DayFilter({ label, day, onDayChange }: { label: string; day: string; onDayChange: (day: string) => void }) {
  // What the field shows, which may differ from the filter's day: while a date is incomplete this
  // is '' and the filter keeps the last full day.
  const [typed, setTyped] = useState(day);
  const [knownDay, setKnownDay] = useState(day);
  // When the filter's day changes, the draft follows it. Setting state during render makes React
  // render again before the old day is shown. knownDay must be updated along with it, or the
  // condition would stay true and the rendering would never end.
  if (day !== knownDay) {
    setKnownDay(day);
    setTyped(day);
  }

  function type(next: string) {
    setTyped(next);
    // An empty value is ambiguous here, as a date input gives '' both when emptied and when a part
    // is missing. Only full dates are passed on; liftIfEmpty settles the other case.
    if (next) onDayChange(next);
  }

  // badInput tells the two empty cases apart: it is true while some parts of the date are filled
  // in. It is checked on key release too, because going from half typed to empty leaves the value
  // at '' and may bring no change to report. Requiring a day keeps a lifted limit from being
  // reported again.
  function liftIfEmpty({ currentTarget: { value, validity } }: SyntheticEvent<HTMLInputElement>) {
    if (day && !value && !validity.badInput) onDayChange('');
  }

  return (
    <Captioned label={label}>
      <DateField
        className={filterOutline}
        value={typed}
        onValueChange={type}
        onInput={liftIfEmpty}
        onKeyUp={liftIfEmpty}
      />
    </Captioned>
  );
}

interface AmountFilterProps {
  label: string;
  value: number | null;
  /**
   * Null lifts the limit, while 0 sets one.
   */
  onChange: (centavos: number | null) => void;
}

function AmountFilter({ label, value, onChange }: AmountFilterProps) {
  return (
    <Captioned label={label}>
      <MoneyField
        aria-label={label}
        placeholder="0,00"
        className={filterOutline}
        value={value}
        onValueChange={onChange}
      />
    </Captioned>
  );
}

function Captioned({ label, children }: { label: string; children: ReactNode }) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the child is the field.
    <label className="flex min-w-0 gap-x-2 max-xl:flex-col xl:items-center">
      <span className="shrink-0 text-ink-muted max-xl:text-xs">{label}</span>
      {children}
    </label>
  );
}

function ListFilter(props: SelectProps<string>) {
  // The outline comes after the spread, so it replaces a className given in the props.
  return <Select {...props} placeholder={props['aria-label']} className={filterOutline} />;
}
