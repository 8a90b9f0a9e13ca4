import { useQuery } from '@tanstack/react-query';
import type { ComponentProps } from 'react';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import { useListedCopy } from '../../shell/page/use-listed-copy.ts';
import { useDeviceDay } from '../../shell/use-business-day.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import { useShownDay } from '../../shell/use-shown-day.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { agendamentosQuery } from '../agendamentos.ts';
import type { ColaboradorAgenda } from '../colaborador-agenda-record.ts';
import { monthRange } from '../month-range.ts';
import { useOwnComandasOnly } from '../use-own-comandas-only.ts';
import { ComandaDeletion } from './comanda-deletion.tsx';

export const AppointmentDetailsDialog = lazyDialog(
  () => import('../details/appointment-details-dialog.tsx'),
  'AppointmentDetailsDialog',
);
const AppointmentComandaDialog = lazyDialog(
  () => import('../comanda/appointment-comanda-dialog.tsx'),
  'AppointmentComandaDialog',
);
const ClosedComandaDialog = lazyDialog(() => import('../comanda/closed-comanda-dialog.tsx'), 'ClosedComandaDialog');
const SchedulingSettingsDialog = lazyDialog(
  () => import('../settings/scheduling-settings-dialog.tsx'),
  'SchedulingSettingsDialog',
);
const SchedulingComandasDialog = lazyDialog(
  () => import('../day-sales/scheduling-comandas-dialog.tsx'),
  'SchedulingComandasDialog',
);

/** The dialogs that lie over the agenda; several may be open at once. */
export interface AgendaOpenings {
  details?: Agendamento | null;
  comanda?: Agendamento | null;
  closedComanda?: Agendamento | null;
  /** The one whose comanda is to be deleted. */
  deletion?: Agendamento | null;
  settings?: boolean;
  comandas?: boolean;
  walkIn?: boolean;
}

interface AgendaDialogsProps {
  /** A day of the month on the screen. */
  day: string;
  /** The month's appointments. */
  agendamentos: readonly Agendamento[];
  colaboradores: readonly ColaboradorAgenda[];
  openings: AgendaOpenings;
  onChange: (changes: AgendaOpenings) => void;
  onExcluirAgendamento: NonNullable<ComponentProps<typeof AppointmentDetailsDialog>['onExcluirAgendamento']>;
}

export function AgendaDialogs({
  day,
  agendamentos,
  colaboradores,
  openings,
  onChange,
  onExcluirAgendamento,
}: AgendaDialogsProps) {
  const { temPermissao } = usePermissions();
  const onlyId = useOwnComandasOnly();
  const maySee = ({ colaborador }: Agendamento) => onlyId === null || colaborador.id === onlyId;
  const podeExcluirComanda = temPermissao('agendamentos:excluir_comanda');
  const onExcluirComanda = podeExcluirComanda ? (deletion: Agendamento) => onChange({ deletion }) : undefined;

  /** Kept from one opening to the next. It may lie in another month than the agenda. */
  const [comandasDay, setComandasDay] = useShownDay(useDeviceDay());
  const comandasMonth = monthRange(comandasDay || day);
  const asComandas = useQuery({
    ...agendamentosQuery({ ...comandasMonth, incluir_avulsos: true, modo_comandas: true }),
    enabled: openings.comandas === true,
  });
  const isSameMonth = comandasMonth.data_inicio === monthRange(day).data_inicio;
  const comandas = asComandas.data ?? (isSameMonth ? agendamentos : undefined);
  // Comandas grow old while their list is closed.
  const listed = [...agendamentos, ...(comandas ?? [])];
  const details = useListedCopy(openings.details, listed);
  const comanda = useListedCopy(openings.comanda, listed);
  const closedComanda = useListedCopy(openings.closedComanda, listed);
  const deletion = useListedCopy(openings.deletion, listed);

  return (
    <>
      {openings.comandas && (
        <SchedulingComandasDialog
          isOpen
          onClose={() => onChange({ comandas: false })}
          day={comandasDay}
          onDayChange={setComandasDay}
          agendamentos={comandas?.filter(maySee)}
          query={asComandas}
          colaboradores={colaboradores}
          onOpenComandaAberta={(comanda) => onChange({ comanda })}
          onOpenComandaFechada={(closedComanda) => onChange({ closedComanda })}
          onNovaComanda={() => onChange({ walkIn: true })}
        />
      )}
      {details && (
        <AppointmentDetailsDialog
          isOpen
          onClose={() => onChange({ details: null })}
          agendamento={details}
          onExcluirAgendamento={onExcluirAgendamento}
          podeExcluirComanda={podeExcluirComanda}
          podeVisualizarComanda={maySee(details)}
        />
      )}
      {comanda && (
        <AppointmentComandaDialog
          isOpen
          onClose={() => onChange({ comanda: null })}
          agendamento={comanda}
          onExcluirComanda={onExcluirComanda}
        />
      )}
      {closedComanda && (
        <ClosedComandaDialog
          isOpen
          onClose={() => onChange({ closedComanda: null })}
          agendamento={closedComanda}
          onExcluirComanda={onExcluirComanda}
        />
      )}
      {deletion && (
        <ComandaDeletion
          agendamento={deletion}
          onClose={() => onChange({ deletion: null })}
          onDeleted={() => onChange({ comanda: null, closedComanda: null })}
        />
      )}
      {openings.settings && <SchedulingSettingsDialog isOpen onClose={() => onChange({ settings: false })} />}
    </>
  );
}
