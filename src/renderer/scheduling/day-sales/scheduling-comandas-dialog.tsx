/*
 * Shows the comandas of a day, or of all days, in tabs for open ones, closed ones, sales and the
 * drawer. The appointments come from the caller; the lists are filtered from them by day, and the
 * sales of the closed ones are read here by their ids. The sales tab works on the same closed
 * comandas and those sales. The chosen day belongs to the caller, while the place within the sales
 * tab is kept here.
 */
import { ClipboardList, LoaderCircle, Plus } from 'lucide-react';
import { useState } from 'react';
import { useManySales } from '../../sales/use-many-sales.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { FailedReadNotice, type ListQuery } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { DaySwitcher } from '../../shell/ui/fields/day-switcher.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { useDeviceDay } from '../../shell/use-business-day.ts';
import { usePermissions } from '../../shell/use-permissions.ts';
import type { Agendamento } from '../agendamento-record.ts';
import type { ColaboradorAgenda } from '../colaborador-agenda-record.ts';
import { ComandaList } from './comanda-list.tsx';
import { comandasOf } from './day-comandas.ts';
import { DaySalesTab } from './day-sales-tab.tsx';
import { DrawerTab } from './drawer-tab.tsx';
import { RegisterButton } from './register-button.tsx';
import { type SalesView, SUMMARY } from './sales-view.ts';

interface SchedulingComandasDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /** yyyy-mm-dd; empty for all days. */
  day: string;
  /**
   * Gets the new day from the switcher or the button for today. The dialog changes only when the
   * caller passes the day back.
   */
  onDayChange: (day: string) => void;
  /** Those of the day's month; undefined until they have been read. */
  agendamentos: readonly Agendamento[] | undefined;
  /**
   * The read behind agendamentos: it tells failure from loading and lets the user try again.
   */
  query: ListQuery;
  /**
   * Only the names are used, for the two comanda lists.
   */
  colaboradores?: readonly ColaboradorAgenda[];
  onOpenComandaAberta: (agendamento: Agendamento) => void;
  /**
   * Called from the list of closed comandas and from the sales tab alike.
   */
  onOpenComandaFechada: (agendamento: Agendamento) => void;
  /**
   * Without it there is no button for a new comanda.
   */
  onNovaComanda?: () => void;
}

/** A day's comandas, what they sold, and the cash drawer. */
export function SchedulingComandasDialog({ isOpen, ...props }: SchedulingComandasDialogProps) {
  // While closed the content is not mounted, so no sales are read, and each opening starts at the
  // open comandas and the sales summary.
  return isOpen && <DayComandas {...props} />;
}

function DayComandas({
  onClose,
  day,
  onDayChange,
  agendamentos,
  query,
  colaboradores = [],
  onOpenComandaAberta,
  onOpenComandaFechada,
  onNovaComanda,
}: Omit<SchedulingComandasDialogProps, 'isOpen'>) {
  // The drawer's tab is listed only for users with the permission agendamentos:resumo_gaveta.
  const { temPermissao } = usePermissions();
  // Kept above the tabs, so that changing the tab can set it back to the summary.
  const [view, setView] = useState<SalesView>(SUMMARY);
  // Decides whether the button reads "Hoje" or "Ver hoje", and is the day it leads to.
  const today = useDeviceDay();
  // Serves the closed list, the sales tab and the reading of sales, so that all three speak of the
  // same comandas. It is empty until the appointments have been read.
  const concluded = comandasOf(agendamentos ?? [], 'fechada', day);
  // An empty array adds nothing in flatMap, so appointments without a sale drop out: "a", null,
  // "b" gives "a", "b".
  const sales = useManySales(concluded.flatMap(({ venda_id }) => venda_id ?? []));
  const staffNames = colaboradores.map(({ nome }) => nome);
  // What the first three tabs show in place of their content: an error with a retry, or loading
  // rows. It is false as soon as there are appointments, even if a later read fails; the lists
  // then stay and the notice above the tabs tells of the failure. The drawer's tab does not depend
  // on it.
  const state =
    !agendamentos &&
    (query.isError ? (
      <ErrorState
        title="Não foi possível carregar as comandas."
        retrying={query.isFetching}
        onRetry={() => query.refetch()}
      />
    ) : (
      <LoadingRows />
    ));

  return (
    <FormModal
      isOpen
      onClose={onClose}
      className="sm:h-dvh"
      headerIcon={<ClipboardList />}
      title="Comandas"
      subtitle="Acompanhe comandas abertas e fechadas"
      hideActions
    >
      <div className="mb-4 flex flex-wrap items-center gap-2">
        <DaySwitcher label="Data" emptyText="Todas as datas" canClear value={day} onValueChange={onDayChange} />
        <Button variant={day === today ? 'primary' : 'secondary'} onClick={() => onDayChange(today)}>
          {day === today ? 'Hoje' : 'Ver hoje'}
        </Button>
        {sales.isLoading && (
          <LoaderCircle role="status" aria-label="Carregando vendas" className="size-5 animate-spin text-ink-muted" />
        )}
        <div className="flex flex-1 flex-wrap justify-end gap-2 max-sm:w-full max-sm:flex-none max-sm:[&>button]:h-12 max-sm:[&>button]:flex-1">
          {onNovaComanda && (
            <Button icon={<Plus />} onClick={onNovaComanda}>
              Nova comanda
            </Button>
          )}
          <RegisterButton />
        </div>
      </div>
      {agendamentos && (
        <div className="mb-4 empty:hidden">
          <FailedReadNotice query={query}>Não foi possível carregar as comandas.</FailedReadNotice>
        </div>
      )}
      <Tabs defaultValue="abertas" onValueChange={() => setView(SUMMARY)}>
        <TabList className="mb-4">
          <Tab value="abertas">Abertas</Tab>
          <Tab value="fechadas">Fechadas</Tab>
          <Tab value="vendas">Vendas do Dia</Tab>
          {temPermissao('agendamentos:resumo_gaveta') && <Tab value="gaveta">Gaveta</Tab>}
        </TabList>
        <TabPanel value="abertas">
          {state || (
            <ComandaList
              kind="aberta"
              comandas={comandasOf(agendamentos ?? [], 'aberta', day)}
              day={day}
              staffNames={staffNames}
              onOpen={onOpenComandaAberta}
            />
          )}
        </TabPanel>
        <TabPanel value="fechadas">
          {state || (
            <ComandaList
              kind="fechada"
              comandas={concluded}
              day={day}
              staffNames={staffNames}
              onOpen={onOpenComandaFechada}
            />
          )}
        </TabPanel>
        <TabPanel value="vendas">
          {state || (
            <DaySalesTab
              concluded={concluded}
              sales={sales}
              day={day}
              view={view}
              onViewChange={setView}
              onOpen={onOpenComandaFechada}
            />
          )}
        </TabPanel>
        <TabPanel value="gaveta">
          <DrawerTab day={day} />
        </TabPanel>
      </Tabs>
    </FormModal>
  );
}
