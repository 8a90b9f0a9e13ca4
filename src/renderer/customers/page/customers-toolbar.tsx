import { Download, Trash2 } from 'lucide-react';
import type { ReactNode } from 'react';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { SelectAllBox } from '../../shell/page/selection-box.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { pillClasses } from '../../shell/ui/pill-classes.ts';
import { toast } from '../../shell/ui/toast.ts';
import { exportCustomers } from './export-customers.ts';
import { QUICK_FILTERS } from './quick-filters.ts';
import type { ListedCustomers } from './use-listed-customers.ts';

interface CustomersToolbarProps {
  list: ListedCustomers;
  onDeleteSelection: () => void;
  /** The switch of views. */
  children: ReactNode;
}

export function CustomersToolbar({ list, onDeleteSelection, children }: CustomersToolbarProps) {
  const isOffline = useOfflineMode();
  const { selection } = list;
  const count = selection.rows.length;
  return (
    <div className="flex flex-wrap items-center justify-between gap-2">
      <div className={classes('flex flex-wrap rounded-control', count > 0 && 'bg-accent-soft')}>
        <SelectAllBox selection={selection}>
          {selection.coverage === true ? `Desmarcar (${count})` : 'Selecionar todos'}
        </SelectAllBox>
        {count > 0 && (
          <Button
            variant="quiet"
            className={classes(toolClasses, 'text-danger-ink hover:bg-danger-soft hover:text-danger-ink')}
            icon={<Trash2 />}
            disabled={isOffline}
            onClick={onDeleteSelection}
          >
            <span>
              Excluir<span className="max-xl:hidden"> selecionados</span> ({count})
            </span>
          </Button>
        )}
        <ExportButton list={list} />
      </div>
      <div className="flex items-center gap-1.5">
        <QuickFilterPills list={list} />
        {children}
      </div>
    </div>
  );
}

const toolClasses = 'px-2.5 disabled:bg-transparent max-sm:[&>svg]:hidden';

function ExportButton({ list: { rows = [], selection, filter, paging } }: { list: ListedCustomers }) {
  const exporting = useSave();
  const selected = rows.filter(selection.has);
  const start = () =>
    exporting.run({
      write: () => exportCustomers(selected, filter),
      failure: () => toast.error('Erro ao exportar', 'Não foi possível gerar a planilha de clientes.'),
    });
  return (
    <Button
      variant="quiet"
      className={toolClasses}
      icon={<Download />}
      busy={exporting.isSaving && 'Exportando...'}
      disabled={paging.total === 0}
      onClick={start}
    >
      {selected.length > 0 ? `Exportar (${selected.length})` : 'Exportar'}
    </Button>
  );
}

function QuickFilterPills({ list: { quickFilter, toggleFilter } }: { list: ListedCustomers }) {
  return QUICK_FILTERS.map((filter) => (
    <button
      key={filter.name}
      type="button"
      aria-pressed={filter === quickFilter}
      onClick={() => toggleFilter(filter)}
      className={classes(
        pillClasses,
        'px-4 md:max-xl:px-3',
        filter === quickFilter ? 'bg-accent text-white' : 'bg-surface text-ink-muted shadow-card hover:text-ink',
      )}
    >
      <span className="max-xl:sr-only">{filter.label}</span>
      <span aria-hidden className="xl:hidden">
        {filter.shortLabel}
      </span>
    </button>
  ));
}
