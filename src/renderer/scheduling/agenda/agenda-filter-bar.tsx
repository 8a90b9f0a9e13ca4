import { DaySwitcher } from '../../shell/ui/fields/day-switcher.tsx';
import type { Option } from '../../shell/ui/fields/option-keys.ts';
import { Select } from '../../shell/ui/fields/select.tsx';
import type { Agendamento } from '../agendamento-record.ts';
import type { ColaboradorAgenda } from '../colaborador-agenda-record.ts';
import type { AgendaFilters } from './agenda-appointment-rules.ts';

interface AgendaFilterBarProps {
  day: string;
  onDayChange: (day: string) => void;
  filters: AgendaFilters;
  onFiltersChange: (filters: AgendaFilters) => void;
  /** The month's appointments. */
  agendamentos: readonly Agendamento[];
  colaboradores: readonly ColaboradorAgenda[];
}

export function AgendaFilterBar({
  day,
  onDayChange,
  filters,
  onFiltersChange,
  agendamentos,
  colaboradores,
}: AgendaFilterBarProps) {
  const filter = (name: keyof AgendaFilters) => ({
    value: filters[name],
    onValueChange: (value: string) => onFiltersChange({ ...filters, [name]: value }),
    className: 'border-line-strong hover:border-edge',
  });
  return (
    <div className="grid grid-cols-2 gap-2 md:grid-cols-4 xl:grid-cols-[auto_repeat(4,minmax(0,1fr))]">
      <div className="max-xl:col-span-full md:w-56 xl:w-auto">
        <DaySwitcher
          label="Data"
          value={day}
          onValueChange={onDayChange}
          markedDays={new Set(agendamentos.map(({ data_agendamento }) => data_agendamento))}
        />
      </div>
      <Select aria-label="Status" options={statuses} {...filter('status')} />
      <Select
        aria-label="Colaborador"
        options={[
          { value: '', label: 'Todos colaboradores' },
          ...colaboradores
            .map(({ id, nome }) => ({ value: id, label: nome }))
            .sort((one, other) => one.label.localeCompare(other.label, 'pt-BR')),
        ]}
        {...filter('colaborador_id')}
      />
      <div className="max-md:hidden">
        <Select
          aria-label="Cliente"
          options={namesIn('Todos os clientes', filters.cliente, agendamentos, ({ cliente }) => cliente.nome)}
          {...filter('cliente')}
        />
      </div>
      <div className="max-md:hidden">
        <Select
          aria-label="Serviço"
          options={namesIn('Todos os serviços', filters.servico, agendamentos, ({ servico }) => servico.nome)}
          {...filter('servico')}
        />
      </div>
    </div>
  );
}

const statuses: Option[] = [
  { value: '', label: 'Todos os status' },
  { value: 'confirmado', label: 'Confirmado' },
  { value: 'cancelado', label: 'Cancelado' },
  { value: 'concluido', label: 'Concluído' },
  { value: 'nao_compareceu', label: 'Não Compareceu' },
];

/** The chosen name stays on offer in a month that lacks it. */
function namesIn(
  all: string,
  chosen: string,
  agendamentos: readonly Agendamento[],
  nameOf: (one: Agendamento) => string,
): Option[] {
  const names = new Set(agendamentos.map(nameOf));
  if (chosen) names.add(chosen);
  return [{ value: '', label: all }, ...[...names].sort().map((name) => ({ value: name, label: name }))];
}
