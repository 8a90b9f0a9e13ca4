import { Pencil } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { classes } from '../../shell/ui/classes.ts';
import { UnsentMark } from '../ordering/unsent-notice.tsx';
import { MESA_STATUS_STYLES, mesaTileColorClass, shownMesaStatus } from '../status-styles.ts';
import type { MesaWording } from '../use-mesa-wording.ts';
import type { SeatedMesa } from './mesa-filter.ts';
import { DueBadge, Tile } from './tile.tsx';
import { runningTotal, timeSinceOpening, twoDigits } from './tile-figures.ts';

interface MesaTileProps {
  table: SeatedMesa;
  wording: MesaWording;
  onOpen: () => void;
  /** Absent for who may not edit tables. */
  onEdit?: () => void;
}

export function MesaTile({ table, wording, onOpen, onEdit }: MesaTileProps) {
  const { mesa, dueState } = table;
  const status = shownMesaStatus(mesa);
  const number = twoDigits(mesa.numero);
  const name = mesa.nome?.trim().toUpperCase() || `${wording.MESA} ${number}`;
  return (
    <Tile
      color={mesaTileColorClass(status)}
      state={MESA_STATUS_STYLES[status].label}
      onOpen={onOpen}
      action={onEdit && <EditButton label={`Editar ${wording.mesa}`} onClick={onEdit} />}
    >
      <span className="flex items-center gap-1.5">
        <span className={classes('money font-bold', number.length > 4 ? 'text-base/7' : 'text-2xl/7')}>{number}</span>
        <UnsentMark comandaIds={table.comandas.map(({ id }) => id)} />
      </span>
      <span className="flex w-full items-center gap-1.5">
        {dueState && <DueBadge state={dueState} />}
        {name !== number.trim() && (
          <span className="truncate text-2xs font-medium" title={name}>
            {name}
          </span>
        )}
      </span>
      <span className="mt-auto block w-full">
        {mesa.comandas_abertas > 0 ? <Guests {...table} /> : <span className="text-2xs font-medium">SEM COMANDAS</span>}
      </span>
    </Tile>
  );
}

function Guests({ mesa, comandas }: SeatedMesa) {
  const names = [...new Set(comandas.flatMap(({ cliente_nome }) => cliente_nome?.trim() || []))].join(', ');
  const time = timeSinceOpening(comandas);
  const total = comandas.reduce((sum, comanda) => sum + runningTotal(comanda), 0);
  return (
    <>
      {names && (
        <span className="block truncate text-xs font-medium" title={names}>
          {names}
        </span>
      )}
      <Figure label="COMANDAS" value={mesa.comandas_abertas} />
      {time && <Figure label="TEMPO" value={time} />}
      <Figure label="TOTAL" value={formatCentavos(total)} size="text-sm" />
    </>
  );
}

function Figure({ label, value, size = 'text-xs' }: { label: string; value: string | number; size?: string }) {
  return (
    <span className="flex flex-wrap items-baseline justify-between text-2xs">
      {label} <b className={classes('money', size)}>{value}</b>
    </span>
  );
}

function EditButton({ label, onClick }: { label: string; onClick: () => void }) {
  return (
    <button
      type="button"
      title={label}
      aria-label={label}
      onClick={onClick}
      className="absolute top-0 right-0 flex size-10 items-center justify-center rounded-card hover:bg-white/20 focus-visible:-outline-offset-4 focus-visible:outline-white"
    >
      <Pencil className="size-4" />
    </button>
  );
}
