import { ArrowLeftRight, Lock, ScanBarcode, Search, X } from 'lucide-react';
import type { Ref } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { PillFilter } from '../../shell/ui/pill-filter.tsx';
import { type Choice, ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { CardCameraButton } from '../camera/card-code-field.tsx';
import type { MonthlyDueState } from '../monthly-due-state.ts';
import type { MesaWording } from '../use-mesa-wording.ts';
import type { ComandaFilter } from './comanda-filter.ts';
import type { MesaFilter } from './mesa-filter.ts';
import { takesCards } from './use-scanned-cards.ts';
import type { ScreenFilters } from './use-screen-filters.ts';

interface ScreenFilterBarProps {
  filters: ScreenFilters;
  wording: MesaWording;
  searchRef: Ref<HTMLInputElement>;
  onReadCard: () => void;
  onCameraCode: (code: string) => void;
}

export function ScreenFilterBar({ filters, wording, searchRef, onReadCard, onCameraCode }: ScreenFilterBarProps) {
  const isMesaTab = filters.tab === 'mesa';
  const dueChoices = wording.isLodging ? monthlyChoices : [];
  return (
    <>
      <div className="flex flex-wrap items-center gap-2">
        <Tabs filters={filters} wording={wording} />
        <div className="flex min-w-48 flex-1 gap-2 max-md:basis-full">
          <TextField
            ref={searchRef}
            type="search"
            {...takesCards}
            icon={<Search />}
            aria-label={`Buscar ${isMesaTab ? wording.mesa : 'comanda'}`}
            placeholder={isMesaTab ? undefined : 'Buscar comanda, cliente ou cartão...'}
            value={filters.search}
            onChange={(event) => filters.setSearch(event.target.value)}
          />
          <CardCameraButton onScanned={onCameraCode} />
        </div>
        {isMesaTab && (
          <PillFilter
            label="Status"
            className={wording.isLodging ? 'order-last basis-full' : 'max-xl:order-last max-xl:basis-full'}
            choices={[...mesaChoices, ...dueChoices]}
            value={filters.mesas.status}
            onValueChange={filters.setMesaStatus}
          />
        )}
        <Button icon={<ScanBarcode />} className="max-md:hidden" onClick={onReadCard}>
          Ler Comanda ou Cartão
        </Button>
      </div>
      {!isMesaTab && (
        <div className="flex flex-wrap items-center justify-between gap-2">
          <PillFilter
            label="Status"
            className="max-xl:*:px-2.5"
            choices={[...comandaChoices, ...dueChoices]}
            value={filters.comandas.status}
            onValueChange={filters.setComandaStatus}
          />
          <Period filters={filters} wording={wording} />
        </div>
      )}
    </>
  );
}

type PartProps = Pick<ScreenFilterBarProps, 'filters' | 'wording'>;

function Tabs({ filters: { tab, firstTab, secondTab, chooseTab, swapTabs }, wording }: PartProps) {
  const names = { mesa: wording.Mesa, comanda: 'Comanda' };
  return (
    <div className="flex gap-2 max-md:flex-1">
      <ViewSwitch
        label="Ver por"
        className="max-md:flex-1 max-md:*:flex-1"
        choices={[firstTab, secondTab].map((value) => ({ value, label: names[value] }))}
        value={tab}
        onValueChange={chooseTab}
      />
      <IconButton
        label={`Deixar ${names[secondTab]} primeiro`}
        title={`Inverter: deixar ${names[secondTab]} primeiro e abrir a tela nele`}
        onClick={swapTabs}
      >
        <ArrowLeftRight />
      </IconButton>
    </div>
  );
}

function Period({ filters: { comandas, setPeriod }, wording: { isLodging } }: PartProps) {
  const { from, to } = comandas;
  return (
    <div className="flex flex-wrap items-center gap-2 max-md:w-full">
      <PeriodEnd
        label={isLodging ? 'Check-in de' : 'De'}
        value={from}
        {...(to && { max: to })}
        onValueChange={(day) => setPeriod({ from: day, to })}
      />
      <PeriodEnd
        label={isLodging ? 'Check-out até' : 'Até'}
        value={to}
        min={from}
        onValueChange={(day) => setPeriod({ from, to: day })}
      />
      {(from || to) && (
        <Button variant="quiet" className="px-2 text-accent" onClick={() => setPeriod({ from: '', to: '' })}>
          Limpar período
        </Button>
      )}
    </div>
  );
}

function PeriodEnd({ label, ...date }: { label: string } & Parameters<typeof DateField>[0]) {
  return (
    <div className="flex items-center gap-1.5 whitespace-nowrap text-ink-muted max-md:w-0 max-md:min-w-36 max-md:flex-1">
      <span aria-hidden="true">{label}</span>
      <DateField aria-label={label} className="text-ink max-md:px-2" {...date} />
    </div>
  );
}

const mesaChoices: Choice<MesaFilter['status']>[] = [
  { value: 'all', label: 'Todos' },
  { value: 'livre', label: 'Livre' },
  { value: 'ocupada', label: 'Ocupada' },
  { value: 'reservada', label: 'Reservada' },
];

const comandaChoices: Choice<ComandaFilter['status']>[] = [
  { value: 'all', label: 'Todos' },
  { value: 'aberta', label: 'Aberta' },
  { value: 'fechada', label: 'Fechada', icon: <Lock /> },
  { value: 'cancelada', label: 'Cancelada', icon: <X /> },
];

const monthlyChoices: Choice<MonthlyDueState>[] = [
  { value: 'vencendo', label: 'Vencendo' },
  { value: 'vencido', label: 'Vencido' },
];
